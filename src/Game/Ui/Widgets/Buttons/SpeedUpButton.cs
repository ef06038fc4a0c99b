namespace Hollowmere.Ui;

/// <summary>Shows how far a timer is, and ends it for gems: the less is left, the fewer.</summary>
public sealed class SpeedUpButton : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Slider? _progressSlider;
    [Wire] CountdownBehaviour? _countdown;

    /// <summary>What stands around the time goes with it.</summary>
    [Wire] UiRect? _timeHolder;
    [Wire] UiRect? _speedUpEnabledHolder, _speedUpDisabledHolder;
    [Wire] ButtonBehaviour _button = null!;
    [Wire] string _buttonStyle = ButtonStyle.Purchase;

    /// <summary>What the player is asked; without it the usual question.</summary>
    [Wire] string _questionLocaKey = "";

    /// <summary>Where a template hides the button while it is disabled, this takes the click.</summary>
    [Wire] Button? _disabledButton;

    /// <summary>From an empty bar to a full one, in seconds.</summary>
    [Wire] float _speedUpDuration = 0.6f;

    Action? _onSpeedUp, _onSpeedUpDisabled;
    Func<bool>? _holds;
    DateTime _startTime, _endTime;
    int _priceCoefficient;
    Tween? _speedUpTween;

    /// <param name="startTime">When the timer began, by the server's clock.</param>
    /// <param name="endTime">When it ends.</param>
    /// <param name="onSpeedUp">Sends the command: the player has agreed to pay.</param>
    /// <param name="onSpeedUpDisabled">For a click while the owner does not allow it.</param>
    /// <param name="priceCoefficient">Multiplies the price.</param>
    /// <param name="holds">Whether there is still something to wait for, where that can end before the timer.</param>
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
    }

    /// <summary>What the player has agreed to happens also when he no longer sees it.</summary>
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
        if (price.IsEmpty()) _button.SetContent("GUI040".Translate());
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
            else asked?.Invoke();                                        // without a bar, or when that shows another timer by now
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
    /// <summary>For a train that is out. Who may not speed it up yet can ride along.</summary>
    /// <param name="button">Shows the trip.</param>
    /// <param name="train">The train.</param>
    /// <param name="onSpedUp">When the player has paid, also if it has arrived meanwhile.</param>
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
