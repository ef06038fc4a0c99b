namespace Hollowmere.Ui;

/// <summary>One day of a calendar. It opens and closes by the clock.</summary>
public sealed class CalendarDayView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _dayText = null!;
    [Wire] PrizeCell _cell = null!;
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] Button _button = null!;
    [Wire] StateMachineComponent _looks = null!;

    CalendarData? _calendar;
    CalendarDayDefinition _day = null!;
    (CalendarDayState Own, CalendarDayState Before) _shown;

    (CalendarDayState Own, CalendarDayState Before) States =>
        (_calendar!.GetCalendarDayState(_day.Day, Context.ServerTime), _calendar.GetCalendarDayState(_day.Day - 1, Context.ServerTime));

    public void Init(CalendarData calendar, CalendarDayDefinition day)
    {
        (_calendar, _day) = (calendar, day);
        _dayText.Value = "calendar.day".Translate(day.Day);
        _button.SetOnClickListener(OnClick);
        Draw();
    }

    protected override void EveryFrame()
    {
        if (_calendar != null && States != _shown) Draw();
    }

    void Draw()
    {
        _shown = States;
        _cell.Init(Context.GetModel<IShopModel>().ScaleRewardByPlayerRegion(_day.Reward).First(), _shown.Own switch
        {
            CalendarDayState.Unclaimed => PrizeState.Ready,
            CalendarDayState.Claimed => PrizeState.Claimed,
            CalendarDayState.Missed => PrizeState.Missed,
            _ => PrizeState.Waiting,
        });
        bool isNext = _shown is { Own: CalendarDayState.Locked, Before: not CalendarDayState.Locked };
        _looks.SetState(isNext ? "Next" : _shown.Own.ToString());
        if (isNext) _countdown.Init(_calendar!.GetUnlockTime(_day.Day));
    }

    void OnClick()
    {
        if (_shown.Own == CalendarDayState.Unclaimed) Context.Popups.Open(new CalendarClaimParameters(_day));
        else
            Context.Notifications.ShowTranslated(
                _shown.Own switch { CalendarDayState.Claimed => "GUI325", CalendarDayState.Missed => "GUI1148", _ => "GUI1150" });
    }
}
