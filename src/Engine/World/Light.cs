namespace Engine;

/// <summary>The sun, which shines along the object's z axis. A scene without one has the engine's default sun.</summary>
public sealed class Light : Behaviour
{
    internal static readonly Color Sunlight = new(1.16f, 1.02f, 0.80f);

    [Wire]
    public Color Color { get; set; } = Sunlight;

    [Wire]
    public float Intensity { get; set; } = 1;

    /// <summary>The direction in which the light travels.</summary>
    public Vector3 Direction { get => Transform.Forward; set => Transform.Forward = value; }

    protected internal override void WhenEnabled() => Host.Current.Get<WorldState>().Suns.Add(this);
    protected internal override void WhenDisabled() => Host.Current.Get<WorldState>().Suns.Remove(this);
}
