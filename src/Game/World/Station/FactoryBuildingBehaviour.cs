namespace Hollowmere.World;

/// <summary>
/// A factory in which the player's goods are made. A job builds it, and the player acquires it with the first click.
/// </summary>
public sealed class FactoryBuildingBehaviour : RegionBuilding
{
    /// <summary>The look of the building site, then that of the factory.</summary>
    [Wire] MeshSwitcherBehaviour _looks = null!;
    [Wire] AnimatedFactoryBehaviour _work = null!;

    [Wire]
    public int FactoryId { get; private set; }

    public int LocationId => Location.LocationId;
    public bool IsBuilt => _looks.Index > 0;

    IFactoryModel Factories => Context.GetModel<IFactoryModel>();
    int LevelFrom => Context.Definitions.Get<FactoryDefinition>(FactoryId).LevelFrom;
    bool IsTooEarly => Context.GetModel<IPlayerModel>().Level < LevelFrom;

    /// <summary>
    /// Refreshes the marker. Over a factory of the player, the marker shows what is made there; over a built one, that they can take it
    /// over; over the next factory, from which level on.
    /// </summary>
    public void ReInit()
    {
        Context.Markers.Remove(MarkerLocation);
        if (Factories.GetFactory(FactoryId) is { } factory) ShowOwned(factory);
        else if (IsTooEarly && Factories.GetNextFactory()?.Id == FactoryId)
            Context.Markers.Create<LockedMarker>(MarkerLocation)?.Init(LevelFrom, OnBuildingClick);
        else if (!IsTooEarly && IsUnlocked()) Context.Markers.Create<FactoryHandMarker>(MarkerLocation, (Action)OnBuildingClick);
    }

    protected override void OnEnabled()
    {
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(_ => ReInit());
        ReInit();
    }

    protected override void OnRegionQuest() => ReInit();

    /// <summary>
    /// Whether the player has the factory, or the job that builds it is done. Players can also get a factory without the job.
    /// </summary>
    protected override bool IsUnlocked() => Factories.GetFactory(FactoryId) != null || base.IsUnlocked();

    protected override void OnBuildingClicked()
    {
        if (IsTooEarly) Context.ShowLockedUntil(LevelFrom);
        else if (!IsUnlocked()) Location.OpenLocation();
        else Open();
    }

    void ShowOwned(FactoryData factory)
    {
        _looks.SelectMesh(1);
        _work.Init(factory);
        Context.Markers.Create<FactoryMarker>(MarkerLocation, FactoryId, (Action)OnBuildingClick);
    }

    void Open()
    {
        if (Context.ScreenNavigator.TryEnterFactory(FactoryId))
            Context.Popups.Open(new FactoryParameters(FactoryId));
    }
}
