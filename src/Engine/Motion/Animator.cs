namespace Engine;

public enum ParameterKind { Float, Int, Bool, Trigger }

/// <summary>A value on which the conditions of an animator's states depend.</summary>
[Wire]
public sealed class AnimatorParameter
{
    public string Name { get; private set; } = "";
    public ParameterKind Kind { get; private set; }
    public float Default { get; private set; }
}

/// <summary>The state that an animator is in.</summary>
public readonly record struct AnimatorState(string Name, string Tag, float Time)
{
    public bool Is(string name) => Name == name;
}

/// <summary>
/// A state machine. It is always in one of its states, each of them a motion. A state that has ended is followed by the one it names as
/// next, or stays. A state with a condition is entered as soon as that is true.
/// </summary>
public sealed class Animator : TimedPlayer, IPlayable
{
    [Wire] List<AnimatorParameter> _parameter = [];

    Motion[] _states = [];
    ClipState? _now;

    public IReadOnlyList<AnimatorParameter> Parameters => _parameter;

    /// <summary>The current state. Its time counts passes: 1 is the end of the first one.</summary>
    public AnimatorState State => _now == null ? new("", "", 0) : new(_now.Name, _now.Clip.Tag, _now.NormalizedTime);

    /// <summary>Raised with the name of the state that was left.</summary>
    [Wire]
    public Signal<string> Left { get; } = new();

    public void Play(string name) => Play(name, 0);

    /// <summary>Enters a state at a share of its length.</summary>
    public void Play(string name, float from)
    {
        if (Known(name) is { } state) Enter(state, from);
        else Host.Problem($"{Object.Path}: there is no state '{name}'.{Suggestion.For(name, All.Select(one => one.Name))}", null);
    }

    public void Set(string parameter, float value) => Vars[parameter] = value;
    public void Set(string parameter, bool value) => Vars[parameter] = value;

    /// <summary>Sets a parameter to its initial value.</summary>
    public void Reset(AnimatorParameter parameter) => Set(parameter.Name, parameter.Kind == ParameterKind.Trigger ? 0 : parameter.Default);

    /// <summary>Enters the first state, unless another one was chosen while the animator was hidden.</summary>
    protected internal override void WhenEnabled()
    {
        if (_states.Length == 0) _states = [.. All];
        foreach (var parameter in _parameter)
        {
            if (!Vars.Has(parameter.Name)) Reset(parameter);
        }
        if (_now == null && _states.Length > 0) Enter(_states[0], 0);
    }

    protected internal override void WhenDisabled() => _now = null;

    private protected override bool Go(float delta)
    {
        if (_now is not { } state) return false;
        var scope = new MotionScope(Object, Object, Vars, null, 0);
        state.Speed = state.Clip.Speed(scope);
        if (!state.Go(delta) && _now == state && state.Clip.Next != "") Play(state.Clip.Next);
        else if (_now == state) Change(state, scope);
        return _now != null;
    }

    void Change(ClipState state, MotionScope scope)
    {
        foreach (var other in _states)
        {
            if (other == state.Clip || !other.IsTriggered(scope)) continue;
            foreach (var parameter in _parameter)
            {
                if (parameter.Kind == ParameterKind.Trigger) Set(parameter.Name, false);
            }
            Enter(other, 0);
            return;
        }
    }

    void Enter(Motion motion, float from)
    {
        var old = _now;
        _now = new ClipState(this, motion, motion.Name) { NormalizedTime = from };
        _now.Begin();
        Move();
        if (old != null) Left.Raise(old.Name);
    }
}
