namespace Hollowmere.Ui;

/// <summary>Fades a graphic in each time that it is shown.</summary>
public sealed class FadeInGraphic : Behaviour
{
    float _initialAlpha;

    [Wire]
    public Graphic? Target { get => field ?? Get<Graphic>(); set; }

    /// <summary>How long the fade takes, in seconds.</summary>
    [Wire]
    public float Duration { get; set; } = 0.4f;

    protected override void WhenCreated() => _initialAlpha = Target?.Color.A ?? 1;

    protected override void WhenEnabled()
    {
        if (Target is { } target) Tween.Value(0, _initialAlpha, Duration, alpha => target.Color = target.Color with { A = alpha }).On(this);
    }

    /// <summary>Restores the graphic's opacity, in case the fade is still running.</summary>
    protected override void WhenDisabled()
    {
        if (Target is { } target) target.Color = target.Color with { A = _initialAlpha };
    }
}
