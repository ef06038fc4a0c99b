/*
 * Registers the reward tracks of the current prestiges on the next tick and whenever one is added,
 * while a separate check every second compares the ad hoc prestige's status with the one seen
 * before.
 */
namespace Hollowmere.Presentation;

/// <summary>Gives the prestige tracks their badges, and announces a prestige that begins while the game runs.</summary>
public sealed class PrestigePresenter : ManagerBase
{
    TimedActivityStatus _adHocStatus;

    PrestigeData? AdHoc => Context.GetModel<IPrestigeModel>().Get(PrestigeCategory.AD_HOC);

    public override void Init()
    {
        UpdateOn<PrestigeEvents.OnPrestigeAdded>(RegisterTracks);
        ScheduleOnNextTick(RegisterTracks);
        Schedule(FollowAdHoc, 1, 1);
    }

    void FollowAdHoc()
    {
        // The tuple is evaluated from left to right, so the old status is read before the field
        // takes the new one.
        var (before, now) = (_adHocStatus, _adHocStatus = AdHoc.GetStatus(Context.ServerTime));
        if (before == TimedActivityStatus.Activating && now == TimedActivityStatus.Running)
            Context.GameNotifications.Set(Notification.PrestigeStarted + PrestigeCategory.AD_HOC, 1);
    }

    void RegisterTracks()
    {
        // OfType drops the null of a category without a prestige.
        foreach (var prestige in LiveActivities.PrestigeCategories.Select(Context.GetModel<IPrestigeModel>().Get).OfType<PrestigeData>())
            Context.Milestones.RegisterMilestonePass(prestige.RewardPasses);
    }
}
