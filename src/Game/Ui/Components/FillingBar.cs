namespace Hollowmere.Ui;

/// <summary>
/// Every progress bar runs to its new share while it is seen. When a round has been completed on the way, it runs full first and
/// begins anew.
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

    /// <param name="round">Such as the level. A bar that shows nothing yet, or an earlier round, does not run.</param>
    /// <param name="share">Of this round.</param>
    public void FillTo(int round, float share)
    {
        _runsOver |= round > _round;
        _isNew |= !(round >= _round);
        _round = round;
        Slider.Value = share;
    }

    /// <summary>After whatever has set the slider in this frame.</summary>
    protected override void EveryFrameLate()
    {
        if (Fill is not { } fill) return;
        float goal = _runsOver && !_isNew ? 1 : Slider.Share;
        if (_isNew || MathF.Abs(goal - _shown) < Near) Arrive(goal);
        else _shown += (goal - _shown) * (1 - MathF.Exp(-Clock.Delta / _fillTime));
        fill.Fill = _shown;
    }

    /// <summary>Who shows it again finds it where it belongs.</summary>
    protected override void WhenDisabled() => (_round, _isNew) = (null, true);

    void Arrive(float goal)
    {
        _shown = _runsOver && !_isNew ? 0 : goal;
        _isNew = _runsOver = false;
    }
}
