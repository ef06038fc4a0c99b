namespace Engine;

/// <summary>
/// Small things that fly off and fade: sparks, confetti, dust. They leave along the object's y. On a canvas add
/// <see cref="UiParticles"/>, which shows them as sprites; lengths are canvas units there, and metres in the world.
/// </summary>
public sealed class Particles : Behaviour, IEmitter
{
    const int Most = 1000;

    readonly List<Particle> _flying = [];
    float _time, _owed;
    bool _emits;
    Batch? _batch;

    [Wire]
    public Mesh? Mesh { get; set; }

    [Wire]
    public Material? Material { get; set; }

    /// <summary>Whether the particles begin again when <see cref="Duration"/> is over.</summary>
    [Wire]
    public bool Loop { get; set; }

    /// <summary>Whether the particles begin as soon as the object is enabled.</summary>
    [Wire]
    public bool AtOnce { get; set; } = true;

    /// <summary>For how long particles are emitted, in seconds.</summary>
    [Wire]
    public float Duration { get; set; } = 1;

    /// <summary>How many particles are emitted per second.</summary>
    [Wire]
    public float Rate { get; set; } = 10;

    /// <summary>How many particles are emitted at once at the beginning.</summary>
    [Wire]
    public int Burst { get; set; }

    /// <summary>
    /// Ranges from which each particle gets its own value: the lifetime in seconds, the speed, the size and
    /// the rotation in degrees per second.
    /// </summary>
    [Wire]
    public Vector2 Life { get; set; } = new(1);

    [Wire]
    public Vector2 Speed { get; set; } = new(1, 2);

    [Wire]
    public Vector2 Size { get; set; } = new(1);

    [Wire]
    public Vector2 Spin { get; set; }

    /// <summary>The size of the box in which the particles begin.</summary>
    [Wire]
    public Vector3 Area { get; set; }

    /// <summary>How far the particles' directions may be from the object's y axis, in degrees. With 180 they fly everywhere.</summary>
    [Wire]
    public float Spread { get; set; } = 20;

    /// <summary>How much faster the particles fall each second.</summary>
    [Wire]
    public float Gravity { get; set; }

    [Wire]
    public Color StartColor { get; set; } = Color.White;

    /// <summary>Multiplies a particle's colour during its life. If null, particles fade out at the end.</summary>
    [Wire]
    public Gradient? Colors { get; set; }

    /// <summary>
    /// Multiplies a particle's size during its life. If null, particles grow at the beginning, so that none appears suddenly.
    /// </summary>
    [Wire]
    public Curve? Sizes { get; set; }

    /// <summary>Whether there are particles to be seen or still to be emitted.</summary>
    public bool Playing => _emits || _flying.Count > 0;

    internal IReadOnlyList<Particle> Flying => _flying;

    /// <summary>
    /// Starts emitting. The first particles leave at the end of the frame, so that the code that created the object can still place it.
    /// </summary>
    public void Play() => (_emits, _time, _owed) = (true, 0, Burst);

    /// <summary>Stops emitting. Particles that are already flying fade as usual.</summary>
    public void Stop() => _emits = false;

    public void Clear() => _flying.Clear();

    public void Emit(int count)
    {
        for (int i = Math.Min(count, Most - _flying.Count); i > 0; i--) _flying.Add(Particle.Start(this));
    }

    protected internal override void WhenEnabled()
    {
        if (AtOnce) Play();
    }

    protected internal override void WhenDisabled()
    {
        Stop();
        Clear();
        if (_batch != null) Host.Current.Get<Scenery>().Quit(_batch);
        _batch = null;
    }

    protected internal override void EveryFrameLate()
    {
        if (!Playing) return;
        Fly(Clock.Delta);
        if (_emits) Emit(Clock.Delta);
        if (Object.Rect == null) Show();
    }

    void Emit(float passed)
    {
        _time += passed;
        _owed += passed * Rate;
        Emit((int)_owed);
        _owed %= 1;
        if (_time < Duration) return;
        if (Loop) Play();
        else _emits = false;
    }

    void Fly(float passed)
    {
        int left = 0;
        for (int i = 0; i < _flying.Count; i++)
        {
            var next = _flying[i].After(passed, Gravity);
            if (next.Age < 1) _flying[left++] = next;
        }
        _flying.RemoveRange(left, _flying.Count - left);
    }

    void Show()
    {
        var defaults = Host.Current.Get<WorldDefaults>();
        _batch ??= Host.Current.Get<Scenery>()
            .Join(new((Mesh ?? Mesh.Find("puff")).Shape, Material ?? defaults.Smoke, null, Object.Layer, false, true));
        _batch.Clear();
        foreach (var one in _flying)
        {
            var place = Matrix4x4.CreateScale(SizeOf(one)) * Matrix4x4.CreateFromYawPitchRoll(one.Angle, one.Angle * 0.7f, 0) with
            {
                Translation = one.Position,
            };
            _batch.Put(new Instance(place, Color.White, Color.White, ColorOf(one)));
        }
    }

    internal float SizeOf(in Particle one) => one.Size * (Sizes?.At(one.Age) ?? MathF.Min(1, one.Age * 10));
    internal Color ColorOf(in Particle one) =>
        Colors == null ? one.Color.Fade(MathF.Min(1, (1 - one.Age) * 3)) : one.Color * Colors.At(one.Age);
}
