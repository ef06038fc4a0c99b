namespace Hollowmere.Presentation;

/// <summary>Updates the badge of each pair of tracks: the number of rewards that wait until the player claims them.</summary>
public sealed class MilestonePresenter : ManagerBase
{
    readonly List<MilestonePasses> _milestonePasses = [];

    public static string EncodeClaimableMilestoneNotification(int id) => $"collectable_premium_pass_{id}";

    public override void Init()
    {
        UpdateOn<MilestoneEvents.OnMilestoneProgressChanged>(RecalculatePasses);
        UpdateOn<MilestoneEvents.OnMilestoneCollected>(RecalculatePasses);
        UpdateOn<MilestoneEvents.OnEndlessChestClaimed>(RecalculatePasses);
        UpdateOn<UnlockedContentEvents.OnUnlockClaimed>(RecalculatePasses);
    }

    /// <summary>Starts a badge for the tracks, or updates it when their activity has entered another phase.</summary>
    public void RegisterMilestonePass(MilestonePasses passes)
    {
        if (!passes.HasAny()) return;
        if (!_milestonePasses.Contains(passes)) _milestonePasses.Add(passes);
        ScheduleOnNextTick(RecalculatePasses);
    }

    void RecalculatePasses()
    {
        foreach (var passes in _milestonePasses)
            Context.GameNotifications.Set(EncodeClaimableMilestoneNotification(passes.Id), CountUnclaimed(passes));
    }

    int CountUnclaimed(MilestonePasses passes)
    {
        var milestones = Context.GetModel<IMilestoneModel>();
        int count = 0;
        if (!milestones.IsLocked(passes.PremiumId, out _))
            count += milestones.CountUnclaimed(passes.PremiumId) + (milestones.ById(passes.PremiumId)?.GetUnclaimedChestCount() ?? 0);
        if (milestones.ById(passes.FreeId) is { Definition.Category: not MilestoneCategory.Community } free && !IsClosed(free))
            count += milestones.CountUnclaimed(passes.FreeId);
        return count;
    }

    /// <summary>Whether the competition of a track has ended. The rewards that were not claimed then come as a gift.</summary>
    bool IsClosed(MilestoneData track)
    {
        if (track.Definition.Category != MilestoneCategory.Competition) return false;
        using var lease = ListPool<CompetitionData>.Get(out var running);
        Context.GetModel<ICompetitionModel>()
            .GetCompetitions(running, one => one.RelatedMilestoneId == track.Id && !one.Activity.HasEnded(Context.ServerTime));
        return running.Count == 0;
    }
}

public static class MilestonesPresentationEvents
{
    /// <summary>Raised after the reward was shown.</summary>
    public readonly record struct OnMilestoneClaimed(int Milestone, MilestoneRewardDefinition Reward) : IEvent;

    /// <summary>Raised when the track has scrolled to its start, where the padlocks begin to open.</summary>
    public readonly record struct OnPremiumPassUnlocked(int PremiumPassId, int FreePassId) : IEvent;
}

public sealed partial class PresentationContext
{
    public MilestonePresenter Milestones => GetManager<MilestonePresenter>()!;
}
