namespace Hollowmere.Presentation;

/// <summary>Counts achievements that can be collected and first tasks that are done.</summary>
public sealed class AchievementPresenter : ManagerBase
{
    const string FirstTasks = "tutorial";

    public override void Init()
    {
        ScheduleOnNextTick(RecalculateAchievementNotification);
        ScheduleOnNextTick(RecalculateTaskListNotification);
        UpdateOn<AchievementEvents.IAchievementChangeEvent>(RecalculateAchievementNotification);
        UpdateOn<TaskListEvents.ITaskListChangeEvent>(RecalculateTaskListNotification);
    }

    void RecalculateAchievementNotification() => Context.GameNotifications[Notification.CollectableAchievements] =
        Context.GetModel<IAchievementModel>().GetCollectableAchievementsCount(Context.GetModel<IPlayerModel>().Level);

    void RecalculateTaskListNotification()
    {
        var list = Context.GetModel<ITaskListModel>().GetByType(FirstTasks);
        bool isClaimable = list?.TaskListReward is { } reward
            && Context.GetModel<IWarehouseModel>().HasEnough((Article)reward.RequiredItem);
        Context.GameNotifications[Notification.FinishedTasks] = (list?.CountDoneTasks(Context.ServerTime) ?? 0) + (isClaimable ? 1 : 0);
    }
}
