namespace Hollowmere.World;

/// <summary>Switches an animation between working and resting, at a moment at which the player doesn't notice the change.</summary>
public sealed class FactoryAnimationHandler : Behaviour
{
    [Wire] Director _director = null!;
    [Wire] Motion _stateOn = null!;
    [Wire] Motion _stateOff = null!;

    Motion? _nextState, _lastState;

    public void SetOn() => SetState(_stateOn);
    public void SetOff() => SetState(_stateOff);

    /// <summary>Called by a motion whenever it reaches a point at which another motion can replace it.</summary>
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
