using Hollowmere.Models.Regions;

namespace Hollowmere.Models.Player;

public partial interface IPlayerModel
{
    /// <summary>The furthest region that is open; null when none is.</summary>
    RegionDefinition? Region { get; }

    int MaxLevel { get; }

    /// <summary>The experience kept at the highest level.</summary>
    int MaxXpInLastLevel { get; }
}
