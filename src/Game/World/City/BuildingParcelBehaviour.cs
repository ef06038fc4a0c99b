/*
 * Chooses what a parcel displays and what a click on it does. Init comes first, since the
 * definition and the ownership are looked up by ParcelId. The setters then each store one piece of
 * state and call UpdateGrounds, which derives the visible grounds, plates and marker from that
 * state and from the player's level.
 */
namespace Hollowmere.World;

/// <summary>A parcel of the city: for sale, waiting for a house, or built on.</summary>
public class BuildingParcelBehaviour : ParcelBehaviour, ICityParcel
{
    const int QuarterTurn = 90;

    [Wire] Growing _ground = null!, _forSale = null!, _freePlate = null!, _chosenPlate = null!;
    [Wire] List<Mesh> _constructionGrounds = [], _forSaleGrounds = [];

    bool _hasBuilding, _isForSale;
    ParcelMark _mark;

    public int ParcelId { get; private set; }
    public virtual bool IsEmpty => !_hasBuilding && !_isForSale;

    CityLoopParcelDefinition Definition => Context.Definitions.Get<CityLoopParcelDefinition>(ParcelId);
    bool IsOwned => Context.GetModel<ICityLoopModel>().HasParcel(ParcelId);
    bool IsTooEarly => Context.GetModel<IPlayerModel>().Level < Definition.LevelFrom;

    /// <summary>Sets up the parcel. Neighbours have different grounds with different rotations, so that they don't look alike.</summary>
    public virtual void Init(int parcelId)
    {
        ParcelId = parcelId;
        _ground.Get<Model>()!.Mesh = _constructionGrounds[parcelId % _constructionGrounds.Count];
        _forSale.Get<Model>()!.Mesh = _forSaleGrounds[parcelId % _forSaleGrounds.Count];
        // The remainder picks one of four directions: parcel 6 gives 2 and is turned by 180
        // degrees.
        _ground.Transform.Euler = new(0, parcelId % 4 * QuarterTurn, 0);
        if (Context.AppConfig.IsDevelopment) Context.ShowDebugMarker(Transform, parcelId, $"Parcel id: {parcelId}");
    }

    public void SetBuilding(bool isBuilding)
    {
        _hasBuilding = isBuilding;
        UpdateGrounds();
    }

    public void SetForSale(bool isForSale)
    {
        _isForSale = isForSale;
        UpdateGrounds();
    }

    public void SetMark(ParcelMark mark)
    {
        _mark = mark;
        UpdateGrounds();
    }

    public void SetActive(bool value) => Object.Active = value;

    protected override void OnParcelClick()
    {
        // A parcel that is owned but above the player's level is offered too, like one not owned.
        // An owned parcel with a building ignores the click.
        if (IsTooEarly || !IsOwned) Context.City.OfferParcel(Definition);
        else if (IsEmpty) Context.City.OnParcelClicked(ParcelId);
    }

    protected virtual void UpdateGrounds()
    {
        // && binds tighter than ||, so a parcel is closed if it is for sale, or if it is owned but
        // its LevelFrom is not reached. With LevelFrom 10, an owned parcel is closed at level 9
        // and waits at level 10.
        bool closed = _isForSale || IsOwned && IsTooEarly, waits = !_hasBuilding && !closed;
        // A mark hides the construction ground, as one of the plates below takes its place.
        ShowGrounds(waits && _mark == ParcelMark.None, !_hasBuilding && closed);
        _freePlate.Show(_mark == ParcelMark.Free);
        _chosenPlate.Show(_mark == ParcelMark.Chosen);
        if (waits && Context.City.IsUnlocked) Context.Markers.Create<EmptyParcelMarker>(Transform, (Action)OnParcelClick);
        else Context.Markers.Remove(Transform);
    }

    protected void ShowGrounds(bool construction, bool forSale)
    {
        _ground.Show(construction);
        _forSale.Show(forSale);
    }
}
