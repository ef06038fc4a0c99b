namespace Hollowmere.Ui;

/// <summary>Shows the progress of a timer, and lets the player end it for gems. The price falls with the remaining time.</summary>
public sealed class SpeedUpButton : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Slider? _progressSlider;
    [Wire] CountdownBehaviour? _countdown;

    /// <summary>The frame around the time, which is hidden together with it.</summary>
    [Wire] UiRect? _timeHolder;
    [Wire] UiRect? _speedUpEnabledHolder, _speedUpDisabledHolder;

    /// <summary>The filled part of the bar, which is paler while the timer can't be ended.</summary>
    [Wire] Image? _fill;
    [Wire] Sprite? _enabledFill, _disabledFill;
    [Wire] ButtonBehaviour _button = null!;
    [Wire] string _buttonStyle = ButtonStyle.Purchase;

    /// <summary>The key of the question that the player is asked; empty for the usual question.</summary>
    [Wire, LocaKey] string _questionLocaKey = "";

    /// <summary>Takes the clicks if the template hides the button while the button is disabled.</summary>
    [Wire] Button? _disabledButton;

    /// <summary>How long the bar takes to fill from 0 to 1 when the timer has been ended, in seconds.</summary>
    [Wire] float _speedUpDuration = 0.6f;

    Action? _onSpeedUp, _onSpeedUpDisabled;
    Func<bool>? _holds;
    DateTime _startTime, _endTime;
    int _priceCoefficient;
    Tween? _speedUpTween;

    /// <param name="startTime">When the timer began, by the server's clock.</param>
    /// <param name="endTime">When it ends.</param>
    /// <param name="onSpeedUp">Called when the player has agreed to pay. It sends the command.</param>
    /// <param name="onSpeedUpDisabled">Called on a click while the button is disabled.</param>
    /// <param name="priceCoefficient">Multiplies the price.</param>
    /// <param name="holds">Returns whether there is still something to wait for, in cases where that can end before the timer.</param>
    public void Init(
        DateTime startTime, DateTime endTime, Action? onSpeedUp, Action? onSpeedUpDisabled = null, int priceCoefficient = 1,
        Func<bool>? holds = null)
    {
        Stop();
        (_startTime, _endTime) = (startTime, endTime);
        (_onSpeedUp, _onSpeedUpDisabled, _priceCoefficient, _holds) = (onSpeedUp, onSpeedUpDisabled, priceCoefficient, holds);
        ShowTime(endTime > Context.ServerTime);
        _countdown?.Init(endTime, TimeSpan.FromSeconds(1).Format(TimeSpanFormat.HighestTwo));
        UpdateState();
        _button.Init(OnSpeedUpClicked, () => _onSpeedUpDisabled?.Invoke());
        _disabledButton?.SetOnClickListener(() => _onSpeedUpDisabled?.Invoke());
        Schedule(UpdateState, 1, 1);
    }

    public void SetEnabled(bool enabled)
    {
        _button.SetEnabled(enabled);
        _speedUpEnabledHolder.SetActiveSafe(enabled);
        _speedUpDisabledHolder.SetActiveSafe(!enabled);
        if (_fill.Alive()) _fill.Sprite = enabled ? _enabledFill : _disabledFill;
    }

    /// <summary>Stops showing the timer. If the player has agreed to end it, that is done even though they no longer see it.</summary>
    public void Stop()
    {
        var agreed = _speedUpTween == null ? null : _onSpeedUp;
        Unschedule(UpdateState);
        _speedUpTween?.Kill();
        (_speedUpTween, _onSpeedUp) = (null, null);
        _countdown?.Stop();
        agreed?.Invoke();
    }

    protected override void WhenDisabled() => Stop();

    void UpdateState()
    {
        var now = Context.ServerTime;
        var price = Context.GameModel.GetSpeedUpPrice(_endTime, _priceCoefficient);
        if (price.IsEmpty()) _button.SetContent("timer.free".Translate());
        else _button.SetContent(price);
        _button.SetStyle(Context.GetModel<IWarehouseModel>().HasEnough(price) ? _buttonStyle : ButtonStyle.Short);
        if (_speedUpTween == null) _progressSlider?.Value = (float)Math.Clamp((now - _startTime) / (_endTime - _startTime), 0, 1);
    }

    void OnSpeedUpClicked()
    {
        if (_speedUpTween != null) return;
        string? question = _questionLocaKey == "" ? null : _questionLocaKey.Translate();
        var (asked, end) = (_onSpeedUp, _endTime);
        Context.PaymentConfirmationManager.PayForSpeedUp(_endTime, _priceCoefficient, () =>
        {
            if (_progressSlider != null && _endTime == end && ActiveAndEnabled) SpeedUp(_progressSlider);
            else asked?.Invoke();                                        // there is no bar, or it shows another timer by now
        }, question, GetInParents<ISubjectCard>()?.Subject, _holds);
    }

    void SpeedUp(Slider bar)
    {
        float from = bar.Value;
        Context.Sounds.PlayAudioClip(GenericAudioClip.speed_up);
        ShowTime(false);
        _speedUpTween = Tween.Value(from, 1, (1 - from) * _speedUpDuration, value => bar.Value = value)
            .Ease(Ease.QuadIn).Done(OnSpedUp).On(this);
    }

    void ShowTime(bool isShown)
    {
        _countdown.SetActiveSafe(isShown);
        _timeHolder.SetActiveSafe(isShown);
    }

    void OnSpedUp()
    {
        _speedUpTween = null;
        _onSpeedUp?.Invoke();
    }
}

public static class TripSpeedUp
{
    /// <summary>
    /// Shows the trip of a train on the button. If the player can't speed up trains yet, a click lets the camera follow the train.
    /// </summary>
    /// <param name="onSpedUp">Called when the player has paid, even if the train has arrived meanwhile.</param>
    public static void InitTrip(this SpeedUpButton button, TrainData train, Action? onSpedUp = null)
    {
        var (context, id) = (button.Context, train.InstanceId);
        var route = context.GetModel<ITrainModel>().GetRoute(id);
        button.Init(route.DepartureTime, route.ArrivalTime, () =>
        {
            if (!route.HasArrived(context.ServerTime)) context.ProcessCommand(new SpeedUpTrainInput(id));
            onSpedUp?.Invoke();
        }, () => train.TryShowTrainRide(context, () => context.Popups.CloseAll(instant: false)));
        button.SetEnabled(context.HasFeature(Feature.SpeedUpTrain));
    }
}
