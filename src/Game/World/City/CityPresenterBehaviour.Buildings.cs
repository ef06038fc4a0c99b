namespace Hollowmere.World;

/// <summary>How a building shows that it has come.</summary>
public enum PlayAnimationOnBuilding { None, Built, Upgraded, LeveledUp }

/// <summary>What stands on the parcels.</summary>
public sealed partial class CityPresenterBehaviour
{
    /// <summary>Seconds that a building may take to load before a building site stands in for it.</summary>
    const double PlaceholderSpawnDelay = 0.25;

    readonly Dictionary<int, CityBuildingBehaviour> _cityBuildings = [];

    /// <summary>Ghosts whose houses have been bought, until the server brings those.</summary>
    readonly List<(CityBuildingBehaviour House, int Parcel)> _dropped = [];

    /// <summary>Its address, like that of any building.</summary>
    [Wire] string _cityBuildingPlaceholderPrefab = "";

    CityBuildingBehaviour? _ghostCityBuilding;

    /// <summary>Counts the wishes for a ghost: only the last one may bring it.</summary>
    int _ghostWish;

    public CityBuildingBehaviour? GetCityBuildingBehaviourByInstanceId(int buildingInstanceId) =>
        _cityBuildings.GetValueOrDefault(buildingInstanceId);

    public bool IsCityBuildingBehaviourPlayingAnyAnimation(int buildingInstanceId) =>
        GetCityBuildingBehaviourByInstanceId(buildingInstanceId) is { IsPlayingAnyAnimation: true };

    /// <summary>On a free parcel, in place of an earlier one.</summary>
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

    /// <summary>Also one that is still being loaded.</summary>
    public void DestroyGhostCityBuilding()
    {
        _ghostWish++;
        if (!_ghostCityBuilding.Alive()) return;
        Destroy(_ghostCityBuilding.Object);
        _ghostCityBuilding = null;
        Log.Debug("Preview ghost building destroyed.", LogTag);
    }

    /// <summary>The house that the ghost promised has been bought: it stands before the server has answered.</summary>
    public void DropGhostCityBuilding(int parcelNumber)
    {
        Find(parcelNumber)?.SetBuilding(true);
        if (!_ghostCityBuilding.Alive()) return;
        _dropped.Add((_ghostCityBuilding, parcelNumber));
        _ghostCityBuilding.Drop();
        _ghostCityBuilding = null;
    }

    /// <summary>False when it has to be loaded. A bought house whose parcel is taken comes into the inventory.</summary>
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

    /// <summary>What stood there for the building stays until its new look is loaded.</summary>
    void InitCityBuilding(CityLoopBuildingData building, PlayAnimationOnBuilding playAnimation, bool usePlaceholderFirst)
    {
        if (Find(building.ParcelNumber) is not { } parcel) return;
        parcel.SetBuilding(true);
        var delayed = usePlaceholderFirst ? ScheduleOnce(() => DelayedPlaceholderInit(parcel, building), PlaceholderSpawnDelay) : null;
        Context.Assets.InstantiateAsset(building.GetPrefabAddressablesPath(), parcel.Transform, instance =>
        {
            delayed?.Dispose();
            if (instance?.Get<CityBuildingBehaviour>() is { } loaded) OnBuildingInstantiated(building, playAnimation, loaded);
            else InitPlaceholderCityBuilding(parcel, building);
        }, shouldRetry: true);
    }

    void DelayedPlaceholderInit(ICityParcel parcel, CityLoopBuildingData building)
    {
        if (parcel.Transform.Alive() && !_cityBuildings.ContainsKey(building.InstanceId)) InitPlaceholderCityBuilding(parcel, building);
    }

    void InitPlaceholderCityBuilding(ICityParcel parcel, CityLoopBuildingData building)
    {
        DestroyGhostCityBuilding();
        OnBuildingInstantiated(
            building, PlayAnimationOnBuilding.None,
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
                DestroyGhostCityBuilding();                              // it drops from where that hung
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
