namespace Hollowmere.Models.Milestones;

/// <summary>The id 0 stands for no milestone.</summary>
public interface IMilestoneModel : IReadOnlyModel
{
    /// <summary>In the order of the ids; null for each 0.</summary>
    MilestoneData?[] ByIds(IReadOnlyList<int> ids);

    /// <summary>The player's state on a track, new if need be; null for id 0.</summary>
    MilestoneData? ById(int id);

    /// <summary>Whether a premium track waits for its purchase; a track that does not exist is locked for good.</summary>
    /// <param name="milestoneId">The track.</param>
    /// <param name="unlockedAt">The greatest time for a free track.</param>
    bool IsLocked(int milestoneId, out DateTime unlockedAt);

    bool IsLocked(MilestoneData milestone, out DateTime unlockedAt);
    bool Contains(IReadOnlyList<int> ids);

    /// <summary>Whether the gating milestone, if there is one, has come far enough for the next reward.</summary>
    bool IsCollectAllowed(MilestoneData milestone, out int requiredAmount);

    /// <summary>How many rewards can be claimed now.</summary>
    int CountUnclaimed(int milestoneId);
}
