namespace Hollowmere.Ui;

/// <summary>One day of a calendar. It opens and closes by the clock.</summary>
public sealed class CalendarDayView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _dayText = null!;
    [Wire] PrizeCell _cell = null!;
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] Button _button = null!;
    [Wire] StateMachineComponent _looks = null!;
    [Wire] Image _backgroundImage = null!, _coloredShadowImage = null!;
    [Wire] CalendarSettings _settings = null!;
    [Wire, Plays("Reset Claimable Complete FadeTimerIn")] MotionGraph _rivu = null!;

    CalendarData? _calendar;
    CalendarDayDefinition _day = null!;
    (CalendarDayState Own, CalendarDayState Before) _shown;

    (CalendarDayState Own, CalendarDayState Before) States =>
        (_calendar!.GetCalendarDayState(_day.Day, Context.ServerTime), _calendar.GetCalendarDayState(_day.Day - 1, Context.ServerTime));

    bool IsNext => _shown is { Own: CalendarDayState.Locked, Before: not CalendarDayState.Locked };

    public void Init(CalendarData calendar, CalendarDayDefinition day)
    {
        (_calendar, _day) = (calendar, day);
        _dayText.Value = "calendar.day".Translate(day.Day);
        _button.SetOnClickListener(OnClick);
        Draw();
        _rivu.StopAndSendEvent(_shown.Own == CalendarDayState.Unclaimed ? "Claimable" : "Reset");
    }

    /// <summary>Shows a change by the clock, or one that the player has made in the popup above the calendar.</summary>
    protected override void EveryFrame()
    {
        if (_calendar == null || States == _shown) return;
        Draw();
        _rivu.StopAndSendEvent("Reset");
        if (_shown.Own == CalendarDayState.Claimed) _rivu.Send("Complete");
        else if (_shown.Own == CalendarDayState.Unclaimed) _rivu.Send("Claimable");
        else if (IsNext) _rivu.Send("FadeTimerIn");
    }

    void Draw()
    {
        _shown = States;
        if (_shown.Own == CalendarDayState.None)
            Log.Warning(
                $"Unhandled calendar day state '{_shown.Own}' for [Calendar, Day] [{_day.CalendarId},{_day.Day}].",
                nameof(CalendarDayView));
        _cell.Init(Context.GetModel<IShopModel>().ScaleRewardByPlayerRegion(_day.Reward).First(), _shown.Own switch
        {
            CalendarDayState.Unclaimed => PrizeState.Ready,
            CalendarDayState.Claimed => PrizeState.Claimed,
            CalendarDayState.Missed => PrizeState.Missed,
            _ => PrizeState.Waiting,
        });
        _backgroundImage.Color = _shown.Own switch
        {
            CalendarDayState.Unclaimed => _calendar!.Definition.PresentationData.ClaimBackgroundColor,
            CalendarDayState.Claimed => _settings.ClaimedColor,
            CalendarDayState.Missed => _settings.MissedColor,
            _ => _day.BackgroundColor,
        };
        _coloredShadowImage.Color = _backgroundImage.Color with { A = _settings.ColoredShadowAlpha };
        _looks.SetState(IsNext ? "Next" : _shown.Own.ToString());
        if (IsNext) _countdown.Init(_calendar!.GetUnlockTime(_day.Day));
    }

    void OnClick()
    {
        if (_shown.Own == CalendarDayState.Unclaimed) Context.Popups.Open(new CalendarClaimParameters(_day));
        else
            Context.Notifications.ShowTranslated(
                _shown.Own switch { CalendarDayState.Claimed => "GUI325", CalendarDayState.Missed => "GUI1148", _ => "GUI1150" });
    }
}
