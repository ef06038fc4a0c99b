using Hollowmere.Models.City;
using Hollowmere.Models.Player;
using Hollowmere.Presentation;
using Hollowmere.Ui;

namespace Hollowmere.World;

public enum ParcelMark { None, Free, Chosen }

/// <summary>A piece of the city's ground. What it shows follows from the model: for sale, waiting for a house, or built on.</summary>
public sealed class BuildingParcelBehaviour : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    [Wire] SceneObject _ground = null!, _forSale = null!, _freePlate = null!, _chosenPlate = null!;

    [Wire]
    public int ParcelId { get; private set; }

    /// <summary>The player's, and nothing stands on it.</summary>
    public bool IsEmpty => IsShown && City.HasParcel(ParcelId) && !HasBuilding;

    /// <summary>How it glows while the player looks for a place.</summary>
    public ParcelMark Mark
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    ICityLoopModel City => Context.GetModel<ICityLoopModel>();
    CityLoopParcelDefinition Definition => field ??= Context.Definitions.Get<CityLoopParcelDefinition>(ParcelId);
    bool IsShown => City.CurrentParcelWave >= Definition.Wave;
    bool HasBuilding => City.GetBuildingInstanceId(ParcelId) != -1;
    bool IsUsable => City.HasParcel(ParcelId) && Context.GetModel<IPlayerModel>().Level >= Definition.LevelFrom;

    public void Refresh()
    {
        Object.Active = IsShown;
        _ground.Active = !HasBuilding && IsUsable && Mark == ParcelMark.None;
        _forSale.Active = !HasBuilding && !IsUsable;
        _freePlate.Active = Mark == ParcelMark.Free;
        _chosenPlate.Active = Mark == ParcelMark.Chosen;
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (!Context.Input.IsWorldObjectSelectable(e)) return;
        if (!IsUsable) Offer();
        else if (IsEmpty) Context.City.OnParcelClicked(ParcelId);
    }

    void Offer()
    {
        if (Context.City.Panel is { ShouldBlockUi: true } || Context.Popups.IsVisible(PopupIds.Building)) return;
        Context.Popups.Open(new BuildingParcelParameters(Definition));
    }
}
