namespace Hollowmere.World;

/// <summary>A place at the station where the event of the day puts up its building.</summary>
public sealed class EventParcelBehaviour : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>The possible buildings. Each has the name that the presentation of its event contains.</summary>
    [Wire] List<EventBuildingBaseBehaviour> _buildings = [];

    readonly List<EventData> _events = [];

    protected override void WhenEnabled() => UpdateVisualState();

    protected override void EveryFrame()
    {
        if (UpdateState.LowPriorityPrimeUpdate) UpdateVisualState();
    }

    /// <summary>
    /// Shows the building of the current event. One that is only announced has to wait until the last one has left, but a contest takes
    /// precedence: its teams are here.
    /// </summary>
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
