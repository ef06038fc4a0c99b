namespace Hollowmere.Models.UnlockedContents;

public interface IUnlockedContentModel : IReadOnlyModel
{
    bool IsAdded(int definitionId);

    /// <summary>Whether all of these unlocks have been added. True for an empty list.</summary>
    bool AreAdded(IReadOnlyList<int>? definitionIds);

    /// <param name="claimedAt">DateTime.MaxValue if the unlock is not claimed yet, DateTime.MinValue if it does not exist.</param>
    bool IsClaimed(int definitionId, out DateTime claimedAt);

    /// <summary>Whether all of these unlocks have been claimed. True for an empty list.</summary>
    /// <param name="claimedAt">The latest of their times.</param>
    bool AreClaimed(IReadOnlyList<int>? definitionIds, out DateTime claimedAt);

    /// <summary>Appends the unlocks that the predicate accepts; all of them without one.</summary>
    void GetUnlocks(List<UnlockedContentData> result, Predicate<UnlockedContentData>? predicate);
}
