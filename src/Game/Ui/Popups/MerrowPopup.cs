namespace Hollowmere.Ui;

/// <summary>
/// The base of every popup of the game: a popup derives from it and builds its view in <see cref="Init"/>. Its template defines what is
/// hidden while the popup is open.
/// </summary>
public abstract class MerrowPopup<TData> : Popup<TData, PresentationContext>, IMerrowPopup
{
    /// <summary>The close button that is part of the popup's frame.</summary>
    [Wire] Button? _close;
    [Wire] BoostIndicator? _boostIndicator;

    int _event;

    /// <summary>Whether the world behind the popup becomes a still picture; for popups that cover much of it.</summary>
    [Wire]
    public bool DisableWorldRendering { get; set; }
    [Wire]
    public bool DisableScreenPanels { get; set; }
    [Wire]
    public bool DisableLocationMarkers { get; set; }
    [Wire]
    public bool CloseOnFaderClick { get; set; } = true;

    /// <summary>The popup waits while one of a higher priority is open.</summary>
    public override uint Priority => PopupPriority.Low;
    public override string FaderCategory => "black_65";
    public virtual bool AllowCameraMovement => false;
    public virtual bool DisablesScreenPanels => DisableScreenPanels;

    /// <summary>The popup's event handlers and timers, which end only when it closes: a covered popup still receives events.</summary>
    protected sealed override Cleanup Cleanup { get; } = new();

    static MerrowPopupsStorage Shared => Context.PopupsStorage;

    public void ShowBoostIndicator(params BoostTarget[] targets) => _boostIndicator?.Init(targets);
    public void HideBoostIndicator() => _boostIndicator?.Hide();

    /// <summary>Shows the popup's data. Called again when the data change, and when the popup is no longer covered.</summary>
    protected abstract void Init();

    protected override void OnOpen()
    {
        PlayOpeningSound();
        if (DisableWorldRendering) SetCameraRendering(false);
        if (DisableScreenPanels) Shared.ScreenPanels.Take(this);
        if (DisableLocationMarkers) Shared.LocationMarkers.Take(this);
        Init();
    }

    protected override void OnReopened()
    {
        if (DisableWorldRendering) SetCameraRendering(false);
        Init();
    }

    /// <summary>Stops hiding the world: the popup that covers this one decides whether the world is drawn.</summary>
    protected override void OnHidden() => SetCameraRendering(true);

    protected override void OnClose()
    {
        Cleanup.End();
        if (ActiveAndEnabled) PlayClosingSound();
        SetCameraRendering(true);
        Shared.ScreenPanels.GiveBack(this);
        Shared.LocationMarkers.GiveBack(this);
    }

    protected override bool CloseBubble() => Context.GetManager<TooltipManager>()!.Close()
        || this.GetInChildren<ActiveBoostsTooltip>()?.Close() == true || this.GetInChildren<MilestoneClaimBubble>()?.Close() == true
        || this.GetInChildren<PopulationPanelCityRevertBehaviour>()?.HideTooltip() == true;

    protected override void InitCloseButtons()
    {
        foreach (var button in CloseButtons) button.SetOnClickListener(CloseSelf);
        _close?.SetOnClickListener(CloseSelf);
        if (Fader.Alive()) Fader.Button?.SetOnClickListener(OnFaderClicked);
    }

    protected static void PlayOpeningSound() => Shared.OpeningSound.Play();
    protected static void PlayClosingSound() => Shared.ClosingSound.Play();

    /// <summary>Stops drawing the world behind the popup, or draws it again unless another popup covers it.</summary>
    protected void SetCameraRendering(bool value)
    {
        if (value) Shared.World.GiveBack(this);
        else Shared.World.Take(this);
    }

    /// <summary>Calls the method once a second, for the first time in the next frame.</summary>
    protected AnnonymousDisposable? ScheduleEachSecond(ScheduledUpdate update) => Schedule(update, double.Epsilon, 1);

    /// <summary>
    /// Closes the popup by itself after some seconds, in which the player can read it or click to go on. If that click comes too late, it
    /// does nothing.
    /// </summary>
    protected void CloseAfterReading(double seconds) => ScheduleOnce(CloseByItself, seconds);

    /// <summary>
    /// Closes the popup, and all that was opened from it, when the event has ended. This is checked by the server's clock each second,
    /// since the machine may be asleep when the event ends.
    /// </summary>
    protected void CloseWithEvent(int eventId)
    {
        _event = eventId;
        ScheduleEachSecond(CloseWhenEventIsOver);
    }

    /// <summary>Closes only this popup, since the time for what it shows is over, and says so if the player sees it.</summary>
    /// <param name="locaKey">The key of the message.</param>
    protected void CloseAsExpired(string locaKey)
    {
        if (Object.ActiveInTree) Context.Notifications.ExplainClosing(locaKey);
        CloseByItself();
    }

    void CloseByItself()
    {
        if (Context.Popups.Peek() == this) Pointer.ExpectLateClick();
        CloseAlone();
    }

    void CloseWhenEventIsOver()
    {
        if (!Context.GameModel.IsPlayable(_event)) CloseSelf();
    }

    /// <summary>While the popup is still opening, the click was meant for what lay there before, and the player hasn't seen the popup.</summary>
    void OnFaderClicked()
    {
        if (CloseOnFaderClick && State == PopupState.Open) CloseSelf();
    }

    /// <summary>
    /// Hides the HUD and the markers until the popup has closed, so that they don't cover the place. This is for popups that need it only
    /// sometimes; for others, the template defines what is hidden.
    /// </summary>
    protected void ClearView()
    {
        Shared.ScreenPanels.Take(this);
        Shared.LocationMarkers.Take(this);
    }
}
