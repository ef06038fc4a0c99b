namespace Hollowmere.Presentation;

/// <summary>Counts the achievements that can be collected.</summary>
public sealed class AchievementPresenter : ManagerBase
{
    public override void Init()
    {
        ScheduleOnNextTick(RecalculateAchievementNotification);
        UpdateOn<AchievementEvents.IAchievementChangeEvent>(RecalculateAchievementNotification);
    }

    void RecalculateAchievementNotification() => Context.GameNotifications[Notification.CollectableAchievements] =
        Context.GetModel<IAchievementModel>().GetCollectableAchievementsCount(Context.GetModel<IPlayerModel>().Level);
}
