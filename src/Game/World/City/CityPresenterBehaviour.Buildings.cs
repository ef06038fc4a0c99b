namespace Hollowmere.World;

/// <summary>The animation that a building plays when it appears.</summary>
public enum PlayAnimationOnBuilding { None, Built, Upgraded, LeveledUp }

/// <summary>The buildings on the parcels.</summary>
public sealed partial class CityPresenterBehaviour
{
    /// <summary>Seconds that a building may take to load before a building site stands in for it.</summary>
    const double PlaceholderSpawnDelay = 0.25;

    readonly Dictionary<int, CityBuildingBehaviour> _cityBuildings = [];

    /// <summary>Previews of buildings that the player has bought. They are replaced when the server sends the buildings.</summary>
    readonly List<(CityBuildingBehaviour House, int Parcel)> _dropped = [];

    /// <summary>The path of the template for the building site that stands in for a building while it is loading.</summary>
    [Wire] string _cityBuildingPlaceholderPrefab = "";

    CityBuildingBehaviour? _ghostCityBuilding;

    /// <summary>Counts the requests for a preview. Only the last one is shown when it has been loaded.</summary>
    int _ghostWish;

    public CityBuildingBehaviour? GetCityBuildingBehaviourByInstanceId(int buildingInstanceId) =>
        _cityBuildings.GetValueOrDefault(buildingInstanceId);

    public bool IsCityBuildingBehaviourPlayingAnyAnimation(int buildingInstanceId) =>
        GetCityBuildingBehaviourByInstanceId(buildingInstanceId) is { IsPlayingAnyAnimation: true };

    /// <summary>Shows the preview of a building on a free parcel, in place of an earlier one.</summary>
    public void CreateGhostCityBuilding(int buildingDefinitionId, int level, int parcelNumber, int rotation)
    {
        if (Find(parcelNumber) is not { IsEmpty: true } parcel) return;
        int wish = ++_ghostWish;
        string path = Context.Definitions.Get<CityLoopBuildingDefinition>(buildingDefinitionId).GetPrefabAddressablesPath(level);
        Context.Assets.InstantiateAsset(path, parcel.Transform, instance =>
        {
            if (instance?.Get<CityBuildingBehaviour>() is not { } ghost) return;
            if (wish == _ghostWish) ShowGhost(ghost, rotation);
            else Destroy(instance);
        }, shouldRetry: true);
    }

    /// <summary>Removes the preview, even if it is still being loaded.</summary>
    public void DestroyGhostCityBuilding()
    {
        _ghostWish++;
        if (!_ghostCityBuilding.Alive()) return;
        Destroy(_ghostCityBuilding.Object);
        _ghostCityBuilding = null;
        Log.Debug("Preview ghost building destroyed.", LogTag);
    }

    /// <summary>Turns the preview into a building that has been bought, before the server has answered.</summary>
    public void DropGhostCityBuilding(int parcelNumber)
    {
        Find(parcelNumber)?.SetBuilding(true);
        if (!_ghostCityBuilding.Alive()) return;
        _dropped.Add((_ghostCityBuilding, parcelNumber));
        _ghostCityBuilding.Drop();
        _ghostCityBuilding = null;
    }

    /// <summary>
    /// Uses the dropped preview for a building that the server has sent. Returns false if the building has to be loaded. If the parcel is
    /// no longer free, the building comes into the inventory, and its preview is removed.
    /// </summary>
    bool TryTakeDropped(CityLoopBuildingData building)
    {
        int index = _dropped.FindIndex(one => building.IsInInventory || one.Parcel == building.ParcelNumber);
        if (index < 0) return false;
        var house = _dropped[index].House;
        _dropped.RemoveAt(index);
        if (!building.IsInInventory)
        {
            _cityBuildings[building.InstanceId] = house;
            house.InitDropped(building);
            return true;
        }
        Destroy(house.Object);
        UpdateCityBuildingParcelsState();
        return false;
    }

    void ShowGhost(CityBuildingBehaviour ghost, int rotation)
    {
        DestroyGhostCityBuilding();
        _ghostCityBuilding = ghost;
        ghost.Transform.LocalEuler = new(0, rotation, 0);
        ghost.InitAsGhost();
        Context.SharedMaterials.HighlightHierarchy(ghost.Transform, highlight: true);
        Log.Debug("Preview ghost building created.", LogTag);
    }

    /// <summary>Loads and shows a building. What was shown for it before stays until then.</summary>
    void InitCityBuilding(CityLoopBuildingData building, PlayAnimationOnBuilding playAnimation, bool usePlaceholderFirst)
    {
        if (Find(building.ParcelNumber) is not { } parcel) return;
        parcel.SetBuilding(true);
        var delayed = usePlaceholderFirst ? ScheduleOnce(() => DelayedPlaceholderInit(parcel, building), PlaceholderSpawnDelay) : null;
        Context.Assets.InstantiateAsset(building.GetPrefabAddressablesPath(), parcel.Transform, instance =>
        {
            delayed?.Dispose();
            if (instance?.Get<CityBuildingBehaviour>() is { } loaded) OnBuildingInstantiated(building, playAnimation, loaded);
            else InitPlaceholderCityBuilding(parcel, building, playAnimation);
        }, shouldRetry: true);
    }

    void DelayedPlaceholderInit(ICityParcel parcel, CityLoopBuildingData building)
    {
        if (parcel.Transform.Alive() && !_cityBuildings.ContainsKey(building.InstanceId))
            InitPlaceholderCityBuilding(parcel, building, PlayAnimationOnBuilding.None);
    }

    /// <summary>
    /// Shows a building site. If it stands in for a model that can't be loaded, it plays the model's animation, since the building panel
    /// waits for the end of the animation.
    /// </summary>
    void InitPlaceholderCityBuilding(ICityParcel parcel, CityLoopBuildingData building, PlayAnimationOnBuilding playAnimation)
    {
        DestroyGhostCityBuilding();
        OnBuildingInstantiated(
            building, playAnimation,
            Clone(Assets.Load<CityBuildingBehaviour>(_cityBuildingPlaceholderPrefab), parcel.Transform));
    }

    void OnBuildingInstantiated(CityLoopBuildingData building, PlayAnimationOnBuilding playAnimation, CityBuildingBehaviour shown)
    {
        if (playAnimation == PlayAnimationOnBuilding.LeveledUp) SinkCityBuilding(building.InstanceId);
        else ReleaseExistingCityBuilding(building.InstanceId);
        _cityBuildings[building.InstanceId] = shown;
        shown.Transform.LocalEuler = new(0, building.Rotation, 0);
        shown.Init(building);
        switch (playAnimation)
        {
            case PlayAnimationOnBuilding.Built:
                DestroyGhostCityBuilding();                              // the building drops from where the preview was hovering
                shown.PlayCreated();
                break;
            case PlayAnimationOnBuilding.Upgraded: shown.PlayUpgraded(); break;
            case PlayAnimationOnBuilding.LeveledUp: shown.PlayLeveledUp(); break;
        }
    }

    void SinkCityBuilding(int instanceId)
    {
        if (_cityBuildings.Remove(instanceId, out var building)) building.PlayToStash();
    }

    void ReleaseExistingCityBuilding(int instanceId)
    {
        if (_cityBuildings.Remove(instanceId, out var building)) Destroy(building.Object);
    }
}
