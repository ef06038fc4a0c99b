namespace Hollowmere.Presentation;

/// <summary>Counts the rewards that wait on the prestige tracks, and announces a prestige that begins while the game runs.</summary>
public sealed class PrestigePresenter : ManagerBase
{
    TimedActivityStatus _adHocStatus;

    PrestigeData? AdHoc => Context.GetModel<IPrestigeModel>().Get(PrestigeCategory.AD_HOC);

    public override void Init()
    {
        UpdateOn<MilestoneEvents.OnMilestoneCollected>(RecalculatePrestigeMilestoneNotification);
        UpdateOn<MilestoneEvents.OnMilestoneProgressChanged>(RecalculatePrestigeMilestoneNotification,
            static e => e.MilestoneData.Definition.Category == MilestoneCategory.Prestige);
        ScheduleOnNextTick(RecalculatePrestigeMilestoneNotification);
        Schedule(FollowAdHoc, 1, 1);
    }

    void FollowAdHoc()
    {
        var (before, now) = (_adHocStatus, _adHocStatus = AdHoc.GetStatus(Context.ServerTime));
        if (before == TimedActivityStatus.Activating && now == TimedActivityStatus.Running)
            Context.GameNotifications.Set(Notification.PrestigeStarted + PrestigeCategory.AD_HOC, 1);
    }

    void RecalculatePrestigeMilestoneNotification()
    {
        var milestones = Context.GetModel<IMilestoneModel>();
        foreach (string category in LiveActivities.PrestigeCategories)
        {
            var prestige = Context.GetModel<IPrestigeModel>().Get(category);
            if (prestige != null) Context.Milestones.RegisterMilestonePass(prestige.RewardPasses);
            var tracks = prestige?.Definition.MilestoneIds ?? [];
            Context.GameNotifications.Set(
                Notification.PrestigeMilestoneX + category,
                tracks.Where(track => !milestones.IsLocked(track, out _)).Sum(milestones.CountUnclaimed));
        }
    }
}
