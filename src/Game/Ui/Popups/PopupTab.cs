namespace Hollowmere.Ui;

/// <summary>One page of a popup. Derive from it to fill the page when it is shown.</summary>
public class PopupTab : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>Also the name under which the page's badge is counted.</summary>
    [Wire]
    public string TabId { get; private set; } = "";
    [Wire]
    public bool CreateButton { get; private set; } = true;
    [Wire]
    public Sprite? ButtonIcon { get; private set; }

    /// <summary>In place of the icon, when a page knows it only now.</summary>
    public string? ButtonIconSpriteId { get; set; }
    [Wire]
    public string ButtonTextLocaKey { get; protected set; } = "";

    /// <summary>Said in a hint, where the button's word does not name the page.</summary>
    public string? ButtonHintLocaKey { get; set; }

    /// <summary>The button shows the time that is left in place of its word.</summary>
    [Wire]
    public bool ButtonShowCountdown { get; private set; }

    /// <summary>What the button's badge counts; without it the page's own count.</summary>
    [Wire]
    public string NotificationId { get; protected set; } = "";
    [Wire]
    public NotificationStyle NotificationStyle { get; private set; } = NotificationStyle.WithoutNumber;

    /// <summary>The page of help about it; 0 for none.</summary>
    [Wire]
    public int InfoId { get; private set; }

    public Popup? Parent { get; private set; }
    public bool IsVisible => Object.Active;

    /// <summary>By which it fades.</summary>
    public CanvasGroup Group => field ??= this.GetOrAddComponent<CanvasGroup>();

    public void SetParent(Popup parent) => Parent = parent;

    /// <summary>For a page that its popup makes when it knows what there is to show.</summary>
    public void StandFor(string tabId, string buttonTextLocaKey, bool showCountdown) =>
        (TabId, ButtonTextLocaKey, ButtonShowCountdown) = (tabId, buttonTextLocaKey, showCountdown);

    public void Show() => OnShow();

    /// <summary>The player comes to it, and not only back from what he has looked at on it: it is seen from its start.</summary>
    public virtual void Begin() { }

    /// <summary>What it has begun to listen to ends here.</summary>
    public void Hide()
    {
        Beginnings.End();
        OnHide();
    }

    public void Close() => OnClose();

    /// <summary>When the popup opens or its data change.</summary>
    public virtual void Init() { }

    /// <summary>A page without any has no button.</summary>
    public virtual bool HasContent() => true;

    /// <summary>In place of the popup's own title.</summary>
    public virtual string GetHeaderText() => "";

    /// <summary>What the page's badge shall show is another number now.</summary>
    public void DispatchNotification() => Context.GameNotifications.Set(TabId, EvaluateNotification());

    protected virtual void OnShow() { }

    /// <summary>Also when it was not shown.</summary>
    protected virtual void OnHide() { }
    protected virtual void OnClose() { }
    protected virtual int EvaluateNotification() => 0;
}
