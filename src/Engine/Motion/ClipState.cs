namespace Engine;

/// <summary>A motion in a player that keeps its time: it can be set, stand still and run backwards.</summary>
public sealed class ClipState
{
    readonly MotionPlayer _player;
    MotionRun? _run;

    internal ClipState(MotionPlayer player, Motion clip, string name) => (_player, Clip, Name, Loop) = (player, clip, name, clip.Loop);

    public Motion Clip { get; }
    public string Name { get; }

    /// <summary>The clip's time in seconds. It grows beyond the clip's length while the clip loops or holds.</summary>
    public float Time { get; set; }

    /// <summary>The clip's time, counted in passes: 0 at the start, 1 at the end of the first one.</summary>
    public float NormalizedTime
    {
        get => Clip.Length > 0 ? Time / Clip.Length : Time;
        set => Time = Clip.Length > 0 ? value * Clip.Length : value;
    }

    /// <summary>The clip's speed as a factor. Below 0, the clip runs backwards.</summary>
    public float Speed { get; set; } = 1;

    public bool Loop { get; set; }

    /// <summary>Whether the clip stays at its last moment and still counts as playing, instead of ending there.</summary>
    public bool Hold { get; set; }

    public float Length => Clip.Length;

    /// <summary>
    /// Takes over the properties that the clip moves, also from other motions. If the clip is at its start, its sounds are heard, too.
    /// </summary>
    internal void Begin()
    {
        _run ??= new MotionRun(_player, Clip);
        _run.Restart();
        if (Time == 0) _run.Follow(0);
        else Show();
    }

    /// <summary>Shows the clip's current moment, without its sounds.</summary>
    internal void Show()
    {
        _run ??= new MotionRun(_player, Clip);
        _run.Seek(Within(Time));
    }

    /// <summary>Advances the time. Returns false when the clip has come to its end.</summary>
    internal bool Go(float delta)
    {
        float before = Time, way = delta * Speed;
        Time += way;
        if (_run == null) Show();
        if (way < 0) _run!.Seek(Within(Time));
        else Forward(before);
        return Loop || Hold || (way < 0 ? Time > 0 : Time < Length);
    }

    void Forward(float before)
    {
        if (Loop && Length > 0 && MathF.Floor(before / Length) != MathF.Floor(Time / Length))
        {
            _run!.Follow(Length);
            _run.Restart();
        }
        _run!.Follow(Within(Time));
    }

    float Within(float time)
    {
        if (Length <= 0) return 0;
        return Loop ? time - MathF.Floor(time / Length) * Length : Math.Clamp(time, 0, Length);
    }
}
