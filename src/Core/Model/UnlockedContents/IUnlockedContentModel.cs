namespace Hollowmere.Models.UnlockedContents;

public interface IUnlockedContentModel : IReadOnlyModel
{
    bool IsAdded(int definitionId);

    /// <summary>True for no ids.</summary>
    bool AreAdded(IReadOnlyList<int>? definitionIds);

    /// <param name="definitionId">The unlock.</param>
    /// <param name="claimedAt">The greatest time for an unlock that is not claimed yet, the smallest for one that does not exist.</param>
    bool IsClaimed(int definitionId, out DateTime claimedAt);

    /// <summary>True for no ids.</summary>
    /// <param name="definitionIds">The unlocks.</param>
    /// <param name="claimedAt">The latest of their times.</param>
    bool AreClaimed(IReadOnlyList<int>? definitionIds, out DateTime claimedAt);

    /// <summary>Appends the unlocks that the predicate accepts; all of them without one.</summary>
    void GetUnlocks(List<UnlockedContentData> result, Predicate<UnlockedContentData>? predicate);
}
