namespace Hollowmere.World.OldStation;

/// <summary>The lucky wheel. It is still, or turns while it can be spun.</summary>
public sealed class LuckyWheelBuildingBehaviour : FeatureBuilding
{
    [Wire] int _luckyWheelId;
    [Wire] LuckyWheelSpinAvailableHandler _stateHandler = null!;

    /// <summary>Whether the wheel wasn't there when the game was started; null until that is known.</summary>
    bool? _isNew;

    protected override void OnBuildingClicked()
    {
        if (Context.GetModel<ILuckyWheelModel>().Get(_luckyWheelId) == null) Log.Error("Missing Lucky Wheel Data!");
        else Context.Popups.Open(new LuckyWheelParameters(_luckyWheelId));
    }

    /// <summary>Shows the marker. The first time, the wheel opens by itself.</summary>
    protected override void CreateMarker(Transform markerLocation)
    {
        Context.Markers.Create<LuckyWheelMarker>(markerLocation)?.Init(_luckyWheelId, OnBuildingClick);
        if (_isNew == true && !Context.Storage.Load(StorageKeys.HasSeenLuckyWheel, false)) Context.EnqueueAction(OnBuildingClicked);
        _isNew = false;
    }

    protected override int EvaluateEligibleVisualIndex() => _stateHandler.GetStateIndex();

    protected override void WhenEnabled()
    {
        _isNew ??= !IsEligible;
        base.WhenEnabled();
        _stateHandler.OnStateChanged += UpdateVisuals;
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        _stateHandler.OnStateChanged -= UpdateVisuals;
    }
}
