namespace Hollowmere.Minigames;

/// <summary>One run of wagon packing, from the train's arrival to its crates.</summary>
public sealed class TrainTrisScreen : MinigameScreen
{
    /// <summary>The width of the tray with only the next blocks, with all but the button, and with everything that it can hold.</summary>
    const float BlocksAlone = 471, WithTools = 1536, WholeTray = 1872;

    const float GrowTime = 0.2f;

    [Wire] TrainProgressPanel _trainProgressPanel = null!;
    [Wire] ObjectivesPanel _objectivesPanel = null!;
    [Wire] ConsumablesPanel _consumablesPanel = null!;
    [Wire] BlocksPanel _blocksPanel = null!;
    [Wire] CanvasGroup _tray = null!;
    [Wire] ButtonBehaviour _progressButton = null!, _confirmButton = null!;
    [Wire, Plays("Click Reset")] MotionGraph _buttonRivu = null!;
    [Wire] CanvasGroup _hint = null!;
    [Wire] CrossFader _hintBefore = null!;
    [Wire] Text _hintText = null!;

    TrainTrisYard _yard = null!;
    Action? _onClose;
    Tween? _growing;
    bool _confirmAvailable;

    /// <summary>The run that is shown, or that was shown last.</summary>
    public TrainTrisGameManager GameManager { get; private set; } = null!;

    /// <summary>Whether blocks can be moved, which is not possible while the train moves or is about to.</summary>
    public bool IsPlayable { get => _tray.BlocksPointer; private set => _tray.BlocksPointer = value; }

    /// <summary>The width that the tray needs for the parts that are shown.</summary>
    float TrayWidth => ScreenPartFader.IsShown(_progressButton.Object) ? WholeTray
        : ScreenPartFader.IsShown(_consumablesPanel.Object) || ScreenPartFader.IsShown(_blocksPanel.Storage) ? WithTools : BlocksAlone;

    public override void Show(ScreenInitParameters? parameters)
    {
        base.Show(parameters);
        if (parameters is not TrainTrisParameters run || Context.GetModel<ITrainTrisModel>().Get(run.TrainTrisId) is not { } data
            || Context.Screens.GetSpecificScreen<TrainTrisWorldScreen>()?.Prepare() is not { } yard
            || new TrainTrisGameManager(run.EventId, data, Context) is not { Wagons.Count: > 0 } game)
        {
            OnLoadFailed();
            return;
        }
        (_yard, _onClose, GameManager, IsPlayable) = (yard, run.OnClose, game, false);
        InitPanels(game);
        RegisterEvent<TrainTrisEvents.OnBlockPlaced>(OnBlockPlaced);
        RegisterEvent<TrainTrisEvents.OnConsumableActivated>(OnConsumableActivated);
        RegisterEvent<TrainTrisEvents.OnConsumableDeactivated>(OnConsumableDeactivated);
        yard.PlayInitialAnimation(game, () =>
        {
            IsPlayable = true;
            TriggerEventAsync(new TrainTrisEvents.OnInitialAnimationFinished());
        });
    }

    public void SetSavedSlotsActive(bool active) => SetActive(_blocksPanel.Storage, active);
    public void SetConsumablesActive(bool active) => SetActive(_consumablesPanel.Object, active);
    public void SetFinishButtonActive(bool active) => SetActive(_progressButton.Object, active);

    /// <summary>Hides the button that confirms a wagon with room left, because the player goes on packing.</summary>
    public void ResetNavigation() => SetConfirmAvailable(false);

    /// <summary>Asks before a run is left, because its ticket is lost then. The first run has not taken one.</summary>
    protected override void OnCloseClicked()
    {
        if (GameManager.IsTutorialActive)
        {
            Close();
            Context.Tutorial.ActiveInstance?.Cancel();
        }
        else Context.Popups.Open(
            new CloseConfirmationParameters("ADV148".Translate(), "ADV149".Translate(), "ADV150".Translate(), Close)
            {
                Picture = "film/pack-train",
            });
    }

    /// <summary>Shows or hides a part of the tray, which grows or shrinks with it.</summary>
    void SetActive(SceneObject part, bool active)
    {
        if (HasLeft) return;
        ScreenPartFader.Show(part, active);
        var tray = _tray.Object.Rect!;
        _growing?.Kill();
        _growing = Tween.Value(tray.Size.X, TrayWidth, GrowTime, width => tray.SetSize(Axis.Horizontal, width)).Ease(Ease.QuadOut).On(this);
    }

    void InitPanels(TrainTrisGameManager game)
    {
        _trainProgressPanel.Init(game);
        _objectivesPanel.Init(game);
        _consumablesPanel.Init(game);
        _blocksPanel.Init(game, _yard);
        _progressButton.Init(OnProgressButtonClicked);
        _confirmButton.Init(OnConfirmButtonClicked);
        InitButtons();
        HandleActiveTutorial();
        ResetNavigation();
        ShowHint(null);
    }

    void OnConsumableActivated(TrainTrisEvents.OnConsumableActivated e)
    {
        ResetNavigation();
        ShowHint(Context.Definitions.Get<ConsumableDefinition>(e.ConsumableId).DescriptionLocaKey);
    }

    void OnConsumableDeactivated(TrainTrisEvents.OnConsumableDeactivated e)
    {
        if (GameManager.ActiveConsumableId == 0) ShowHint(null);  // otherwise another helper was activated in its place, whose hint follows
    }

    /// <summary>Shows only the next blocks in the first run, whose lesson adds the rest.</summary>
    void HandleActiveTutorial()
    {
        foreach (var part in (SceneObject[])[_blocksPanel.Storage, _consumablesPanel.Object, _progressButton.Object])
            part.Active = !GameManager.IsTutorialActive;
        _tray.Object.Rect!.SetSize(Axis.Horizontal, TrayWidth);
    }

    /// <summary>Shows what the active helper does.</summary>
    void ShowHint(string? key)
    {
        string hint = key?.Translate() ?? _hintText.Value;
        if (hint != _hintText.Value && ScreenPartFader.IsShown(_hint.Object)) _hintBefore.Replace(_hint);
        _hintText.Value = hint;
        ScreenPartFader.Show(_hint.Object, key != null);
    }

    void OnBlockPlaced(TrainTrisEvents.OnBlockPlaced e)
    {
        if (GameManager.ActiveWagon.RemainingSpace > 0) return;
        _yard.Cheer();
        if (GameManager.IsTutorialActive) return;
        IsPlayable = CanLeave = false;
        Deliver();                                                       // the reward is kept even if the player ends the game now
        ScheduleOnce(AdvanceToNextWagon, TrainTrisConstants.AdvanceToNextWagonDelay);
    }

    void InitButtons() => _progressButton.SetContent((GameManager.IsLastWagon ? "ADV121" : "ADV120").Translate());

    /// <summary>Shows or hides the button that delivers a wagon with room left.</summary>
    void SetConfirmAvailable(bool available)
    {
        if (available == _confirmAvailable) return;
        _confirmAvailable = available;
        if (available) _buttonRivu.SetActive(true);
        _buttonRivu.StopAndSendEvent(available ? "Click" : "Reset");
    }

    /// <summary>
    /// Delivers the wagon if it is full. If there is room left, shows or hides the button by which the player confirms the delivery.
    /// </summary>
    void OnProgressButtonClicked()
    {
        var wagon = GameManager.ActiveWagon;
        if (GameManager.IsTutorialActive && wagon.RemainingSpace > 0) Context.Notifications.ShowTranslated("ADV143");
        else if (wagon.Cargo.Count == 0) Context.Notifications.ShowTranslated("ADV144");
        else if (wagon.RemainingSpace > 0)
        {
            SetConfirmAvailable(!_confirmAvailable);
            if (_confirmAvailable) Context.Notifications.ShowTranslated("packing.room_left");
        }
        else
        {
            Deliver();
            AdvanceToNextWagon();
        }
    }

    void OnConfirmButtonClicked()
    {
        if (!_confirmAvailable) return;
        ResetNavigation();
        Deliver();
        AdvanceToNextWagon();
    }

    void Deliver()
    {
        if (GameManager.IsLastWagon) GameManager.FinishTrain();
        else GameManager.NextWagon();
    }

    void AdvanceToNextWagon()
    {
        (IsPlayable, CanLeave) = (false, !GameManager.IsLastWagon);
        if (GameManager.IsLastWagon)
        {
            _yard.PlayDispatchAnimation(() => Context.Popups.Open(new TrainTrisRewardParameters(GameManager, Close)));
            return;
        }
        _tray.FadeOver();
        GameManager.AdvanceToNextWagon();
        InitButtons();
        _yard.PlayTraverseAnimation(() => IsPlayable = true);
    }

    void Close() => Leave(_onClose);
}
