namespace Hollowmere.World;

/// <summary>
/// Scenery that reacts to trains by up to four clips, like <see cref="AnimatedEnvironment"/>. It has no modes: the number of passes of each
/// clip decides what follows.
/// </summary>
public sealed class ResponsiveAnimationMachine : OrvelKestraBehavior<PresentationContext>
{
    public enum State { None, Outside, Enter, Inside, Exit }

    /// <summary>The time from a train's arrival to the reaction, in seconds.</summary>
    const float QuarterSecond = 0.25f;

    [Wire] ClipPlayer _animation = null!;
    [Wire] AnimatedState _outside = new(), _enter = new(), _inside = new(), _exit = new();

    State _state;
    int _inCount;

    /// <summary>The clip that was started last, and how often it is to be played; 0 for endlessly.</summary>
    ClipState? _clip;
    int _passes;

    /// <summary>Whether no vehicle is in the zone.</summary>
    public bool IsEmpty => _inCount == 0;

    /// <summary>
    /// Whether a clip with this number of passes starts again at its end. A clip that is played once holds its last picture instead.
    /// </summary>
    public static bool GetWrapFromLoopCount(int count) => count != 1;

    protected override void WhenEnabled()
    {
        (_inCount, _state, _clip) = (0, State.Outside, null);
        // Shows the beginning of the clip, because the scenery may have been disabled in the middle of it.
        if (_enter.Clip is { } coming) _animation.Sample(coming);
    }

    protected override void EveryFrame()
    {
        if (_state == State.None && IsEmpty) PlayOutside();
        else if (_state is State.Enter or State.Inside or State.Exit && HasEnded()) GoOn();
    }

    protected override void WhenEntered(Collider c)
    {
        if (c.GetInParents<AIVehicleBehaviour>() == null) return;
        _inCount++;
        if (_state == State.Exit || _state == State.Outside && _outside.Clip == null) PlayEnter();
        else if (_state == State.Outside) ScheduleOnce(DelayedEnter, QuarterSecond);
    }

    protected override void WhenLeft(Collider c)
    {
        if (c.GetInParents<AIVehicleBehaviour>() == null || IsEmpty || --_inCount > 0) return;
        if (_state is State.Enter or State.Inside) PlayExit();
    }

    bool HasEnded() => _clip != null && (_clip.Speed < 0 ? _clip.Time <= 0 : _passes > 0 && _clip.NormalizedTime >= _passes);

    void GoOn()
    {
        _animation.Stop();
        if (_state != State.Exit) PlayInside();
        else (_state, _clip) = (State.None, null);
    }

    void PlayOutside()
    {
        _state = State.Outside;
        Play(_outside);
    }

    void DelayedEnter()
    {
        if (_state != State.Outside) return;
        _animation.Stop();
        PlayEnter();
    }

    /// <summary>Lets the scenery react. If the last train has only just gone, the exit clip runs back.</summary>
    void PlayEnter()
    {
        bool turnsBack = _state == State.Exit;
        _state = State.Enter;
        if (!(turnsBack ? Play(_exit, backloop: true) || Play(_enter) : Play(_enter))) PlayInside();
    }

    void PlayInside()
    {
        _state = State.Inside;
        if (IsEmpty) PlayExit();
        else Play(_inside);
    }

    /// <summary>Plays the exit clip. Without one, the enter clip runs backwards.</summary>
    void PlayExit()
    {
        _state = State.Exit;
        if (!Play(_exit) && !Play(_enter, backloop: true)) PlayOutside();
    }

    /// <summary>
    /// Plays the clip of a phase from where the clip is at the moment. To run backwards, a clip that isn't playing starts at its end.
    /// Returns false if the phase has no clip.
    /// </summary>
    bool Play(AnimatedState state, bool backloop = false)
    {
        _clip = null;
        if (state.Clip is not { } motion) return false;
        var clip = _animation[motion.Name] ?? _animation.Add(motion, motion.Name);
        clip.NormalizedTime = backloop && !_animation.IsPlaying(clip.Name) ? 1 : Math.Clamp(clip.NormalizedTime, 0, 1);
        clip.Speed = backloop ? -state.AnimationSpeed : state.AnimationSpeed;
        clip.Loop = !backloop && GetWrapFromLoopCount(state.LoopCount);
        clip.Hold = !clip.Loop;
        _animation.Play(clip.Name);
        state.Particles?.Play();
        (_clip, _passes) = (clip, state.LoopCount);
        return true;
    }
}
