namespace Hollowmere.Models.Milestones;

/// <summary>The id 0 stands for no milestone.</summary>
public interface IMilestoneModel : IReadOnlyModel
{
    /// <summary>Returns the milestones in the order of the ids, with null for each 0.</summary>
    MilestoneData?[] ByIds(IReadOnlyList<int> ids);

    /// <summary>Returns the player's progress on a track, and creates it if necessary; null for id 0.</summary>
    MilestoneData? ById(int id);

    /// <summary>Whether a premium track has not been bought yet. A track that does not exist counts as locked.</summary>
    /// <param name="unlockedAt">DateTime.MaxValue for a free track.</param>
    bool IsLocked(int milestoneId, out DateTime unlockedAt);

    bool IsLocked(MilestoneData milestone, out DateTime unlockedAt);
    bool Contains(IReadOnlyList<int> ids);

    /// <summary>Whether the next reward may be claimed: if there is a gating milestone, it must have the required progress.</summary>
    bool IsCollectAllowed(MilestoneData milestone, out int requiredAmount);

    /// <summary>How many rewards can be claimed now.</summary>
    int CountUnclaimed(int milestoneId);
}
