namespace Hollowmere.Ui;

/// <summary>Shows the rest of a time span on a slider, which is hidden when nothing is left.</summary>
public sealed class SliderCountdownBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Slider _slider = null!;

    float _totalDuration;
    DateTime _expiresAt;

    /// <param name="totalDuration">The length of the time span, in seconds.</param>
    /// <param name="expiresAt">The end of the time span.</param>
    public void Init(float totalDuration, DateTime expiresAt)
    {
        (_totalDuration, _expiresAt) = (totalDuration, expiresAt);
        RefreshSlider();
        Schedule(RefreshSlider, 0, 1);
    }

    public void RefreshSlider()
    {
        double remaining = (_expiresAt - Context.ServerTime).TotalSeconds;
        _slider.Value = remaining > 1 ? (int)remaining / _totalDuration : 0;
        if (remaining > 1) return;
        _slider.SetActive(false);
        Stop();
    }

    public void Stop() => Unschedule(RefreshSlider);
}

/// <summary>Says how long ago something happened.</summary>
public sealed class ElapsedTimerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _timerText = null!;

    DateTime _countFrom;
    TimeSpan _minTime;

    /// <param name="countFrom">When it happened; DateTime.MinValue for never.</param>
    /// <param name="minSeconds">The shortest time that is shown, in seconds.</param>
    public void Init(DateTime countFrom, int minSeconds)
    {
        (_countFrom, _minTime) = (countFrom, TimeSpan.FromSeconds(minSeconds));
        UpdateTimer();
    }

    public void UpdateTimer()
    {
        var elapsed = Context.ServerTime - _countFrom;
        _timerText.Value = _countFrom == DateTime.MinValue
            ? ""
            : "GLD085".Translate((elapsed < _minTime ? _minTime : elapsed).FromNow(units: 1));
    }

    protected override void WhenEnabled() => Schedule(UpdateTimer, 1, 1);
}
