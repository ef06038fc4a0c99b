namespace Hollowmere.Ui;

public enum PopupState { PendingOpen, Opening, Open, Hidden, Closing, Closed }

/// <summary>What popups send to their motions, and what these report.</summary>
public static class PopupAnimations
{
    public const string OpenInstant = "OpenInstant", Open = "Open", Close = "Close", OnOpened = "OnOpened", OnClosed = "OnClosed";

    /// <summary>Opens the popup again from its current state: it may still be fading out.</summary>
    public const string Reopen = "Reopen";
}

/// <summary>The base of all popups: what the popup stack needs to know about a popup and calls on it.</summary>
public abstract class Popup : ListeningBehaviour
{
    /// <summary>Whether the popup covers the whole screen, so that what lies below need not be shown.</summary>
    [Wire] bool _isFullscreen;

    bool _isBackKeyWaiting;

    [Wire]
    public bool IgnoreBackButton { get; set; }

    /// <summary>
    /// The motions with which the popup opens and closes; most popups have them from their frame. Without motions, the popup appears and
    /// disappears at once.
    /// </summary>
    [Wire, Plays("Open OpenInstant Reopen Close", Reports = "OnOpened OnClosed")]
    public MotionGraph? PopupRivu { get; set; }

    /// <summary>The rays and the glow over the world in popups where something is won. They fade in and out like a fader.</summary>
    [Wire, Plays("Open OpenInstant Reopen Close")]
    public MotionGraph? FeastVeil { get; set; }

    [Wire]
    public List<Button> CloseButtons { get; private set; } = [];

    public bool IsFullscreen => _isFullscreen;
    public PopupState State { get; private set; }

    /// <summary>A number that identifies this opening of the popup; never 0.</summary>
    public ulong InstanceId { get; set; }
    public PopupBackgroundFader? Fader { get; set; }

    public event Action<Popup>? OnPopupStateChanged;

    public abstract uint Priority { get; }

    /// <summary>The category of the fader that darkens the world behind the popup; empty for none.</summary>
    public virtual string FaderCategory => "";

    public abstract string PopupId { get; }

    /// <summary>Returns false if the popup can't show these parameters.</summary>
    public abstract bool Open(PopupParameters parameters, bool instant = false);

    public abstract void UpdateParameters(PopupParameters parameters);

    /// <summary>
    /// Fades out, in front of this popup, what another one of its kind showed until now: the player sees one popup whose content changes.
    /// </summary>
    public virtual void FadeOut(Popup last) { }

    /// <summary>Called when the popup is no longer covered. The method may also close the popup.</summary>
    protected virtual void OnReopened() { }

    /// <summary>Called when a full-screen popup covers this one.</summary>
    protected virtual void OnHidden() { }

    public abstract void Close(bool instant = false);

    protected virtual void OnBackButtonPressed() => CloseSelf();

    /// <summary>Closes a tooltip or bubble in front of the popup. Returns false if there is none.</summary>
    protected virtual bool CloseBubble() => false;

    /// <summary>
    /// The group that the motions animate. While it fades out, it is frozen and keeps its last picture, since the popup is cleared in the
    /// meantime.
    /// </summary>
    protected CanvasGroup? MovedGroup => PopupRivu?.Get<CanvasGroup>();

    public void SetState(PopupState state)
    {
        bool goesBack = _isBackKeyWaiting && state == PopupState.Open;
        (State, _isBackKeyWaiting) = (state, false);
        if (state is PopupState.Closing or PopupState.Hidden or PopupState.PendingOpen) TakeClicks(state == PopupState.PendingOpen);
        OnPopupStateChanged?.Invoke(this);
        if (goesBack && !IgnoreBackButton && PopupManager.Instance.Peek() == this) OnBackButtonPressed();
    }

    /// <summary>Shows a covered popup again. The popup can be used at once, and fades in while the one above it fades out.</summary>
    public void Reopen(bool instant)
    {
        MovedGroup?.Thaw();
        TakeClicks(true);
        SetActive(true);
        Play(instant ? PopupAnimations.OpenInstant : PopupAnimations.Reopen);
        OnReopened();
        if (State is not (PopupState.Closing or PopupState.Closed)) SetState(PopupState.Open);
    }

    /// <param name="fades">Whether the popup fades out visibly, because something else takes its place.</param>
    public void Hide(bool fades)
    {
        if (PopupRivu == null) fades = false;
        else PopupRivu.Stop();
        if (fades) MovedGroup?.Freeze();
        OnHidden();
        if (fades) Play(PopupAnimations.Close);
        else SetActive(false);
        SetState(PopupState.Hidden);
    }

    /// <summary>Closes this popup and all above it.</summary>
    public void CloseSelf() => PopupManager.Instance.Close(PopupId, InstanceId);

    /// <summary>Closes only this popup, for when it ends without the player's doing: what they have opened above it stays.</summary>
    public void CloseAlone()
    {
        if (PopupManager.Instance.Peek() == this) PopupManager.Instance.EndTop();            // this lets the next waiting popup open
        else PopupManager.Instance.CloseSpecific(PopupId, InstanceId);
    }

    /// <summary>
    /// Handles the back key: closes a bubble in front of the popup, or else the popup. If the key is pressed while the popup is still
    /// opening, it takes effect as soon as the popup is open.
    /// </summary>
    public void HandleBackButton()
    {
        if (IgnoreBackButton) return;
        if (State != PopupState.Open) _isBackKeyWaiting = State == PopupState.Opening;
        else if (!CloseBubble()) OnBackButtonPressed();
    }

    /// <summary>Shows or hides the popup together with its fader.</summary>
    protected void SetActive(bool value)
    {
        if (Fader.Alive()) Fader.Object.Active = value;
        Object.Active = value;
    }

    /// <summary>
    /// Sets whether the popup takes clicks. While it fades out, a click would trigger its buttons a second time. The fader still keeps
    /// clicks from what lies below.
    /// </summary>
    protected void TakeClicks(bool value) => Object.GetOrAddComponent<CanvasGroup>().BlocksPointer = value;

    /// <summary>Plays a motion instead of the one that is running.</summary>
    protected void Play(string motion)
    {
        if (Fader.Alive()) Fader.Play(motion);
        if (FeastVeil != null) FeastVeil.Send(motion);
        PopupRivu?.StopAndSendEvent(motion);
    }
}
