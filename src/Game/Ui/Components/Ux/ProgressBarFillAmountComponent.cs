namespace Corvane.Common.UxLibrary;

/// <summary>
/// A progress bar that glides to its new value while its number counts along. If a round was completed on the way, the bar fills up first
/// and starts again from zero.
/// </summary>
public sealed class ProgressBarFillAmountComponent : BaseProgressBarComponent
{
    readonly FlowData _rivuData = new();

    /// <summary>Whether a full bar starts again from zero. Otherwise, it moves back from its end to the new value.</summary>
    [Wire] bool _resetAfterFullProgress;

    /// <summary>Moves the bar, and reports when it has arrived.</summary>
    [Wire, Plays(RivuEventNames.PLAY_CHANGE_ANIMATION, Reports = RivuEventNames.CONTROL_FULL_PROGRESS)] MotionGraph _rivuController = null!;

    int _currentValue, _maxValue, _enabledIn;

    /// <summary>The maximum of the round that the bar still has to complete.</summary>
    int? _overflowMaxValue;

    /// <summary>Called whenever the bar has become full.</summary>
    public Action? OnFullProgress { get; set; }

    bool IsMaxValueReached => _currentValue >= _maxValue;
    float Share => Math.Min(1, (float)_currentValue / Math.Max(1, _maxValue));

    /// <summary>Animates the bar to a new value. If the player hasn't seen it yet, it shows the value at once.</summary>
    public void SetProgress(int currentValue, int maxValue)
    {
        if (_maxValue == 0 || Clock.Frame == _enabledIn || !Object.ActiveInTree)
        {
            SetProgressImmediately(currentValue, maxValue);
            return;
        }
        if ((currentValue, maxValue) == (_currentValue, _maxValue))
        {
            ShowNumbers();                                               // the language may have changed
            return;
        }
        if (_resetAfterFullProgress && IsMaxValueReached) ProgressIndicator.Value = 0;
        (_currentValue, _maxValue) = (currentValue, maxValue);
        Glide();
    }

    public void SetProgressImmediately(int currentValue, int maxValue)
    {
        _rivuController.Stop();
        (_currentValue, _maxValue, _overflowMaxValue) = (currentValue, maxValue, null);
        ProgressIndicator.Value = Share;
        ShowNumbers();
        if (IsMaxValueReached) OnFullProgress?.Invoke();
    }

    /// <summary>Empties the bar at once, to fill it anew.</summary>
    public void SetProgressFromScratch(int maxValue) => SetProgressImmediately(0, maxValue);

    public void SetProgressToMaximum(int maxValue) => SetProgress(maxValue, maxValue);

    /// <summary>Lets the next change complete the old round before it starts the new one from zero.</summary>
    /// <param name="overflowMaxValue">The maximum of the old round.</param>
    public ProgressBarFillAmountComponent SetOverflowPreAnimation(int overflowMaxValue)
    {
        _overflowMaxValue = overflowMaxValue;
        return this;
    }

    protected override void WhenCreated()
    {
        ProgressIndicator.Changed.Add(_ => ShowNumbers());
        _rivuController.Listen(RivuEventNames.CONTROL_FULL_PROGRESS, OnArrived);
    }

    protected override void WhenEnabled() => _enabledIn = Clock.Frame;

    void Glide()
    {
        _rivuData["animObjectiveProgressBar"] = _overflowMaxValue == null ? Share : 1;
        _rivuController.Send(RivuEventNames.PLAY_CHANGE_ANIMATION, _rivuData);
        ShowNumbers();                                                   // also if only the maximum has changed
    }

    void OnArrived()
    {
        if (_overflowMaxValue != null)
        {
            _overflowMaxValue = null;
            ProgressIndicator.Value = 0;
            Glide();
        }
        else if (!IsMaxValueReached) return;
        OnFullProgress?.Invoke();
    }

    void ShowNumbers()
    {
        int maximum = _overflowMaxValue ?? _maxValue;
        SetProgressText($"{MathF.Round(ProgressIndicator.Value * maximum):N0}", $"{maximum:N0}");
    }
}
