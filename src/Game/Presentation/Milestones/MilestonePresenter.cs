namespace Hollowmere.Presentation;

/// <summary>Updates the badge of each pair of tracks: the number of claimable rewards that the player has not seen yet.</summary>
public sealed class MilestonePresenter : ManagerBase
{
    /// <summary>What the player saw when they last looked at a pass.</summary>
    public readonly record struct SaveData(int PassId, int HighestSeenUnlockedMilestone, int SeenEndlessChestCount);

    readonly List<MilestonePasses> _milestonePasses = [];
    readonly HashSet<MilestonePasses> _recalculateQueue = [];
    List<SaveData> _savedData = [];

    IMilestoneModel Milestones => Context.GetModel<IMilestoneModel>();

    public static string EncodeClaimableMilestoneNotification(int id) => $"collectable_premium_pass_{id}";

    public override void Init()
    {
        _savedData = Context.Storage.Load<List<SaveData>>(StorageKeys.MilestoneNotifications, []);
        RegisterEvent<MilestoneEvents.OnMilestoneProgressChanged>(e => ScheduleForRecalculation(Find(e.MilestoneData.Id)));
    }

    public void RegisterMilestonePass(MilestonePasses passes)
    {
        if (!passes.HasAny() || _milestonePasses.Contains(passes)) return;
        _milestonePasses.Add(passes);
        ScheduleForRecalculation(passes);
    }

    /// <summary>Stores what the player has seen of a pass, and removes its badge.</summary>
    /// <param name="passId">Either track of a pair.</param>
    public void SaveSeenMilestones(int passId)
    {
        if (Find(passId) is not { Id: not 0 } passes) return;
        var seen = Look(passes);
        _savedData.RemoveAll(data => data.PassId == seen.PassId);
        _savedData.Add(seen);
        Context.Storage.Save(StorageKeys.MilestoneNotifications, _savedData);
        Context.GameNotifications.MarkAsSeen(EncodeClaimableMilestoneNotification(passes.Id));
    }

    MilestonePasses Find(int passId) => passId == 0 ? default : _milestonePasses.Find(passes => passes.Contains(passId));

    void ScheduleForRecalculation(MilestonePasses passes)
    {
        if (passes.HasAny() && _recalculateQueue.Add(passes)) ScheduleOnNextTick(RecalculatePasses);
    }

    void RecalculatePasses()
    {
        foreach (var passes in _recalculateQueue) RecalculatePass(passes);
        _recalculateQueue.Clear();
    }

    /// <summary>Updates a pass's badge. It is never removed here, only when the player looks at the pass.</summary>
    void RecalculatePass(MilestonePasses passes)
    {
        var (now, seen) = (Look(passes), _savedData.Find(data => data.PassId == passes.Id));
        int count = now.SeenEndlessChestCount == seen.SeenEndlessChestCount ? 0 : OpenPremium(passes)?.GetUnclaimedChestCount() ?? 0;
        if (now.HighestSeenUnlockedMilestone != seen.HighestSeenUnlockedMilestone)
            count += Counted(passes).Sum(track => Milestones.CountUnclaimed(track.Id));
        if (count > 0) Context.GameNotifications.Set(EncodeClaimableMilestoneNotification(passes.Id), count);
    }

    SaveData Look(MilestonePasses passes) => new(
        passes.Id,
        Counted(passes).Select(track => track.GetHighestUnlockedMilestone(Context.GameModel)).DefaultIfEmpty().Max(),
        OpenPremium(passes) is { } premium ? premium.EndlessChestCollectedCount + premium.GetUnclaimedChestCount() : 0);

    MilestoneData? OpenPremium(MilestonePasses passes) =>
        Milestones.IsLocked(passes.PremiumId, out _) ? null : Milestones.ById(passes.PremiumId);

    IEnumerable<MilestoneData> Counted(MilestonePasses passes)
    {
        if (OpenPremium(passes) is { } premium) yield return premium;
        if (Milestones.ById(passes.FreeId) is { Definition.Category: not MilestoneCategory.Community } free) yield return free;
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
