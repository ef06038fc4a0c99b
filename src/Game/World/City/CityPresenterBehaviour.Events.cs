namespace Hollowmere.World;

/// <summary>Handles the model's events about the city.</summary>
public sealed partial class CityPresenterBehaviour
{
    void Follow()
    {
        RegisterEvent<CityModelEvents.OnBuildingAdded>(OnBuildingAdded);
        RegisterEvent<CityModelEvents.OnBuildingLeveledUp>(OnBuildingLeveledUp);
        RegisterEvent<CityModelEvents.OnBuildingUpgraded>(OnBuildingUpgraded);
        RegisterEvent<CityModelEvents.OnBuildingChangedPosition>(OnBuildingChangedPosition);
        RegisterEvent<CityModelEvents.OnBuildingChangedRotation>(OnBuildingChangedRotation);
        RegisterEvent<CityModelEvents.OnBuildingMovedToInventory>(OnBuildingMovedToInventory);
        RegisterEvent<CityModelEvents.OnBuildingMovedFromInventory>(OnBuildingMovedFromInventory);
        RegisterEvent<CityModelEvents.OnBuildingExpectedToInventory>(OnBuildingExpectedToInventory);
        RegisterEvent<CityBuildingAnimations.ToStashAnimationFinishedEvent>(OnStashed);
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(OnPlayerLeveledUp);
        RegisterEvent<CityEvents.OnParcelPurchased>(_ => UpdateCityBuildingParcelsState());
        RegisterEvent<CityEvents.OnParcelWaveChanged>(_ => UpdateCityBuildingParcelsState());
    }

    void OnBuildingAdded(CityModelEvents.OnBuildingAdded e) => Build(e.BuildingInstanceId);
    void OnBuildingMovedFromInventory(CityModelEvents.OnBuildingMovedFromInventory e) => Build(e.BuildingInstanceId);

    void OnBuildingLeveledUp(CityModelEvents.OnBuildingLeveledUp e)
    {
        if (City.GetBuildingByInstanceId(e.BuildingInstanceId) is { } building)
            InitCityBuilding(building, PlayAnimationOnBuilding.LeveledUp, usePlaceholderFirst: false);
    }

    void OnBuildingUpgraded(CityModelEvents.OnBuildingUpgraded e) =>
        GetCityBuildingBehaviourByInstanceId(e.BuildingInstanceId)?.PlayUpgraded();
    void OnBuildingChangedPosition(CityModelEvents.OnBuildingChangedPosition e) => Move(e.BuildingInstanceId);
    void OnBuildingChangedRotation(CityModelEvents.OnBuildingChangedRotation e) => Move(e.BuildingInstanceId);

    void OnBuildingMovedToInventory(CityModelEvents.OnBuildingMovedToInventory e)
    {
        SinkCityBuilding(e.BuildingInstanceId);
        UpdateCityBuildingParcelsState();
    }

    void OnStashed(CityBuildingAnimations.ToStashAnimationFinishedEvent e) => Destroy(e.Building.Object);

    /// <summary>Opens the inventory, so that the player sees where the new building is.</summary>
    void OnBuildingExpectedToInventory(CityModelEvents.OnBuildingExpectedToInventory e)
    {
        if (!Context.City.IsBuildingShopVisible())
            Context.EnqueueAction(() => Context.City.OpenBuildingShop(BuildingShopCategory.Inventory, -1));
    }

    /// <summary>Updates the parcels, and marks the shop as not visited yet: it may have something new.</summary>
    void OnPlayerLeveledUp(PlayerEvents.OnPlayerLeveledUp e)
    {
        UpdateCityBuildingParcelsState();
        Context.PlayerPrefs.SetBool(PlayerPrefsManager.HasVisitedCityBuildingsShop, false);
    }

    void Build(int instanceId)
    {
        if (City.GetBuildingByInstanceId(instanceId) is { } building && !TryTakeDropped(building))
            InitCityBuilding(building, PlayAnimationOnBuilding.Built, usePlaceholderFirst: true);
    }

    void Move(int instanceId)
    {
        UpdateCityBuildingParcelsState();
        if (GetCityBuildingBehaviourByInstanceId(instanceId) is not { CityBuildingData: { } data } building
            || Find(data.ParcelNumber) is not { } parcel)
            return;
        building.Transform.SetParent(parcel.Transform, keepWorld: true);
        building.PlayRotateMove(
            parcel.Transform.Position,
            parcel.Transform.Rotation * Quaternion.CreateFromAxisAngle(Vector3.UnitY, data.Rotation * MathF.PI / 180));
    }
}
