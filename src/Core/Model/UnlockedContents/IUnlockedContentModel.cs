namespace Hollowmere.Models.UnlockedContents;

public partial interface IUnlockedContentModel : IReadOnlyModel
{
    bool IsClaimed(int definitionId, out DateTime claimedAt);

    /// <summary>True for no ids.</summary>
    bool AreClaimed(IReadOnlyList<int>? definitionIds, out DateTime claimedAt);
}
