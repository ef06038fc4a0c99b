namespace Engine;

/// <summary>What rises from a model. The model's file lists the places for each kind.</summary>
public enum SmokeKind { Smoke, Steam, Diesel }

/// <summary>
/// Smoke or steam from the model beside or above it: puffs that rise, grow and fade. The puffs keep no state: their places are calculated
/// from the time. There is no smoke inside a hill.
/// </summary>
public sealed class Smoke : Behaviour
{
    const float PuffsPerSecond = 3.5f;

    /// <summary>
    /// The speed of a chimney, in metres per second, at which the two additional puffs behind each puff are fully visible. Without them the
    /// smoke of a fast train would be a row of bubbles.
    /// </summary>
    const float FullTrailSpeed = 6;
    const int Trail = 3;

    const float ClearingTime = 0.5f;

    /// <summary>
    /// The greatest speed at which the smoke falls behind, in metres per second: if it were faster, the puffs would stand apart like beads.
    /// </summary>
    const float MaxDriftSpeed = 15;

    /// <summary>
    /// How quickly the trail adapts to a new speed. It takes a while, since its puffs left the chimney over some seconds.
    /// </summary>
    const float DriftRate = 4;

    Model? _model;
    Vector3 _before, _drift;
    float _draught = 1, _outsideFor = float.MaxValue;
    bool _isInside;

    /// <summary>Which kind of smoke this is, and so at which places of the model it rises.</summary>
    [Wire]
    public SmokeKind Kind { get; private set; }

    [Wire]
    public Color Color { get; private set; } = Color.White;

    [Wire]
    public float Size { get; set; } = 3.6f;

    [Wire]
    public float Opacity { get; set; } = 0.75f;

    /// <summary>How long a puff is seen, in seconds.</summary>
    [Wire]
    public float Lifetime { get; private set; } = 2.9f;

    /// <summary>The way of a puff, in metres per second.</summary>
    [Wire]
    public Vector3 Wind { get; private set; } = new(-0.9f, 2.6f, 1.4f);

    Vector3[] Places => _model?.Mesh?.Head.Smoke[(int)Kind] ?? [];

    protected internal override void WhenCreated() => _model = GetInParents<Model>();

    protected internal override void WhenEnabled()
    {
        (_before, _drift) = (Transform.Position, default);
        Host.Current.Get<WorldState>().Smokes.Add(this);
    }

    /// <summary>Whether something above the chimney holds the smoke back.</summary>
    public bool IsHeld { get; set; }

    protected internal override void WhenDisabled() => Host.Current.Get<WorldState>().Smokes.Remove(this);

    /// <summary>A moving chimney leaves its smoke behind.</summary>
    protected internal override void EveryFrameLate()
    {
        if (Clock.Delta <= 0 || Places.Length == 0) return;
        var speed = (Transform.Position - _before) / Clock.Delta;
        _draught = Math.Clamp(_draught + (_isInside ? -Clock.Delta : Clock.Delta) / ClearingTime, 0, 1);
        _outsideFor = _isInside ? 0 : _outsideFor + Clock.Delta;
        _drift = Vector3.Lerp(
            _drift, -speed * MaxDriftSpeed / Math.Max(MaxDriftSpeed, speed.Length()), Math.Min(1, DriftRate * Clock.Delta));
        _before = Transform.Position;
        if (speed != default) _isInside = IsHeld || Land.Covers(_before);
    }

    internal void AddPuffs(Batch puffs, float time)
    {
        if (_draught == 0 || Places is not { Length: > 0 } chimneys) return;
        var place = Transform.World;
        int count = (int)(Lifetime * PuffsPerSecond) * Trail;
        float size = Size * Transform.WorldScale.Y, trail = Math.Min(1, _drift.Length() / FullTrailSpeed);
        for (int i = 0; i < chimneys.Length; i++)
        {
            var from = Vector3.Transform(chimneys[i], place);
            for (int puff = 0; puff < count; puff++)
            {
                float density = puff % Trail == 0 ? 1 : trail, age = (time / Lifetime + puff / (float)count) % 1;
                if (density <= 0.01f || (!_isInside && age * Lifetime >= _outsideFor)) continue;
                Add(puffs, from, size * Growth(puff), age, density, Around(puff), 1 - trail);
            }
        }
    }

    /// <summary>
    /// Varies the size of the puffs. If all had the same one, they would look like the folds of an accordion behind a fast chimney.
    /// </summary>
    static float Growth(int puff) => 1 + 0.3f * MathF.Sin(puff * 2.4f);

    /// <summary>The direction in which a puff is turned, and in which it drifts aside.</summary>
    static Vector2 Around(int puff) => new(MathF.Cos(puff * 2.4f), MathF.Sin(puff * 2.4f));

    /// <param name="stillness">
    /// How still the chimney stands, from 0 to 1. Above a still chimney, the puffs drift aside and the large ones fade early: seen from
    /// close by, a straight pile of them looked like glass.
    /// </param>
    void Add(Batch puffs, Vector3 from, float size, float age, float density, Vector2 around, float stillness)
    {
        var aside = around * (0.5f * size * age * stillness);
        var at = from + (Wind + _drift * 0.8f) * age * Lifetime + new Vector3(aside.X, 0, aside.Y);
        float scale = size * (0.35f + age), fade = (1 - age) * (1 - age * stillness);
        var turned = around * scale;
        Color32 white = Color.White, wash = Color.Fade(Opacity * density * _draught * MathF.Min(age * 25, 1) * fade);
        puffs.Put(new(new(turned.X, 0, turned.Y, at.X), new(0, scale, 0, at.Y), new(-turned.Y, 0, turned.X, at.Z), white, white, wash));
    }
}
