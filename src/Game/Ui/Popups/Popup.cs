namespace Hollowmere.Ui;

public enum PopupState { PendingOpen, Opening, Open, Hidden, Closing, Closed }

/// <summary>What popups send to their motions, and what these report.</summary>
public static class PopupAnimations
{
    public const string OpenInstant = "OpenInstant", Open = "Open", Close = "Close", OnOpened = "OnOpened", OnClosed = "OnClosed";

    /// <summary>Comes back from where it is: it may still be going.</summary>
    public const string Reopen = "Reopen";
}

/// <summary>What the stack needs to know of a popup and asks of it.</summary>
public abstract class Popup : ListeningBehaviour
{
    /// <summary>Whether it covers the whole screen, so that what lies below need not be shown.</summary>
    [Wire] bool _isFullscreen;

    bool _isBackKeyWaiting;

    [Wire]
    public bool IgnoreBackButton { get; set; }

    /// <summary>Without motions it comes and goes at once. The frame of most popups brings them along.</summary>
    [Wire, Plays("Open OpenInstant Reopen Close", Reports = "OnOpened OnClosed")]
    public MotionGraph? PopupRivu { get; set; }

    /// <summary>Rays and a glow over the world, where something is won. They come and go as a fader does.</summary>
    [Wire, Plays("Open OpenInstant Reopen Close")]
    public MotionGraph? FeastVeil { get; set; }

    [Wire]
    public List<Button> CloseButtons { get; private set; } = [];

    public bool IsFullscreen => _isFullscreen;
    public PopupState State { get; private set; }

    /// <summary>From 1 on: each opening has its own.</summary>
    public ulong InstanceId { get; set; }
    public PopupBackgroundFader? Fader { get; set; }

    public event Action<Popup>? OnPopupStateChanged;

    public abstract uint Priority { get; }

    /// <summary>Which fader darkens the world behind it; none when empty.</summary>
    public virtual string FaderCategory => "";

    public abstract string PopupId { get; }

    /// <summary>False when it can do nothing with the request.</summary>
    public abstract bool Open(PopupParameters parameters, bool instant = false);

    public abstract void UpdateParameters(PopupParameters parameters);

    /// <summary>What one of its kind showed in this frame fades away in front of it: the player sees one popup that shows something else.</summary>
    public virtual void FadeOut(Popup last) { }

    /// <summary>What covered it has gone.</summary>
    protected virtual void OnReopened() { }

    /// <summary>A full-screen popup covers it from now on.</summary>
    protected virtual void OnHidden() { }

    public abstract void Close(bool instant = false);

    protected virtual void OnBackButtonPressed() => CloseSelf();

    /// <summary>What its motions move. While that goes, it shows what it showed: the popup is cleared away meanwhile.</summary>
    protected CanvasGroup? MovedGroup => PopupRivu?.Get<CanvasGroup>();

    public void SetState(PopupState state)
    {
        bool goesBack = _isBackKeyWaiting && state == PopupState.Open;
        (State, _isBackKeyWaiting) = (state, false);
        if (state is PopupState.Closing or PopupState.Hidden or PopupState.PendingOpen) TakeClicks(state == PopupState.PendingOpen);
        OnPopupStateChanged?.Invoke(this);
        if (goesBack && PopupManager.Instance.Peek() == this) HandleBackButton();
    }

    /// <summary>It can be used at once, and fades in while what covered it goes.</summary>
    public void Reopen(bool instant)
    {
        MovedGroup?.Thaw();
        TakeClicks(true);
        SetActive(true);
        Play(instant ? PopupAnimations.OpenInstant : PopupAnimations.Reopen);
        OnReopened();
        SetState(PopupState.Open);
    }

    /// <param name="fades">While something else comes in its place: the player sees it go.</param>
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

    /// <summary>With all that lies above it.</summary>
    public void CloseSelf() => PopupManager.Instance.Close(PopupId, InstanceId);

    /// <summary>When something else than the player's hand ends it: what he has opened above it meanwhile stays.</summary>
    public void CloseAlone()
    {
        if (PopupManager.Instance.Peek() == this) PopupManager.Instance.EndTop();            // the next one that waits may come
        else PopupManager.Instance.CloseSpecific(PopupId, InstanceId);
    }

    /// <summary>A key that is pressed while the popup still comes is answered as soon as it stands.</summary>
    public void HandleBackButton()
    {
        if (IgnoreBackButton) return;
        if (State == PopupState.Open) OnBackButtonPressed();
        else _isBackKeyWaiting = State == PopupState.Opening;
    }

    /// <summary>Together with its fader.</summary>
    protected void SetActive(bool value)
    {
        if (Fader.Alive()) Fader.Object.Active = value;
        Object.Active = value;
    }

    /// <summary>While it fades, its buttons would act a second time. The fader still keeps clicks from what lies below.</summary>
    protected void TakeClicks(bool value) => Object.GetOrAddComponent<CanvasGroup>().BlocksPointer = value;

    /// <summary>In place of what runs.</summary>
    protected void Play(string motion)
    {
        if (Fader.Alive()) Fader.Play(motion);
        if (FeastVeil != null) FeastVeil.Send(motion);
        PopupRivu?.StopAndSendEvent(motion);
    }
}
