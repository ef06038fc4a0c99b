namespace Hollowmere.Ui;

public enum NotificationStyle
{
    /// <summary>Shows the sum of all counts.</summary>
    WithCumulativeNumber,
    WithoutNumber,

    /// <summary>Shows the number of identifiers that have a count.</summary>
    WithAggregateNumber,
    WithCustomText,
}

/// <summary>A badge on a button, tab or card. It is shown while one of its identifiers has a count.</summary>
public sealed class GameNotificationBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] List<string> _identifiers = [];
    [Wire] NotificationStyle _style;
    [Wire] SceneObject _notificationPanel = null!;

    /// <summary>Null for a badge that is only a dot.</summary>
    [Wire] Text? _notificationText;
    [Wire, Plays("Show Hide", Reports = "OnHidden")] MotionGraph? _rivu;

    bool _isShown;

    /// <summary>The count of a badge without identifiers, which its view sets.</summary>
    int _count;

    public IReadOnlyList<string> Identifiers => _identifiers;
    public NotificationStyle Style => _style;

    public void Init(string identifier, NotificationStyle style)
    {
        _style = style;
        SetIdentifier(identifier);
    }

    public void SetIdentifier(string identifier) => SetIdentifiers([identifier]);

    public void SetIdentifiers(IEnumerable<string> identifiers)
    {
        ClearIdentifiers();
        _identifiers.AddRange(identifiers.Distinct());
        ForceRefresh();
    }

    public void AddIdentifier(string identifier)
    {
        if (_identifiers.Contains(identifier)) return;
        _identifiers.Add(identifier);
        ForceRefresh();
    }

    public void ClearIdentifiers()
    {
        _identifiers.Clear();
        _count = 0;
    }

    public void SetStyle(NotificationStyle style)
    {
        _style = style;
        ForceRefresh();
    }

    public void ForceRefresh()
    {
        if (_style != NotificationStyle.WithCustomText)
            SetNotification(_identifiers.Count == 0
                ? _count : Context.GameNotifications.Get(_identifiers, isCumulative: _style == NotificationStyle.WithCumulativeNumber));
    }

    /// <summary>Sets the count. The badge pops again when it grows, and keeps its last number while it disappears.</summary>
    public void SetNotification(int value)
    {
        bool hasGrown = _count > 0 && value > _count;
        _count = value;
        if (_style != NotificationStyle.WithCustomText && _notificationText.Alive())
        {
            if (value > 0)
                _notificationText.Value =
                    _style == NotificationStyle.WithoutNumber ? "!" : value.ToString(CultureInfo.InvariantCulture);
        }
        if (value <= 0) Hide();
        else if (hasGrown) _rivu.StopAndSendEventSafe("Show");
        else Show();
    }

    public void Show()
    {
        if (_isShown) return;
        _isShown = _notificationPanel.Active = true;
        _rivu.StopAndSendEventSafe("Show");
    }

    public void Hide()
    {
        if (!_isShown || _rivu == null || !Object.ActiveInTree) _notificationPanel.Active = false;
        else _rivu.StopAndSendEvent("Hide");
        _isShown = false;
    }

    protected override void WhenEnabled()
    {
        _rivu.SetListenerSafe("OnHidden", OnHidden);
        ForceRefresh();
        RegisterEvent<GameNotifications.OnNotificationChanged>(OnNotificationChanged);
    }

    void OnHidden() => _notificationPanel.Active = _isShown;

    void OnNotificationChanged(GameNotifications.OnNotificationChanged e)
    {
        if (!_identifiers.Contains(e.Identifier)) return;
        if (_identifiers.Count == 1) SetNotification(e.Value);
        else ForceRefresh();
    }
}
