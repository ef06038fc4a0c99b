namespace Hollowmere.World;

/// <summary>Switches something between working and resting, at a moment at which the change is not seen.</summary>
public sealed class FactoryAnimationHandler : Behaviour
{
    [Wire] Director _director = null!;
    [Wire] Motion _stateOn = null!;
    [Wire] Motion _stateOff = null!;

    Motion? _nextState, _lastState;

    public void SetOn() => SetState(_stateOn);
    public void SetOff() => SetState(_stateOff);

    /// <summary>Called by the motions, at the points at which they can be left.</summary>
    public void OnTransitionPoint()
    {
        if (_nextState is not { } state) return;
        (_lastState, _nextState) = (state, null);
        _director.Play(state);
    }

    protected override void WhenEnabled() => _director.Play();

    public void SetState(Motion state)
    {
        if (state == _lastState) return;
        _nextState = state;
        TrySetNow();
    }

    /// <summary>Changes at once if nothing is playing.</summary>
    public void TrySetNow()
    {
        if (!_director.Playing) OnTransitionPoint();
    }
}
