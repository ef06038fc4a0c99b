namespace Hollowmere.Presentation;

/// <summary>The regions that are open come first, then those of events and seasons, then those that wait for a level.</summary>
public sealed class RegionComparer(int level) : IComparer<RegionDefinition>
{
    public int Compare(RegionDefinition? x, RegionDefinition? y) => OrderOf(x!).CompareTo(OrderOf(y!));

    (int, int) OrderOf(RegionDefinition region) =>
        (region.ContentCategoryId != ContentCategory.Regular ? 1 : level >= region.LevelFrom ? 0 : 2, region.Ordering);
}

public static class RegionExtensions
{
    /// <summary>Whether the region's card leads to its quest map.</summary>
    public static bool ShowsProgressionMap(this RegionDefinition region, bool isAvailable, PresentationContext context) =>
        isAvailable
        && context.HasFeature(Feature.RegionProgressionMap)
        && region.HasMap
        && context.GetModel<IRegionModel>().IsVisited(region.Id)
        && context.GetModel<IMapModel>().Get(region.MapId) != null;
}
