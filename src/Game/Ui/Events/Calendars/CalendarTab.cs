namespace Hollowmere.Ui;

/// <summary>Shows the calendar of an event: a gift for each day, which the player only gets on that day.</summary>
public sealed class CalendarTab : EventTab
{
    [Wire] Image _headerImage = null!;
    [Wire] Text _descriptionText = null!;
    [Wire] UiRect _dayParent = null!;
    [Wire] ListAnimatorBehaviour _animator = null!;
    [Wire] CalendarDayView _dayPrefab = null!;

    CalendarData? _calendar, _shown;

    public override void Init(EventData data)
    {
        base.Init(data);
        _calendar = Context.GetModel<ICalendarModel>().GetCalendar(data.Definition.CalendarId);
        if (_calendar == null) return;
        ButtonIconSpriteId = _calendar.Definition.PresentationData.TabSpriteId;
        NotificationId = CalendarPresenter.EncodeNotification(_calendar.Id);
    }

    /// <summary>Days may pay the event's points, which count only once the player takes part.</summary>
    public override bool HasContent() => _calendar != null && Event.IsActivated;

    protected override void OnShow()
    {
        var presentation = _calendar!.Definition.PresentationData;
        Context.Assets.LoadSprite(_headerImage, presentation.HeaderSpriteId);
        _descriptionText.Value = presentation.DescriptionLocaKey.Translate();
        if (_shown == _calendar) return;                                 // the view of each day follows the calendar by itself
        _shown = _calendar;
        Context.Pool.ReturnChildren(_dayPrefab, _dayParent);
        foreach (var day in _calendar.Definition.Days) Context.Pool.Retrieve(_dayPrefab, _dayParent)!.Init(_calendar, day);
        _animator.FadeIn();
    }

    protected override void OnHide()
    {
        base.OnHide();
        _shown = null;
    }
}
