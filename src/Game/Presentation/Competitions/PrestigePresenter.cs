namespace Hollowmere.Presentation;

/// <summary>Counts the rewards that wait on the prestige tracks. A count that the player has seen is not shown again.</summary>
public sealed class PrestigePresenter : ManagerBase
{
    public const string LastUnlockedMilestoneCount = "last_unlocked_milestone_count_";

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
        if (before != TimedActivityStatus.Running || now == before) return;
        Context.PlayerPrefs.Delete(LastUnlockedMilestoneCount + PrestigeCategory.AD_HOC);
        RecalculatePrestigeMilestoneNotification();
    }

    void RecalculatePrestigeMilestoneNotification()
    {
        var milestones = Context.GetModel<IMilestoneModel>();
        foreach (string category in LiveActivities.PrestigeCategories)
        {
            var prestige = Context.GetModel<IPrestigeModel>().Get(category);
            if (prestige != null) Context.Milestones.RegisterMilestonePass(prestige.RewardPasses);
            var tracks = prestige?.Definition.MilestoneIds ?? [];
            int count = tracks.Where(track => !milestones.IsLocked(track, out _)).Sum(milestones.CountUnclaimed);
            if (count == 0 || count != Context.Storage.Load(LastUnlockedMilestoneCount + category, 0))
                Context.GameNotifications.Set(Notification.PrestigeMilestoneX + category, count);
        }
    }
}
