namespace Hollowmere.World;

/// <summary>Shows the city: its parcels, the buildings on them, and the preview of one that the player is about to build.</summary>
public sealed partial class CityPresenterBehaviour : ManagerBehaviourBase<CityPresenter>
{
    const string LogTag = "CityLoopBuildings";

    readonly List<ICityParcel> _cityBuildingParcels = [];

    [Wire] BuildingParcelBehaviour _parcelPrefab = null!;
    [Wire] OrvelIdParcel _orvelIdParcelPrefab = null!;
    [Wire] Transform _buildingsContainer = null!;

    /// <summary>The camera's view of the parcel that the player is changing.</summary>
    [Wire]
    public Transform CityCameraTransform { get; private set; } = null!;

    public float CameraDistance => CityCameraTransform.Position.Y / -CityCameraTransform.Forward.Y;

    ICityLoopModel City => Context.GetModel<ICityLoopModel>();

    /// <summary>Builds the whole city anew, as it is in the model.</summary>
    public void Init(IReadOnlyList<WorldPoint> parcelPoints)
    {
        Dispose();
        int given = Context.Definitions.GetSetting("orvel_id", GameSettingKey.ParcelId);
        foreach (var point in parcelPoints)
        {
            var parcel = Clone(point.Id == given ? _orvelIdParcelPrefab : _parcelPrefab, _buildingsContainer);
            (parcel.Transform.Position, parcel.Transform.LocalRotation) = (point.Transform.Position, point.Transform.LocalRotation);
            parcel.Init(point.Id);
            _cityBuildingParcels.Add(parcel);
        }
        foreach (var building in City.GetPlacedBuildings())
            InitCityBuilding(building, PlayAnimationOnBuilding.None, usePlaceholderFirst: true);
        UpdateCityBuildingParcelsState();
    }

    /// <summary>Removes all parcels, together with their buildings.</summary>
    public void Dispose()
    {
        foreach (var parcel in _cityBuildingParcels) Destroy(parcel.Transform.Object);
        _cityBuildingParcels.Clear();
        _cityBuildings.Clear();
        _dropped.Clear();
    }

    /// <summary>Finds a free parcel. Parcels of later waves don't count. If there is none, the id is -1.</summary>
    public bool TryGetEmptyParcel(out int parcelId)
    {
        parcelId = _cityBuildingParcels.Find(IsFree)?.ParcelId ?? -1;
        return parcelId >= 0;
    }

    public int CountFreeParcels() => _cityBuildingParcels.Count(IsFree);
    public bool IsEmpty(int parcelId) => Find(parcelId) is { } parcel && IsFree(parcel);
    public Transform? GetParcelTransform(int parcelNumber) => Find(parcelNumber)?.Transform;

    /// <summary>Shows where the player may build, and the chosen parcel. Everything else loses its colours.</summary>
    public void HighlightEmptyParcels(int chosen = -1) =>
        Mark(parcel => parcel.ParcelId == chosen ? ParcelMark.Chosen : IsFree(parcel) ? ParcelMark.Free : ParcelMark.None);

    /// <summary>Highlights a parcel, together with the building on it.</summary>
    public void HighlightParcel(int chosen) => Mark(parcel => parcel.ParcelId == chosen ? ParcelMark.Chosen : ParcelMark.None);

    public void ClearHighlights() => HighlightParcel(-1);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Follow();
    }

    void Mark(Func<ICityParcel, ParcelMark> markOf)
    {
        Context.SharedMaterials.ClearHighlights();
        foreach (var parcel in _cityBuildingParcels)
        {
            var mark = markOf(parcel);
            parcel.SetMark(mark);
            if (mark != ParcelMark.None) Context.SharedMaterials.HighlightHierarchy(parcel.Transform, highlight: true);
        }
    }

    static bool IsFree(ICityParcel parcel) => parcel is { IsEmpty: true, Transform.Object.Active: true };

    ICityParcel? Find(int parcelNumber) => _cityBuildingParcels.Find(parcel => parcel.ParcelId == parcelNumber);

    void UpdateCityBuildingParcelsState() => _cityBuildingParcels.ForEach(UpdateParcelState);

    void UpdateParcelState(ICityParcel parcel)
    {
        parcel.SetActive(City.CurrentParcelWave >= Context.Definitions.Get<CityLoopParcelDefinition>(parcel.ParcelId).Wave);
        parcel.SetForSale(!City.HasParcel(parcel.ParcelId));
        parcel.SetBuilding(City.GetBuildingInstanceId(parcel.ParcelId) != -1 || _dropped.Exists(one => one.Parcel == parcel.ParcelId));
    }
}
