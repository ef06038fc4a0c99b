namespace Hollowmere.World.OldStation;

/// <summary>The lucky wheel. It is still, or turns while it can be spun.</summary>
public sealed class LuckyWheelBuildingBehaviour : FeatureBuilding
{
    [Wire] int _luckyWheelId;
    [Wire] LuckyWheelSpinAvailableHandler _stateHandler = null!;

    bool HasBeenSeen => Context.Storage.Load(StorageKeys.HasSeenLuckyWheel, false);

    protected override void OnBuildingClicked()
    {
        if (Context.GetModel<ILuckyWheelModel>().Get(_luckyWheelId) == null) Log.Error("Missing Lucky Wheel Data!");
        else Context.Popups.Open(new LuckyWheelParameters(_luckyWheelId));
    }

    /// <summary>Shows the marker. Until the player has seen the wheel once, it opens by itself.</summary>
    protected override void CreateMarker(Transform markerLocation)
    {
        Context.Markers.Create<LuckyWheelMarker>(markerLocation)?.Init(_luckyWheelId, OnBuildingClick);
        if (!HasBeenSeen) Context.EnqueueAction(OpenUnseen);
    }

    protected override int EvaluateEligibleVisualIndex() => _stateHandler.GetStateIndex();

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        _stateHandler.OnStateChanged += UpdateVisuals;
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        _stateHandler.OnStateChanged -= UpdateVisuals;
    }

    void OpenUnseen()
    {
        if (!HasBeenSeen) OnBuildingClicked();
    }
}
