using Corvane.Common.AssetProvider;

namespace Hollowmere.World;

/// <summary>The plot at the station for the building of the current event.</summary>
public sealed class EventParcelBehaviour : OrvelKestraBehavior<PresentationContext>
{
    readonly List<EventData> _events = [];

    IAssetInstanceHandle? _building;
    EventData? _shown;

    protected override void WhenEnabled() => UpdateVisualState();

    protected override void EveryFrame()
    {
        if (UpdateState.LowPriorityPrimeUpdate) UpdateVisualState();
    }

    /// <summary>
    /// Shows the building of the oldest event that has one, so an announced event has to wait until the one before it has expired. A
    /// contest between teams takes precedence, because its building shows how the player's team is doing.
    /// </summary>
    void UpdateVisualState()
    {
        _events.Clear();
        Context.GetModel<IEventModel>().GetEvents(_events);
        EventData? shown = null;
        foreach (var data in _events)
            if (data.HasBuilding() && data.Activity.IsValid(Context.ServerTime) && (shown == null || data.IsGlobal)) shown = data;
        if (shown == _shown) return;
        _building?.Release();
        _shown = shown;
        _building = shown == null ? null : Spawn(shown);
    }

    IAssetInstanceHandle Spawn(EventData data) => Context.Assets.InstantiateAsset(
        GlobalConstants.EventBuildings + data.PresentationData.BuildingAssetName, Transform,
        building => building?.Get<EventBuildingBaseBehaviour>()?.Init(data));
}
