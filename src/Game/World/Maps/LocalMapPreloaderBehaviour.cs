namespace Hollowmere.World;

/// <summary>Downloads regions a little before the player can go there, unless they come with the game.</summary>
public sealed class LocalMapPreloaderBehaviour : RefreshingView
{
    const int LevelsAhead = 3;

    protected override void WhenCreated() => RefreshOn<PlayerEvents.OnPlayerLeveledUp>();

    protected override void Refresh()
    {
        int level = Context.GetModel<IPlayerModel>().Level;
        TryDownloadNextRegion(level);
        TryDownloadEventRegion();
    }

    void TryDownloadNextRegion(int level)
    {
        var ahead = Context.Definitions.Get<RegionDefinition>(
            region => region.ContentCategoryId == ContentCategory.Regular && region.LevelFrom > level);
        if (ahead?.MinBy(static region => region.Ordering) is { } next && level >= next.LevelFrom - LevelsAhead)
            Context.Assets.PreloadRegion(next.AssetName);
    }

    void TryDownloadEventRegion()
    {
        using var loan = ListPool<EventData>.Get(out var events);
        Context.GetModel<IEventModel>().GetEvents(events, one => !one.Activity.HasEnded(Context.ServerTime));
        foreach (var one in events)
        {
            if (Context.Definitions.Find<RegionDefinition>(one.Definition.RegionId) is { } region)
                Context.Assets.PreloadRegion(region.AssetName);
        }
    }
}
