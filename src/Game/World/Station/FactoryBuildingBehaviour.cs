using Hollowmere.Models.Factories;
using Hollowmere.Models.Player;
using Hollowmere.Presentation;
using Hollowmere.Ui;

namespace Hollowmere.World;

/// <summary>The works in which the player's goods are made. The first tap on the next one takes it over.</summary>
public sealed class FactoryBuildingBehaviour : RegionBuilding, IFactoryBuilding
{
    [Wire]
    public int FactoryId { get; private set; }

    IFactoryModel Factories => Context.GetModel<IFactoryModel>();
    Transform Marker => field ??= new SceneObject("Marker", Transform) { Transform = { Position = Location.MarkerPosition } }.Transform;

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<FactoryEvents.OnFactoryAcquired>(OnFactoryAcquired);
        ShowMarker();
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        UnregisterEvent<FactoryEvents.OnFactoryAcquired>(OnFactoryAcquired);
        Context.Markers.Remove(Marker);
    }

    protected override void BuildingClickAction()
    {
        int level = Context.Definitions.Get<FactoryDefinition>(FactoryId).LevelFrom;
        if (Context.GetModel<IPlayerModel>().Level < level) Context.ShowLockedUntil(level);
        else base.BuildingClickAction();
    }

    void OnFactoryAcquired(FactoryEvents.OnFactoryAcquired e) => ShowMarker();

    /// <summary>What is made there, as soon as it is the player's.</summary>
    void ShowMarker()
    {
        if (Factories.GetFactory(FactoryId) != null) Context.Markers.Create<FactoryMarker>(Marker, FactoryId, (Action)OnClick);
    }

    protected override void OnClick()
    {
        if (Factories.GetFactory(FactoryId) == null) Context.ScreenNavigator.TryToAcquireFactory(FactoryId);
        if (Factories.GetFactory(FactoryId) != null) Context.Popups.Open(new FactoryParameters(FactoryId, ProductId: 0, AddToHistory: true));
    }
}
