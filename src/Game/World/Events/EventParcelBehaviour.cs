namespace Hollowmere.World;

/// <summary>A place at the station where the event of the day puts up its building.</summary>
public sealed class EventParcelBehaviour : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>Each is called as the presentation of its event says.</summary>
    [Wire] List<EventBuildingBaseBehaviour> _buildings = [];

    readonly List<EventData> _events = [];

    protected override void WhenEnabled() => UpdateVisualState();

    protected override void EveryFrame()
    {
        if (UpdateState.LowPriorityPrimeUpdate) UpdateVisualState();
    }

    /// <summary>An event that is announced waits until the last one has left, but a contest goes first: its teams stand here.</summary>
    void UpdateVisualState()
    {
        _events.Clear();
        Context.GetModel<IEventModel>().GetEvents(_events);
        EventData? shown = null;
        foreach (var data in _events)
            if (data.HasBuilding() && data.Activity.IsValid(Context.ServerTime) && (shown == null || data.IsGlobal)) shown = data;
        foreach (var building in _buildings)
        {
            building.SetActive(building.Object.Name == shown?.PresentationData.BuildingAssetName);
            building.Init(shown);
        }
    }
}
