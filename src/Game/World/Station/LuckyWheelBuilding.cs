/*
 * Shows the lucky wheel at the station, and lets its picture turn while it can be spun. The
 * building looks up the wheel by its id on each use, so missing data leads to an error in the log
 * instead of a marker or popup. The state handler works on its own: wheel events and a stored
 * moment make it recompute its state.
 */
namespace Hollowmere.World;

public sealed class LuckyWheelBuilding : FeatureBuilding
{
    [Wire] int _luckyWheelId;

    /// <summary>
    /// Whether the player may never have seen the wheel, since it wasn't there when the game was started; null until that is known.
    /// </summary>
    bool? _isNew;

    protected override void OnClick()
    {
        if (HasWheel()) Context.Popups.Open(new LuckyWheelParameters(_luckyWheelId));
    }

    protected override void OnEnabled()
    {
        // Decided only once, and before the base call, so that a marker created from there already
        // finds the answer.
        _isNew ??= !IsUnlocked();
        base.OnEnabled();
    }

    protected override void CreateMarker(Transform markerLocation)
    {
        if (!HasWheel()) return;
        Context.Markers.Create<LuckyWheelMarker>(markerLocation)?.Init(_luckyWheelId, OnBuildingClicked);
        // Clearing _isNew below keeps a marker that is created again from queueing the popup a
        // second time.
        if (_isNew == true && !Context.Storage.Load(StorageKeys.HasSeenLuckyWheel, false)) Context.EnqueueAction(OnClick);
        _isNew = false;
    }

    bool HasWheel()
    {
        bool exists = Context.GetModel<ILuckyWheelModel>().Get(_luckyWheelId) != null;
        if (!exists) Log.Error("Missing Lucky Wheel Data!");
        return exists;
    }
}

/// <summary>The wheel turns while it can be spun.</summary>
public sealed class LuckyWheelSpinAvailableHandler : BuildingStateHandler
{
    [Wire] int _luckyWheelId;

    DateTime? _nextChange;

    LuckyWheelData? Wheel => Context.GetModel<ILuckyWheelModel>().Get(_luckyWheelId);
    MarketData? Market => Context.GetModel<IMarketModel>().GetById(Wheel?.MarketId);

    protected override int CalculateStateIndex()
    {
        var now = Context.ServerTime;
        // Without a market only CanSpin counts, as null == true is false.
        return Wheel is { } wheel && (Market?.HasExpired(now) == true || wheel.CanSpin(now)) ? 1 : 0;
    }

    protected override void WhenEnabled()
    {
        RegisterEvent<LuckyWheelEvents.OnLuckyWheelChanged>(_ => UpdateVisuals());
        RegisterEvent<LuckyWheelEvents.OnLuckyWheelRewardReceived>(_ => UpdateVisuals());
        UpdateVisuals();
    }

    protected override void EveryFrame()
    {
        // A comparison with null is false, so without a next change time alone doesn't refresh the
        // wheel.
        if (Context.ServerTime > _nextChange) UpdateVisuals();
    }

    void UpdateVisuals()
    {
        _nextChange = Wheel?.NextChange(Market, Context.ServerTime);
        Notify();
    }
}
