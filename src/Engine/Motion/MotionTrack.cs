namespace Engine;

/// <summary>Moves one property, until another track begins to move it.</summary>
sealed class MotionTrack
{
    readonly Claims _claims = Host.Current.Get<Claims>();
    readonly MotionRun _run;
    readonly Binding _binding;
    readonly MotionValue _value;
    readonly Vector4 _start, _end;
    readonly Transform? _follow;
    bool _arrived;

    public MotionTrack(string name, Binding binding, MotionValue value, in MotionFlow flow)
    {
        (_binding, _value, Key, _run) = (binding, value, (binding.Owner, name), flow.Run);
        var now = binding.Value;
        var end = value.End(flow.Scope, now);
        _follow = end.Place;
        _end = binding.Fit(end);
        _start = value.HasStart ? binding.Fit(value.Start(flow.Scope)) : name == "rot" ? Near(now, _end) : now;
        _claims.Take(this);
    }

    public (EngineObject, string) Key { get; }
    public float Distance => (_end - _start).Length();
    public float Length => _value.Length;

    /// <summary>Whether another track moves the property now.</summary>
    public bool Lost { get; set; }

    /// <summary>Whether the track no longer moves the property.</summary>
    public bool Over => Lost || _arrived || _run.Ended || _binding.Owner.Gone;

    public void Show(float t, float seconds)
    {
        if (Lost || _binding.Owner.Gone) return;
        if (_value.HasKeys) _binding.Value = _binding.Fit(_value.Key(seconds));
        else _binding.Value = _start + ((_follow is { Gone: false } ? _binding.At(_follow) : _end) - _start) * t;
        _arrived = t >= 1 && seconds >= _value.Length;
    }

    public void Rewind()
    {
        if (_binding.Owner.Gone) return;
        (Lost, _arrived) = (false, false);
        _claims.Take(this);
        _binding.Value = _start;
    }

    /// <summary>Returns the present angles, changed by full turns so that the way to the end is short.</summary>
    static Vector4 Near(Vector4 now, Vector4 end)
    {
        for (int i = 0; i < 3; i++) now[i] -= 360 * MathF.Round((now[i] - end[i]) / 360);
        return now;
    }
}

/// <summary>Knows which track moves which property. If two want the same one, the later gets it.</summary>
sealed class Claims
{
    const int Few = 256;

    readonly Dictionary<(EngineObject, string), MotionTrack> _holders = [];
    int _many = Few;

    public void Take(MotionTrack track)
    {
        if (_holders.TryGetValue(track.Key, out var other) && other != track) other.Lost = true;
        _holders[track.Key] = track;
        if (_holders.Count > _many) Forget();
    }

    /// <summary>Forgets tracks that are over. Changing the scene does so, too: such a track would keep its whole scene in memory.</summary>
    public void Forget()
    {
        foreach (var (key, track) in _holders)
        {
            if (track.Over) _holders.Remove(key);
        }
        _many = Math.Max(Few, _holders.Count * 2);
    }
}
