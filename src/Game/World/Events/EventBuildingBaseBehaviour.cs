namespace Hollowmere.World;

/// <summary>The building of an event. A click on it opens the event.</summary>
public class EventBuildingBaseBehaviour : BuildingBaseBehaviour
{
    /// <summary>The tab that is opened. If the event has no content for this tab, the event's front page is opened.</summary>
    [Wire] string _tabToOpen = EventTabs.Info;

    public EventData? Event { get; private set; }

    /// <summary>The id of the event; 0 if there is none.</summary>
    public int EventId => Event?.Id ?? 0;

    public void Init(EventData? data) => Event = data;

    protected override bool IsInteractionPossible() => Event?.Activity.IsValid(Context.ServerTime) == true;

    protected override void BuildingClickAction()
    {
        if (Context.City.Panel is not { ShouldBlockUi: true }) Context.ScreenNavigator.NavigateToEvent(Event!, _tabToOpen);
    }
}

/// <summary>
/// The camp of an expedition, which looks busy while the expedition is under way. When an expedition sets out, the camera shows the camp.
/// </summary>
public sealed class TreasureHuntBuildingBehaviour : EventBuildingBaseBehaviour
{
    [Wire] CinematicPoint _cinematicPoint = null!;

    /// <summary>The quiet camp, then the busy one.</summary>
    [Wire] MeshSwitcherBehaviour _camp = null!;

    int HuntId => Event?.Definition.TreasureHuntId ?? 0;

    protected override void WhenEnabled()
    {
        RegisterEvent<TreasureHuntEvents.OnTreasureHuntActivated>(OnActivated);
        RegisterEvent<TreasureHuntEvents.OnTreasureHuntDeactivated>(OnDeactivated);
        ScheduleOnNextTick(ShowCamp);
    }

    void ShowCamp() => _camp.SelectMesh(Context.GetModel<ITreasureHuntModel>().Get(HuntId)?.IsActive() == true ? 1 : 0);

    void OnActivated(TreasureHuntEvents.OnTreasureHuntActivated e)
    {
        if (e.Id != HuntId) return;
        Context.Popups.CloseAll(instant: false);
        _cinematicPoint.Play(1, waitForCamera: true);
    }

    void OnDeactivated(TreasureHuntEvents.OnTreasureHuntDeactivated e)
    {
        if (e.Id == HuntId) ShowCamp();
    }
}

/// <summary>Shows a marker while a pass is for sale that opens another berth of the event.</summary>
public sealed class SeaportBuildingBehaviour : EventBuildingBaseBehaviour
{
    [Wire] Transform _markerParent = null!;

    SpecialOfferData? _shown;

    protected override void WhenDisabled()
    {
        Context.Markers.Remove(_markerParent);
        _shown = null;
    }

    protected override void EveryFrame()
    {
        if (!UpdateState.LowPriorityPrimeUpdate) return;
        var (offer, pack) = FindPassOffer();
        if (offer == _shown) return;
        _shown = offer;
        Context.Markers.Remove(_markerParent);
        if (offer != null)
            Context.Markers.Create<SeaportMarker>(
                _markerParent, (Action)(() => Context.Popups.Open(new SpecialOfferParameters(offer, pack!))));
    }

    (SpecialOfferData? Offer, SpecialOfferPack? Pack) FindPassOffer()
    {
        if (Event is not { Definition.ContractListId: > 0 and var list } || !Event.Activity.IsValid(Context.ServerTime)) return default;
        return Context.Definitions.Get<ContractSlotDefinition>(slot => slot.ContractListId == list && slot.UnlockedBy > 0)!
            .Select(slot => EventUtils.GetSpecialOfferForEventPass(slot.UnlockedBy, Context))
            .FirstOrDefault(static one => one.Offer != null);
    }
}

/// <summary>Lets a plane take off whenever a contract is delivered or rejected, unless it is still in the air.</summary>
public sealed class AirportBuildingBehaviour : EventBuildingBaseBehaviour
{
    [Wire, Plays("Reset TakeOff")] MotionGraph _plane = null!;

    protected override void WhenEnabled()
    {
        _plane.StopAndSendEvent("Reset");
        RegisterEvent<ContractEvents.OnContractRemoved>(_ => PlayAnimation());
    }

    void PlayAnimation()
    {
        if (!_plane.Playing) _plane.Send("TakeOff");
    }
}
