using Hollowmere.Models.City;
using Hollowmere.Presentation;

namespace Hollowmere.World;

/// <summary>What the building panel does to the world behind it.</summary>
public sealed class BuildingPanelWorldHandler(PresentationContext context)
{
    public PresentationContext Context => context;

    /// <summary>Where the next building goes; -1 before the player chose a place.</summary>
    public int LastSelectedParcel { get; private set; } = -1;

    CityPresenterBehaviour City => context.City.ActiveBehaviour!;

    public void SetParcelSelected(int parcelNumber) => LastSelectedParcel = parcelNumber;
    public Transform? GetLastSelectedParcelTransform() => City.GetParcelTransform(LastSelectedParcel);

    /// <summary>The station's camera; none while the world is not there.</summary>
    public CameraBehaviour? GetStationCamera() => context.Screens.GetSpecificScreen<IStationScreen>()?.MainCamera;

    /// <summary>A standing building is looked at.</summary>
    public void SetBuildingSelected(int parcelNumber, Transform buildingTransform)
    {
        buildingTransform.Get<CityBuildingBehaviour>()?.PlaySelected();
        City.HighlightParcel(parcelNumber);
        Follow(buildingTransform);
        context.Markers.SetActive(false);
    }

    public void PlaceBuilding(CityLoopBuildingData building) => PlaceBuilding(building.Definition.Id, building.Level, building.Rotation);

    public void PlaceBuilding(CityLoopShopOfferData offer) =>
        PlaceBuilding(offer.BuildingDefinition.Id, offer.InitialBuildingLevel, rotation: 0);

    /// <summary>Shows a new building on the chosen parcel, or on the first free one.</summary>
    public void PlaceBuilding(int buildingDefinitionId, int buildingLevel, int rotation)
    {
        if (!City.IsEmpty(LastSelectedParcel)) LastSelectedParcel = City.TryGetEmptyParcel(out int first) ? first : -1;
        City.HighlightEmptyParcels(LastSelectedParcel);
        context.Markers.SetActive(false);
        GetStationCamera()?.EnableCustomTransform(City.CityCamera, GetLastSelectedParcelTransform());
        City.CreateGhostCityBuilding(buildingDefinitionId, buildingLevel, LastSelectedParcel, rotation);
    }

    /// <summary>Takes the new building to another free parcel.</summary>
    public void MovePreview(int buildingDefinitionId, int buildingLevel, int parcelNumber)
    {
        if (!City.IsEmpty(parcelNumber)) return;
        City.CreateGhostCityBuilding(buildingDefinitionId, buildingLevel, parcelNumber, rotation: 0);
        LastSelectedParcel = parcelNumber;
        City.HighlightEmptyParcels(parcelNumber);
    }

    /// <summary>Shows where a standing building could go.</summary>
    public void EditBuildingPosition(CityLoopBuildingData building)
    {
        City.HighlightEmptyParcels(building.ParcelNumber);
        GetStationCamera()?.EnableCustomTransform(City.CityCamera, City.GetParcelTransform(building.ParcelNumber));
    }

    /// <summary>Sends a standing building to another free parcel, unless it is still on its way.</summary>
    public void MoveBuilding(int instanceId, int parcelNumber)
    {
        if (!City.IsEmpty(parcelNumber) || City.IsCityBuildingBehaviourPlayingAnyAnimation(instanceId)) return;
        context.ProcessCommand(new MoveBuildingToParcelData(parcelNumber, instanceId));
        City.HighlightEmptyParcels(parcelNumber);
    }

    public void ZoomOnBuilding(Transform? buildingTransform)
    {
        City.ClearHighlights();
        if (buildingTransform != null) Follow(buildingTransform);
    }

    /// <summary>The world is as it was before the panel.</summary>
    public void RestoreWorld()
    {
        City.ClearHighlights();
        City.DestroyGhostCityBuilding();
        context.Markers.SetActive(true);
        if (GetStationCamera() is not { } camera) return;
        camera.DisableCustomTransform();
        camera.ZoomOut();
    }

    void Follow(Transform building)
    {
        if (GetStationCamera() is not { } camera) return;
        camera.DisableCustomTransform();
        camera.StartFollowing(building, CameraFollowOptions.LockPanAndZoomIn);
    }
}
