namespace Hollowmere.World.OldStation;

/// <summary>
/// A building that opens a feature of the game. It is a building site until the player reaches the level for the feature.
/// </summary>
public abstract class FeatureBuilding : BuildingBaseBehaviour
{
    [Wire] string _featureId = "";

    /// <summary>The look of the building site, then those of the building.</summary>
    [Wire] MeshSwitcherBehaviour? _switcher;
    [Wire] Sprite? _icon;

    [Wire]
    public Transform MarkerLocation { get; private set; } = null!;

    IGameFeatureModel Features => Context.GetModel<IGameFeatureModel>();
    int Level => Context.GetModel<IPlayerModel>().Level;

    protected bool IsEligible => Features.Has(_featureId, Level);

    protected abstract void OnBuildingClicked();

    /// <summary>Returns the look of the finished building.</summary>
    protected virtual int EvaluateEligibleVisualIndex() => 1;

    protected virtual void CreateMarker(Transform markerLocation) =>
        Context.Markers.Create<SimpleMarker>(markerLocation)?.Init(new(_icon, "", OnBuildingClick));

    protected void EvaluateMarker()
    {
        Context.Markers.Remove(MarkerLocation);
        if (IsEligible) CreateMarker(MarkerLocation);
        else if (Features.HasFeature(_featureId, out int levelFrom, out _))
            Context.Markers.Create<LockedMarker>(MarkerLocation)?.Init(levelFrom, OnBuildingClick);
    }

    protected void UpdateVisuals() => _switcher?.SelectMesh(IsEligible ? EvaluateEligibleVisualIndex() : 0);

    protected override void WhenEnabled()
    {
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(_ => Evaluate());
        Evaluate();
    }

    protected override void WhenDisabled() => Context.Markers.Remove(MarkerLocation);

    protected override void BuildingClickAction()
    {
        if (Context.City.Panel is { ShouldBlockUi: true } || !Features.HasFeature(_featureId, out int levelFrom, out int definitionId)) return;
        if (IsEligible) OnBuildingClicked();
        else World.FeatureBuilding.Tease(Context, definitionId, levelFrom);
    }

    void Evaluate()
    {
        EvaluateMarker();
        UpdateVisuals();
    }
}

/// <summary>Sells boosts.</summary>
public sealed class BoostShopBuilding : FeatureBuilding
{
    protected override void OnBuildingClicked() => Context.ScreenNavigator.ToBoostShop(open: true);
}

public sealed class LogisticsCenterBuilding : FeatureBuilding
{
    protected override void OnBuildingClicked() => Context.Popups.Open(new LogisticsCenterParameters(0));
}

public sealed class GuildBuildingBehaviour : FeatureBuilding
{
    protected override void OnBuildingClicked() => Context.ScreenNavigator.NavigateToGuild();

    protected override void CreateMarker(Transform markerLocation) =>
        Context.Markers.Create<GuildMarker>(markerLocation, (Action)OnBuildingClick);
}

/// <summary>The wings of the main station, where passengers wait. They open the departure board.</summary>
public sealed class PassengerStationBuilding : FeatureBuilding
{
    /// <summary>Shows a crowd for each region to which passengers want to go now.</summary>
    [Wire] MeshSwitcherBehaviour _destinationSwitcher = null!;

    protected override void OnBuildingClicked() => Context.Popups.Open(PopupIds.ArrivalsDepartures);

    protected override void CreateMarker(Transform markerLocation) =>
        Context.Markers.Create<PassengerStationMarker>(markerLocation, (Action)OnBuildingClick);

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<PopupEvents.OnPopupClosed>(OnPopupClosed);
        UpdateSwitcher();
    }

    void OnPopupClosed(PopupEvents.OnPopupClosed e)
    {
        if (e.PopupId == PopupIds.ArrivalsDepartures) UpdateSwitcher();
    }

    void UpdateSwitcher() => _destinationSwitcher.SelectMesh(StationBuilding.CountReadyDestinations(Context));
}
