namespace Hollowmere.World;

/// <summary>Controls the world behind the building panel: the camera, the highlighted parcels, and the preview of a new building.</summary>
public sealed class BuildingPanelWorldHandler(PresentationContext context)
{
    static readonly Vector2 AbovePanel = new(0.5f, 0.48f);

    float? _distanceBefore;
    Vector3? _groundBefore;

    public PresentationContext Context => context;

    /// <summary>Where the next building goes; -1 before the player chose a place.</summary>
    public int LastSelectedParcel { get; private set; } = -1;

    CityPresenterBehaviour City => context.City.ActiveBehaviour!;

    /// <summary>Remembers where the camera is before it moves to the city, so that it can return there.</summary>
    public void SetOutForCity()
    {
        if (_distanceBefore == null) _groundBefore = GetStationCamera()?.Ground;              // otherwise the camera is already at the city
    }

    /// <summary>Shows where a building could go. If there is no free parcel, the next one that is for sale is shown.</summary>
    /// <param name="wish">The preferred parcel. If it isn't free, the first free one is chosen.</param>
    /// <param name="onScreen">Where the camera keeps the parcel, as shares of the screen.</param>
    public void ShowFreeParcels(int wish, Vector2 onScreen)
    {
        SelectFreeParcel(wish);
        var city = context.GetModel<ICityLoopModel>();
        int next = city.ParcelsForSale is [var forSale, ..] ? forSale.Id : city.Parcels.Max();
        Follow(GetLastSelectedParcelTransform() ?? City.GetParcelTransform(next), onScreen);
    }

    /// <summary>Highlights a parcel, and moves the camera to it.</summary>
    public void ShowParcel(int parcelNumber)
    {
        City.HighlightParcel(parcelNumber);
        Follow(City.GetParcelTransform(parcelNumber));
    }

    public Transform? GetLastSelectedParcelTransform() => City.GetParcelTransform(LastSelectedParcel);

    /// <summary>Returns the station's camera; null while the world isn't loaded.</summary>
    public CameraBehaviour? GetStationCamera() => context.Screens.GetSpecificScreen<StationScreen>()?.MainCamera;

    /// <summary>Shows an existing building. The camera stays with it, as it does while a new one is being placed.</summary>
    public void SetBuildingSelected(int parcelNumber, Transform buildingTransform)
    {
        if (buildingTransform.Get<CityBuildingBehaviour>() is { IsPlayingAnyAnimation: false } building) building.PlaySelected();
        City.HighlightParcel(parcelNumber);
        Follow(City.GetParcelTransform(parcelNumber), options: CameraFollowOptions.LockPan);
    }

    public void PlaceBuilding(CityLoopBuildingData building) => PlaceBuilding(building.Definition.Id, building.Level, building.Rotation);

    public void PlaceBuilding(CityLoopShopOfferData offer) =>
        PlaceBuilding(offer.BuildingDefinition.Id, offer.InitialBuildingLevel, rotation: 0);

    /// <summary>Shows a new building on the chosen parcel, or on the first free one.</summary>
    public void PlaceBuilding(int buildingDefinitionId, int buildingLevel, int rotation)
    {
        SelectFreeParcel(LastSelectedParcel);
        LockCamera(GetLastSelectedParcelTransform());
        City.CreateGhostCityBuilding(buildingDefinitionId, buildingLevel, LastSelectedParcel, rotation);
    }

    /// <summary>Turns the preview into the building that has been bought for the chosen parcel.</summary>
    public void DropPreview() => City.DropGhostCityBuilding(LastSelectedParcel);

    /// <summary>Takes the new building to another free parcel.</summary>
    public void MovePreview(int buildingDefinitionId, int buildingLevel, int parcelNumber, int rotation)
    {
        if (!City.IsEmpty(parcelNumber)) return;
        City.CreateGhostCityBuilding(buildingDefinitionId, buildingLevel, parcelNumber, rotation);
        LastSelectedParcel = parcelNumber;
        City.HighlightEmptyParcels(parcelNumber);
    }

    /// <summary>Shows where an existing building could be moved.</summary>
    public void EditBuildingPosition(CityLoopBuildingData building)
    {
        City.HighlightEmptyParcels(building.ParcelNumber);
        LockCamera(City.GetParcelTransform(building.ParcelNumber));
    }

    /// <summary>Moves an existing building to another free parcel, unless it is still moving.</summary>
    public void MoveBuilding(int instanceId, int parcelNumber)
    {
        if (!City.IsEmpty(parcelNumber) || City.IsCityBuildingBehaviourPlayingAnyAnimation(instanceId)) return;
        context.ProcessCommand(new MoveBuildingToParcelData(parcelNumber, instanceId));
        City.HighlightEmptyParcels(parcelNumber);
    }

    public void ZoomOnBuilding(Transform? buildingTransform)
    {
        City.ClearHighlights();
        Follow(buildingTransform);
    }

    /// <summary>Restores the world as it was before the panel.</summary>
    public void RestoreWorld()
    {
        City.ClearHighlights();
        City.DestroyGhostCityBuilding();
        if (GetStationCamera() is not { } camera) return;
        if (camera.IsLocked) camera.DisableCustomTransform();
        camera.StopFollowing();
        if (_distanceBefore is { } distance) camera.ZoomTo(distance);
        _distanceBefore = null;
    }

    /// <summary>
    /// Restores the world when the player has only looked. The camera returns to where it was, unless the player has moved it.
    /// </summary>
    public void ReturnFromCity()
    {
        bool isLedByHand = GetStationCamera() is not { IsFollowing: true };
        RestoreWorld();
        if (!isLedByHand && _groundBefore is { } ground) GetStationCamera()!.ReturnTo(ground);
        _groundBefore = null;
    }

    void SelectFreeParcel(int wish)
    {
        LastSelectedParcel = City.IsEmpty(wish) ? wish : City.TryGetEmptyParcel(out int first) ? first : -1;
        City.HighlightEmptyParcels(LastSelectedParcel);
    }

    /// <summary>Restricts the camera to the city while a building is being placed.</summary>
    void LockCamera(Transform? parcel)
    {
        if (GetStationCamera() is not { } camera) return;
        _distanceBefore ??= camera.ZoomDestination;
        camera.EnableCustomTransform(City.CityCameraTransform, parcel);
    }

    /// <summary>
    /// Moves the camera to a target. Unless it is locked, the player can move it away at any time: other parcels may be beyond the edge of
    /// the screen.
    /// </summary>
    void Follow(Transform? target, Vector2? onScreen = null, CameraFollowOptions options = CameraFollowOptions.None)
    {
        if (target == null || GetStationCamera() is not { } camera) return;
        _distanceBefore ??= camera.ZoomDestination;
        camera.StartFollowing(target, options, (onScreen ?? AbovePanel) * (Vector2)camera.Camera.Size);
        camera.ZoomTo(City.CameraDistance);
    }
}
