namespace Hollowmere.Ui;

/// <summary>One page of a popup. Derive from it to fill the page when it is shown.</summary>
public class PopupTab : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>The id of the page, and of the number on its badge.</summary>
    [Wire]
    public string TabId { get; private set; } = "";
    [Wire]
    public bool CreateButton { get; private set; } = true;
    [Wire]
    public Sprite? ButtonIcon { get; private set; }

    /// <summary>Replaces <see cref="ButtonIcon"/> if the icon is known only at run time.</summary>
    public string? ButtonIconSpriteId { get; set; }
    [Wire, LocaKey]
    public string ButtonTextLocaKey { get; protected set; } = "";

    /// <summary>The key of a hint for the button, if its text does not name the page.</summary>
    public string? ButtonHintLocaKey { get; set; }

    /// <summary>Whether the button shows the remaining time instead of its text.</summary>
    [Wire]
    public bool ButtonShowCountdown { get; private set; }

    /// <summary>The id of the number on the button's badge; if empty, <see cref="TabId"/> is used.</summary>
    [Wire]
    public string NotificationId { get; protected set; } = "";

    /// <summary>The id of the number that the button's badge really shows.</summary>
    public string BadgeId => NotificationId == "" ? TabId : NotificationId;

    [Wire]
    public NotificationStyle NotificationStyle { get; private set; } = NotificationStyle.WithoutNumber;

    /// <summary>The id of the help page about this page; 0 for none.</summary>
    [Wire]
    public int InfoId { get; private set; }

    public Popup? Parent { get; private set; }
    public bool IsVisible => Object.Active;

    /// <summary>The group with which the page fades.</summary>
    public CanvasGroup Group => field ??= this.GetOrAddComponent<CanvasGroup>();

    public void SetParent(Popup parent) => Parent = parent;

    /// <summary>Sets the id and the button of a page that its popup creates at run time.</summary>
    public void StandFor(string tabId, string buttonTextLocaKey, bool showCountdown) =>
        (TabId, ButtonTextLocaKey, ButtonShowCountdown) = (tabId, buttonTextLocaKey, showCountdown);

    public void Show() => OnShow();

    /// <summary>
    /// Called when the player comes to the page, but not when they return from something that they have opened on it. The page should then
    /// start at its beginning.
    /// </summary>
    public virtual void Begin() { }

    /// <summary>Hides the page and ends its event handlers and timers.</summary>
    public void Hide()
    {
        Cleanup.End();
        OnHide();
    }

    public void Close() => OnClose();

    /// <summary>Called when the popup opens or its data change.</summary>
    public virtual void Init() { }

    /// <summary>Whether there is something to show; otherwise the page has no button.</summary>
    public virtual bool HasContent() => true;

    /// <summary>Returns the title to show instead of the popup's own; empty if the page has none.</summary>
    public virtual string GetHeaderText() => "";

    /// <summary>Updates the number on the page's badge.</summary>
    public void DispatchNotification() => Context.GameNotifications.Set(TabId, EvaluateNotification());

    protected void ShowBoostIndicator(params BoostTarget[] targets) => (Parent as IMerrowPopup)?.ShowBoostIndicator(targets);
    protected void HideBoostIndicator() => (Parent as IMerrowPopup)?.HideBoostIndicator();

    protected virtual void OnShow() { }

    /// <summary>Also called if the page was not shown.</summary>
    protected virtual void OnHide() { }
    protected virtual void OnClose() { }
    protected virtual int EvaluateNotification() => 0;
}
