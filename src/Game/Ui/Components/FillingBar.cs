namespace Hollowmere.Ui;

/// <summary>
/// Animates a progress bar to its new value while it is visible. If a round has been completed on the way, the bar fills up first and
/// starts again from zero.
/// </summary>
public sealed class FillingBar : Behaviour
{
    const float Near = 0.002f;

    /// <summary>In seconds, until about a third of the way is left.</summary>
    [Wire] float _fillTime = 0.16f;

    int? _round;
    float _shown;
    bool _isNew = true, _runsOver;

    Slider Slider => field ??= Get<Slider>()!;
    Image? Fill => field ??= Slider.Fill?.Get<Image>();

    /// <param name="round">The round, such as the level. If the bar shows nothing yet, or a later round, it is not animated.</param>
    /// <param name="share">The progress within this round.</param>
    public void FillTo(int round, float share)
    {
        _runsOver |= round > _round;
        _isNew |= !(round >= _round);
        _round = round;
        Slider.Value = share;
    }

    /// <summary>Runs after everything that may have set the slider in this frame.</summary>
    protected override void EveryFrameLate()
    {
        if (Fill is not { } fill) return;
        float goal = _runsOver && !_isNew ? 1 : Slider.Share;
        if (_isNew || MathF.Abs(goal - _shown) < Near) Arrive(goal);
        else _shown += (goal - _shown) * (1 - MathF.Exp(-Clock.Delta / _fillTime));
        fill.Fill = _shown;
    }

    /// <summary>Makes the bar show its value without an animation when it is enabled again.</summary>
    protected override void WhenDisabled() => (_round, _isNew) = (null, true);

    void Arrive(float goal)
    {
        _shown = _runsOver && !_isNew ? 0 : goal;
        _isNew = _runsOver = false;
    }
}
