namespace Hollowmere.Ui;

/// <summary>A value that a motion reads by its name.</summary>
public readonly record struct AnimationVariable(string Name, object Value);

/// <param name="Name">The event that starts the motion.</param>
/// <param name="OnFinished">Called when the motion has ended, but not if it was stopped or replaced before.</param>
/// <param name="Retarget">The object to move; null for the controller's own.</param>
/// <param name="Variables">The values that the motion reads by name. They are set before it begins.</param>
public sealed record AnimationData(
    string Name, Action? OnFinished = null, Transform? Retarget = null, params AnimationVariable[] Variables);

/// <summary>Plays motions of one object one after the other. Each motion reports its end with the event "OnCompleted".</summary>
public sealed class AnimationController : Behaviour
{
    readonly List<AnimationData> _waiting = [];

    [Wire, Plays("Reset", Reports = "OnCompleted")] MotionGraph _rivu = null!;

    AnimationData? _current;

    public bool IsPlaying => _current != null;

    /// <param name="anim">The motion. It is played after all motions that are already waiting.</param>
    /// <param name="allowDuplicity">If false, the motion replaces waiting motions with the same name.</param>
    public void Play(AnimationData anim, bool allowDuplicity = true)
    {
        if (!allowDuplicity) _waiting.RemoveAll(one => one.Name == anim.Name);
        _waiting.Add(anim);
        PlayNext();
    }

    /// <summary>Stops all motions, and plays the given one at once.</summary>
    public void PlayWithStop(AnimationData anim)
    {
        Clear();
        Play(anim);
    }

    /// <summary>Plays the given motion after the current one, instead of those that are waiting.</summary>
    public void PlayWithClear(AnimationData anim)
    {
        _waiting.Clear();
        Play(anim);
    }

    public void Clear()
    {
        Stop();
        _rivu.Send("Reset");
    }

    public void Stop()
    {
        _waiting.Clear();
        _current = null;
        _rivu.Stop();
    }

    protected override void WhenCreated() => _rivu.Listen("OnCompleted", OnCompleted);

    void PlayNext()
    {
        if (IsPlaying || _waiting.Count == 0) return;
        _current = _waiting[0];
        _waiting.RemoveAt(0);
        foreach (var (name, value) in _current.Variables) _rivu.SetVariable(name, value);
        _rivu.StopAndSendEvent(_current.Name, new FlowData(_current.Retarget.Alive() ? _current.Retarget : _rivu));
    }

    void OnCompleted()
    {
        var finished = _current;
        _current = null;
        finished?.OnFinished?.Invoke();
        PlayNext();
    }
}
