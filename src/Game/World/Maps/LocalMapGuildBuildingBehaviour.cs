namespace Hollowmere.World;

/// <summary>A guild hall in a region. It leads to the player's guild, without going back to the station first.</summary>
public sealed class LocalMapGuildBuildingBehaviour : BuildingBaseBehaviour
{
    [Wire] Transform _markerTransform = null!;

    int LevelFrom => Context.GetModel<IGuildModel>().GuildsLevelFrom;
    bool IsOpen => Context.GetModel<IPlayerModel>().Level >= LevelFrom;

    protected override void WhenEnabled()
    {
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(_ => ShowMarker());
        ShowMarker();
    }

    protected override void WhenDisabled() => Context.Markers.Remove(_markerTransform);

    protected override void BuildingClickAction()
    {
        if (IsOpen) Context.ScreenNavigator.NavigateToGuild();
        else Context.ShowLockedUntil(LevelFrom);
    }

    void ShowMarker()
    {
        if (IsOpen) Context.Markers.Create<GuildMarker>(_markerTransform, (Action)OnBuildingClick);
    }
}
