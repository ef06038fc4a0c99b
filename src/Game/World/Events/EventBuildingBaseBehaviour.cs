namespace Hollowmere.World;

/// <summary>The building of an event: a tap opens it.</summary>
public class EventBuildingBaseBehaviour : BuildingBaseBehaviour
{
    /// <summary>Where the event has nothing for this page, its first one opens.</summary>
    [Wire] string _tabToOpen = EventTabs.Info;

    public EventData? Event { get; private set; }

    public void Init(EventData? data) => Event = data;

    protected override bool IsInteractionPossible() => Event?.Activity.IsValid(Context.ServerTime) == true;

    protected override void BuildingClickAction() => Context.ScreenNavigator.NavigateToEvent(Event!, _tabToOpen);
}

/// <summary>Flies out what the player delivers for the event's contracts.</summary>
public sealed class AirportBuildingBehaviour : EventBuildingBaseBehaviour
{
    [Wire, Plays("Reset TakeOff")] MotionGraph _plane = null!;

    protected override void WhenEnabled()
    {
        _plane.StopAndSendEvent("Reset");
        RegisterEvent<ContractEvents.OnContractAccepted>(OnContractAccepted);
    }

    void OnContractAccepted(ContractEvents.OnContractAccepted e)
    {
        if (e.ContractId.ListId == Event?.Definition.ContractListId) _plane.StopAndSendEvent("TakeOff");
    }
}
