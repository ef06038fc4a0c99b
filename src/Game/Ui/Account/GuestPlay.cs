namespace Hollowmere.Ui;

[PopupData(PopupIds.GuestPlay)]
public sealed record GuestPlayParameters(string BubbleLocaKey);

/// <summary>Asks guests to create an account. If they may not play on without one, the popup can't be closed.</summary>
public sealed class GuestPlayPopup : MerrowPopup<GuestPlayParameters>
{
    const int Speaker = 1;

    /// <summary>How long clicks are ignored at first, in seconds: the click that has opened the popup may be a double click.</summary>
    const double EnableClickDelay = 0.3;

    [Wire] DialogueBubble _bubble = null!;
    [Wire] Button _createButton = null!;

    bool _isClickEnabled;

    protected override void Init()
    {
        if (!Context.GetModel<IPlayerModel>().IsGuest() || Context.GetModel<IGameModel>().HasOrvelIdRegistered)
        {
            ScheduleOnNextTick(CloseAlone);                              // a popup can't be closed while it is being opened
            return;
        }
        RegisterEvent<OrvelIdEvents.OnOrvelIdRegistered>(_ => CloseAlone());
        bool isBlocked = Context.GetManager<GuestPlayPresenter>()!.IsBlocked();
        IgnoreBackButton = isBlocked;
        _bubble.Init(
            Context.Definitions.Get<ContractorDefinition>(Speaker).NameLocaKey.Translate(), Parameters.BubbleLocaKey.Translate());
        foreach (var button in CloseButtons) button.SetActive(!isBlocked);
        _isClickEnabled = false;
        ScheduleOnce(EnableClick, EnableClickDelay);
        _createButton.SetOnClickListener(() => OnClicked(isBlocked));
    }

    void EnableClick() => _isClickEnabled = true;

    void OnClicked(bool isBlocked)
    {
        if (!_isClickEnabled) return;
        if (!isBlocked) CloseSelf();
        Context.Popups.Open(new OrvelIdParameters());
    }
}

/// <summary>
/// Asks guests to create an account: when the game starts, at new levels, and when they have come as far as guests can play.
/// </summary>
public sealed class GuestPlayPresenter : ManagerBase
{
    bool IsGuest => Context.GetModel<IPlayerModel>().IsGuest();

    public bool IsBlocked() => IsGuest && Context.GetModel<ITutorialModel>()
        .IsTutorialSequenceCompleted(Context.Definitions.GetSetting("guest_play", GameSettingKey.HardLockTrigger).Value ?? "");

    public override void Init()
    {
        if (!IsGuest) return;
        if (Context.HasFeature(Feature.WebGuestPlay)) Ask(IsBlocked() ? "GUI1721" : "GUI1719");
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(e =>
        {
            if (!IsBlocked() && Context.HasFeature(Feature.WebGuestPlay, out int levelFrom) && e.Level > levelFrom) Ask("GUI1723");
        });
        UpdateOn<TutorialModel.OnTutorialSequenceFinished>(() => Ask("GUI1721"), _ => IsBlocked());
    }

    void Ask(string key) => Context.EnqueueAction(() => Context.Popups.Open(new GuestPlayParameters(key)));
}
