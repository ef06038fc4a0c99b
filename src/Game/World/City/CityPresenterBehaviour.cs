using System.Numerics;
using Hollowmere.Models.City;
using Hollowmere.Presentation;

namespace Hollowmere.World;

/// <summary>The city as one sees it: parcels, the buildings on them, and the preview of one that the player is about to build.</summary>
public sealed partial class CityPresenterBehaviour : ManagerBehaviourBase<CityPresenter>
{
    readonly List<BuildingParcelBehaviour> _parcels = [];
    readonly Dictionary<int, CityBuildingBehaviour> _buildings = [];

    CityBuildingBehaviour? _preview;

    /// <summary>How the camera stands while a place is chosen.</summary>
    [Wire]
    public Transform CityCamera { get; private set; } = null!;

    ICityLoopModel City => Context.GetModel<ICityLoopModel>();

    public int FirstEmptyParcel() => _parcels.Find(static parcel => parcel.IsEmpty)?.ParcelId ?? -1;
    public bool IsEmpty(int parcelId) => Find(parcelId) is { IsEmpty: true };
    public Transform? GetParcelTransform(int parcelNumber) => Find(parcelNumber)?.Transform;
    public CityBuildingBehaviour? GetCityBuildingBehaviourByInstanceId(int instanceId) => _buildings.GetValueOrDefault(instanceId);

    public bool IsCityBuildingBehaviourPlayingAnyAnimation(int instanceId) =>
        GetCityBuildingBehaviourByInstanceId(instanceId) is { IsPlayingAnyAnimation: true };

    /// <summary>Shows where the player may build, and the parcel that he has chosen.</summary>
    public void HighlightEmptyParcels(int chosen = -1)
    {
        foreach (var parcel in _parcels)
        {
            parcel.Mark = parcel.ParcelId == chosen ? ParcelMark.Chosen : parcel.IsEmpty ? ParcelMark.Free : ParcelMark.None;
        }
    }

    public void HighlightParcel(int chosen)
    {
        foreach (var parcel in _parcels) parcel.Mark = parcel.ParcelId == chosen ? ParcelMark.Chosen : ParcelMark.None;
    }

    public void ClearHighlights() => HighlightParcel(-1);

    /// <summary>On a free parcel, in place of an earlier preview.</summary>
    public void CreateGhostCityBuilding(int buildingDefinitionId, int level, int parcelNumber, int rotation)
    {
        if (Find(parcelNumber) is not { IsEmpty: true } parcel) return;
        string path = Context.Definitions.Get<CityLoopBuildingDefinition>(buildingDefinitionId).GetPrefabAddressablesPath(level);
        Context.Assets.InstantiateAsset(path, parcel.Transform, instance =>
        {
            if (instance?.Get<CityBuildingBehaviour>() is not { } preview) return;
            DestroyGhostCityBuilding();
            _preview = preview;
            Turn(preview, rotation);
            preview.InitAsPreview();
        }, shouldRetry: true);
    }

    public void DestroyGhostCityBuilding()
    {
        if (_preview.Alive()) Destroy(_preview.Object);
        _preview = null;
    }

    protected override void WhenStarted()
    {
        GetAllInChildren(_parcels, inactive: true);
        foreach (var building in City.GetPlacedBuildings()) Show(building, static _ => { });
        Refresh();
        Follow();
    }

    protected override void WhenDestroyed()
    {
        if (_parcels.Count > 0) Unfollow();
    }

    BuildingParcelBehaviour? Find(int parcelNumber) => _parcels.Find(parcel => parcel.ParcelId == parcelNumber);

    void Refresh()
    {
        foreach (var parcel in _parcels) parcel.Refresh();
    }

    /// <summary>What stood there for the building stays until its new look is loaded.</summary>
    void Show(CityLoopBuildingData building, Action<CityBuildingBehaviour> play)
    {
        if (Find(building.ParcelNumber) is not { } parcel) return;
        string path = building.Definition.GetPrefabAddressablesPath(building.Level);
        Context.Assets.InstantiateAsset(path, parcel.Transform, instance =>
        {
            if (instance?.Get<CityBuildingBehaviour>() is not { } shown) return;
            if (_buildings.TryGetValue(building.InstanceId, out var before)) Destroy(before.Object);
            _buildings[building.InstanceId] = shown;
            shown.Init(building);
            Turn(shown, building.Rotation);
            play(shown);
        }, shouldRetry: true);
    }

    static void Turn(CityBuildingBehaviour building, int degrees) => building.Transform.LocalEuler = new Vector3(0, degrees, 0);
}
