namespace Hollowmere.Models.Milestones;

[Model("milestones")]
public sealed class MilestoneModel : ModelBase<MilestonesSessionData>, IMilestoneModel
{
    readonly Dictionary<int, MilestoneData> _milestones = [];

    protected override void Init(MilestonesSessionData? initialData)
    {
        if (initialData is null) Log.Debug("No milestone data received from server", nameof(MilestoneModel));
        foreach (var milestone in initialData?.Milestones ?? []) AddMilestoneCollection(milestone);
    }

    /// <summary>Leaves out tracks without progress: merely asking for a track creates it, which must not change the export.</summary>
    public override MilestonesSessionData Export() => new()
    {
        Milestones =
        [
            .. _milestones.Values.Where(milestone => milestone.Progress != 0 || milestone.ClaimedMilestoneLevel != 0)
                .OrderBy(milestone => milestone.Id).Select(milestone => milestone.Export())
        ]
    };

    public MilestoneData?[] ByIds(IReadOnlyList<int> ids) => [.. ids.Select(GetOrCreateMilestone)];
    public MilestoneData? ById(int id) => GetOrCreateMilestone(id);
    public bool Contains(IReadOnlyList<int> ids) => ids.Count > 0;

    public bool IsLocked(int milestoneId, out DateTime unlockedAt)
    {
        if (GetOrCreateMilestone(milestoneId) is { } milestone) return IsLocked(milestone, out unlockedAt);
        unlockedAt = DateTime.MaxValue;
        return true;
    }

    public bool IsLocked(MilestoneData milestone, out DateTime unlockedAt)
    {
        unlockedAt = DateTime.MaxValue;
        int unlock = milestone.Definition.UnlockedById;
        return unlock > 0 && !Context.Get<UnlockedContentModel>().IsClaimed(unlock, out unlockedAt);
    }

    public bool IsCollectAllowed(MilestoneData milestone, out int requiredAmount)
    {
        requiredAmount = 0;
        if (GetGate(milestone) is not { } gate || milestone.NextToClaim is not { } next) return true;
        requiredAmount = next.ReferencedByMilestoneCount;
        return gate.Progress >= requiredAmount;
    }

    public int CountUnclaimed(int milestoneId)
    {
        if (milestoneId < 1) return 0;
        var milestone = GetOrCreateMilestone(milestoneId)!;
        var gate = GetGate(milestone);
        return milestone.RewardDefinitions.Count(reward => reward.Level > milestone.ClaimedMilestoneLevel
            && reward.MarkAmount <= milestone.Progress
            && (gate is null || gate.Progress >= reward.ReferencedByMilestoneCount)
            && reward.Reward.Any(Context.IsUseful));
    }

    public void UpdateMilestoneProgress(int milestoneId, int milestoneProgress)
    {
        if (GetOrCreateMilestone(milestoneId) is not { } milestone) return;
        milestone.SetMilestoneProgress(milestoneProgress);
        TriggerEventAsync(new MilestoneEvents.OnMilestoneProgressChanged(milestone));
    }

    public MilestoneData? GetOrCreateMilestone(int milestoneId)
    {
        if (milestoneId == 0) return null;
        return _milestones.GetValueOrDefault(milestoneId) ?? AddMilestoneCollection(new MilestoneSessionData { MilestoneId = milestoneId });
    }

    MilestoneData AddMilestoneCollection(MilestoneSessionData data) =>
        _milestones[data.MilestoneId] = new MilestoneData(data, Context.Definitions.Get<MilestoneDefinition>(data.MilestoneId));

    MilestoneData? GetGate(MilestoneData milestone) => GetOrCreateMilestone(Math.Max(0, milestone.Definition.ReferencedByMilestone));
}
