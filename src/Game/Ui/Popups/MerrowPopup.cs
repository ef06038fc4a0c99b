namespace Hollowmere.Ui;

/// <summary>
/// The base of every popup of the game: a popup derives from it and builds its view in <see cref="Init"/>. What a popup takes
/// from the screen while it is open, its template says.
/// </summary>
public abstract class MerrowPopup<TData> : Popup<TData, PresentationContext>, IMerrowPopup
{
    /// <summary>The button that the frame of a popup brings along.</summary>
    [Wire] Button? _close;
    [Wire] BoostIndicator? _boostIndicator;

    int _event;

    /// <summary>The world behind it becomes a still picture: for popups that cover much of it.</summary>
    [Wire]
    public bool DisableWorldRendering { get; set; }
    [Wire]
    public bool DisableScreenPanels { get; set; }
    [Wire]
    public bool DisableLocationMarkers { get; set; }
    [Wire]
    public bool CloseOnFaderClick { get; set; } = true;

    /// <summary>It waits while one of a higher priority is open.</summary>
    public override uint Priority => PopupPriority.Low;
    public override string FaderCategory => "black_65";
    public virtual bool AllowCameraMovement => false;
    public virtual bool DisablesScreenPanels => DisableScreenPanels;

    /// <summary>What it listens to ends when it closes: one that is covered still hears what happens.</summary>
    protected sealed override Beginnings Beginnings { get; } = new();

    static MerrowPopupsStorage Shared => Context.PopupsStorage;

    public void ShowBoostIndicator(params BoostTarget[] targets) => _boostIndicator?.Init(targets);
    public void HideBoostIndicator() => _boostIndicator?.Hide();

    /// <summary>Shows the data. Runs again when they change, and when what covered the popup has gone.</summary>
    protected abstract void Init();

    protected override void OnOpen()
    {
        Shared.OpeningSound.Play();
        if (DisableWorldRendering) Shared.World.Take(this);
        if (DisableScreenPanels) Shared.ScreenPanels.Take(this);
        if (DisableLocationMarkers) Shared.LocationMarkers.Take(this);
        Init();
    }

    protected override void OnReopened()
    {
        if (DisableWorldRendering) Shared.World.Take(this);
        Init();
    }

    /// <summary>What covers it decides itself whether the world is drawn.</summary>
    protected override void OnHidden() => Shared.World.GiveBack(this);

    protected override void OnClose()
    {
        Beginnings.End();
        if (ActiveAndEnabled) Shared.ClosingSound.Play();
        Shared.World.GiveBack(this);
        Shared.ScreenPanels.GiveBack(this);
        Shared.LocationMarkers.GiveBack(this);
    }

    protected override void InitCloseButtons()
    {
        foreach (var button in CloseButtons) button.SetOnClickListener(CloseSelf);
        _close?.SetOnClickListener(CloseSelf);
        if (Fader.Alive()) Fader.Button?.SetOnClickListener(OnFaderClicked);
    }

    /// <summary>From the next frame on.</summary>
    protected AnnonymousDisposable? ScheduleEachSecond(ScheduledUpdate update) => Schedule(update, double.Epsilon, 1);

    /// <summary>With all that was opened from it. By the server's clock: the machine may sleep over the end.</summary>
    protected void CloseWithEvent(int eventId)
    {
        _event = eventId;
        ScheduleEachSecond(CloseWhenEventIsOver);
    }

    void CloseWhenEventIsOver()
    {
        if (!Context.GameModel.IsPlayed(_event)) CloseSelf();
    }

    void OnFaderClicked()
    {
        if (CloseOnFaderClick && State != PopupState.Hidden) CloseSelf();
    }

    /// <summary>For a popup that does so only at times: until it has closed, neither the HUD nor markers hide the place.</summary>
    protected void ClearView()
    {
        Shared.ScreenPanels.Take(this);
        Shared.LocationMarkers.Take(this);
    }

    /// <summary>Those of all screens, whatever other popups want.</summary>
    protected static void SetScreenPanelsActive(bool value) => Shared.ScreenPanels.Set(value);
    protected static void SetLocationMarkersActive(bool value) => Shared.LocationMarkers.Set(value);
}
