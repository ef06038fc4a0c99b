namespace Hollowmere.World;

/// <summary>
/// Scenery that reacts to trains. It has one clip for while no train is in its zone, one for when a train comes, one for while trains are
/// there, and one for when the last has left. Any of them may be missing.
/// </summary>
public sealed partial class AnimatedEnvironment : Behaviour
{
    /// <summary>How the clip of a coming train is played. With BackLoop, the clip runs backwards when the train has gone.</summary>
    public enum AnimationMode { PlayOnce = 1, Loop, BackLoop }

    /// <summary>
    /// What the scenery was last told to do. This doesn't tell which clip is playing, or whether trains are still in the zone.
    /// </summary>
    public enum State { None, Out, Enter, In, Exit }

    [Wire] ClipPlayer _animation = null!;
    [Wire] AnimatedState _outState = new(), _enterState = new(), _inState = new(), _exitState = new();
    [Wire] AnimationMode _enterAnimationMode = AnimationMode.PlayOnce;
    [Wire] bool _returnToIdleAfterMainSequenceIsDone = true, _stayInTerminalState;
    [Wire] bool _goBackToEnterIfBackloop, _inClipLoopTillVehicleIn = true;

    ClipState? _out, _enter, _in, _exit;
    Routine? _pendingStop, _pendingCheck;
    int _vehiclesIn, _enterLoop, _inLoop;
    bool _isExitClipPlaying, _isEnterClipBacklooping;
    State _state;

    public bool IsEmpty => _vehiclesIn == 0;

    protected override void WhenEnabled()
    {
        (_vehiclesIn, _isExitClipPlaying, _isEnterClipBacklooping) = (0, false, false);
        (_out, _enter, _in, _exit) = (AddClip(_outState), AddClip(_enterState), AddClip(_inState), AddClip(_exitState));
        // Shows the beginning of the clip, because the scenery may have been disabled in the middle of it.
        if (_out == null && _enterState.Clip is { } coming) _animation.Sample(coming);
        AnimateOut();
    }

    protected override void WhenDisabled() => _vehiclesIn = 0;

    protected override void EveryFrame()
    {
        if (!_animation.Playing && _returnToIdleAfterMainSequenceIsDone && !_stayInTerminalState && IsEmpty) AnimateOut();
        bool entered = _enterState is { AlwaysLoop: false, PlayOnce: false } && _enter?.NormalizedTime > _enterState.LoopCount + _enterLoop;
        bool stayed = !_inState.AlwaysLoop && !_inClipLoopTillVehicleIn && _in?.NormalizedTime > _inState.LoopCount + _inLoop;
        if (!entered && !stayed) return;
        _animation.Stop();
        _pendingCheck = Run(DelayedVehicleInCheck(0));
    }

    protected override void WhenEntered(Collider c)
    {
        if (c.GetInParents<AIVehicleBehaviour>() == null) return;
        _vehiclesIn++;
        (_enterLoop, _inLoop) = (PassesBegun(_enter), PassesBegun(_in));
        if (_isExitClipPlaying || _isEnterClipBacklooping || _out == null) AnimateEnter();
        else if (_enterLoop == 0 && _inLoop == 0) Run(DelayedEnter(_out));
    }

    protected override void WhenLeft(Collider c)
    {
        if (c.GetInParents<AIVehicleBehaviour>() == null || IsEmpty || --_vehiclesIn > 0) return;
        if (_enterAnimationMode != AnimationMode.BackLoop || _in != null || _enter == null) return;
        SetClipSpeed(_enter, _enterState, backloop: true, normalizeTime: true);
        _pendingStop = Run(DelayedAnimationStop(_enter, backloop: true));
    }

    static int PassesBegun(ClipState? clip) => (int)MathF.Ceiling(clip?.NormalizedTime ?? 0);

    ClipState? AddClip(AnimatedState state) => state.Clip is { } clip ? _animation[clip.Name] ?? _animation.Add(clip, clip.Name) : null;
}
