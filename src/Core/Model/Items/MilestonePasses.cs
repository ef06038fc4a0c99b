namespace Hollowmere.Models;

/// <summary>The premium and the free reward track of a feature; 0 for none.</summary>
public readonly record struct MilestonePasses(int PremiumId, int FreeId)
{
    /// <summary>The id that identifies the pair.</summary>
    public int Id => PremiumId != 0 ? PremiumId : FreeId;

    public bool Contains(int milestoneId) => milestoneId == PremiumId || milestoneId == FreeId;
    public bool HasAll() => PremiumId != 0 && FreeId != 0;
    public bool HasAny() => PremiumId != 0 || FreeId != 0;
}
