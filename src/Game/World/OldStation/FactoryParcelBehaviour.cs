/*
 * Derives the state of a plot from the player's level and the factory model, then makes building,
 * ground and marker follow it. ReInit does all of this and can be repeated; Init must come first,
 * because it sets the factory id. Clicks on the marker also arrive in OnParcelClick, which acts on
 * the state of the last ReInit. Acquiring only sends a command; the plot changes when
 * FactoriesManagerBehaviour calls ReInit after the event.
 */
namespace Hollowmere.World.OldStation;

/// <summary>
/// The plot of a factory. The next factory is a building site, which the player acquires with a click once its level is reached. The plots
/// of later factories are still meadows.
/// </summary>
public sealed class FactoryParcelBehaviour : ParcelBehaviour
{
    public enum ParcelState { Hidden, Locked, Unlocked, Occupied }

    const string LogTag = "FactoryParcel", BuildingSite = "FactoryPrefabs/building-site";

    [Wire] public SceneObject GroundTerrain { get; private set; } = null!;
    [Wire] Transform _markerLocation = null!;

    /// <summary>
    /// The path requested last, which Show compares to avoid loading the same building again; null
    /// for a meadow.
    /// </summary>
    string? _building;

    public ParcelState State { get; private set; }
    public int FactoryDefinitionId { get; private set; }

    /// <summary>Null while the player doesn't have the factory.</summary>
    public FactoryData? FactoryData { get; private set; }

    FactoryDefinition FactoryDefinition => Context.Definitions.Get<FactoryDefinition>(FactoryDefinitionId);

    public void Init(int factoryId)
    {
        FactoryDefinitionId = factoryId;
        ReInit();
    }

    public void ReInit()
    {
        int level = Context.GetModel<IPlayerModel>().Level;
        FactoryData = Context.GetModel<IFactoryModel>().GetFactory(FactoryDefinitionId);
        // The order matters: an owned factory is occupied whatever the level, and the level counts
        // only for the next factory. With LevelFrom 12, a player at level 11 sees it locked, at
        // level 12 unlocked.
        State = FactoryData != null ? ParcelState.Occupied
            : Context.GetModel<IFactoryModel>().GetNextFactory()?.Id != FactoryDefinitionId ? ParcelState.Hidden
            : level < FactoryDefinition.LevelFrom ? ParcelState.Locked : ParcelState.Unlocked;
        if (FactoryData != null) Log.Debug($"Init existing factory! id={FactoryDefinitionId}", LogTag);
        else Log.Debug($"Init factory! id={FactoryDefinitionId}, playerLevel={level}, requiredLevel={FactoryDefinition.LevelFrom}", LogTag);
        GroundTerrain.Active = State == ParcelState.Hidden;
        Show(State switch
        {
            ParcelState.Hidden => null,
            ParcelState.Occupied => FactoryDefinition.GetPrefabPath(),
            _ => BuildingSite,
        });
        ShowMarker();
    }

    protected override void OnParcelClick()
    {
        // Stops clicks on the marker as well, since they don't pass through the plot's own click
        // handling. A hidden plot matches no case below and ignores the click.
        if (Context.City.Panel is { ShouldBlockUi: true }) return;
        if (State == ParcelState.Locked) Context.ShowLockedUntil(FactoryDefinition.LevelFrom);
        else if (State == ParcelState.Unlocked) Context.ProcessCommand(new AcquireFactoryInput(FactoryDefinitionId));
        else if (State == ParcelState.Occupied)
            Context.Popups.Open(new FactoryParameters(FactoryDefinitionId));
    }

    protected override void OnBuildingInstantiated(SceneObject? instance)
    {
        base.OnBuildingInstantiated(instance);
        // A building site has no factory data and so gets no factory animation.
        if (instance == null) Log.Warning("Instantiated building was null!", LogTag);
        else if (FactoryData != null) instance.Add<AnimatedFactoryBehaviour>().Init(FactoryData);
    }

    /// <summary>
    /// Enabling the plot doesn't restore the marker by itself; that takes another ReInit.
    /// </summary>
    protected override void WhenDisabled() => Context.Markers.Remove(_markerLocation);

    void Show(string? building)
    {
        // Going from locked to unlocked keeps the same building site, so only the marker changes.
        if (building == _building) return;
        _building = building;
        if (building == null) ReleaseExistingBuilding();
        else InitBuilding(building);
    }

    void ShowMarker()
    {
        // The old marker goes first, because the new state may need another kind, or none if the
        // plot is hidden.
        Context.Markers.Remove(_markerLocation);
        if (State == ParcelState.Occupied)
            Context.Markers.Create<FactoryMarker>(_markerLocation, FactoryDefinitionId, (Action)OnParcelClick);
        else if (State == ParcelState.Unlocked) Context.Markers.Create<FactoryHandMarker>(_markerLocation, (Action)OnParcelClick);
        else if (State == ParcelState.Locked)
            Context.Markers.Create<LockedMarker>(_markerLocation)?.Init(FactoryDefinition.LevelFrom, OnParcelClick);
    }
}
