namespace Hollowmere.Minigames;

/// <summary>One run of wagon packing, from the train's arrival to its crates.</summary>
public sealed class TrainTrisScreen : MinigameScreen
{
    /// <summary>The width of the tray with only the next blocks, with all but the button, and with everything that it can hold.</summary>
    const float BlocksAlone = 471, WithTools = 1536, WholeTray = 1872;

    const float AdvanceToNextWagonDelay = 2.5f, ConfirmTime = 3, GrowTime = 0.2f;

    [Wire] TrainProgressPanel _trainProgressPanel = null!;
    [Wire] ObjectivesPanel _objectivesPanel = null!;
    [Wire] ConsumablesPanel _consumablesPanel = null!;
    [Wire] List<BlockButton> _blockButtons = [];
    [Wire] CanvasGroup _tray = null!;
    [Wire] UITileGrid _ghost = null!;
    [Wire] ButtonBehaviour _progressButton = null!;
    [Wire] SceneObject _storage = null!;
    [Wire] CanvasGroup _hint = null!;
    [Wire] CrossFader _hintBefore = null!;
    [Wire] Text _hintText = null!;

    TrainTrisYard _yard = null!;
    Action? _onClose;
    bool _confirmAvailable;

    /// <summary>The run that is shown, or that was shown last.</summary>
    public TrainTrisGameManager GameManager { get; private set; } = null!;

    /// <summary>Whether blocks can be moved, which is not possible while the train moves or is about to.</summary>
    public bool IsPlayable { get => _tray.BlocksPointer; private set => _tray.BlocksPointer = value; }

    public override void Show(ScreenInitParameters? parameters)
    {
        base.Show(parameters);
        if (parameters is not TrainTrisParameters run || Context.GetModel<ITrainTrisModel>().Get(run.TrainTrisId) is not { } data
            || Context.Screens.GetSpecificScreen<TrainTrisWorldScreen>()?.Prepare() is not { } yard)
        {
            OnLoadFailed();
            return;
        }
        (_yard, _onClose, GameManager, IsPlayable) = (yard, run.OnClose, new(run.EventId, data, Context), false);
        InitPanels(GameManager);
        RegisterEvent<TrainTrisEvents.OnChanged>(OnChanged);
        RegisterEvent<TrainTrisEvents.OnBlockPlaced>(OnBlockPlaced);
        RegisterEvent<UnlockedContentEvents.OnUnlockClaimed>(OnUnlockClaimed);
        yard.Arrive(GameManager, () =>
        {
            IsPlayable = true;
            TriggerEventAsync(new TrainTrisEvents.OnInitialAnimationFinished());
        });
    }

    /// <summary>Shows parts of the tray that the first run begins without. The tray grows for them.</summary>
    public void Enable(bool savedSlots, bool consumables, bool finishButton)
    {
        if (HasLeft) return;
        var tray = _tray.Object.Rect!;
        float width = MathF.Max(tray.Size.X, finishButton ? WholeTray : WithTools);
        Tween.Value(tray.Size.X, width, GrowTime, value => tray.SetSize(Axis.Horizontal, value)).Ease(Ease.QuadOut).On(this).Done(() =>
        {
            if (savedSlots) ScreenPartFader.Show(_storage, true);
            if (consumables) ScreenPartFader.Show(_consumablesPanel.Object, true);
            if (finishButton) ScreenPartFader.Show(_progressButton.Object, true);
        });
    }

    /// <summary>Asks before a run is left, because its ticket is lost then. The first run has not taken one.</summary>
    protected override void OnCloseClicked()
    {
        if (GameManager.IsTutorial)
        {
            Close();
            Context.Tutorial.ActiveSequence?.Cancel();
        }
        else Context.Popups.Open(
            new CloseConfirmationParameters("ADV148".Translate(), "ADV149".Translate(), "ADV150".Translate(), Close)
            {
                Picture = "film/pack-train",
            });
    }

    void OnUnlockClaimed(UnlockedContentEvents.OnUnlockClaimed e) => OnChanged(default);

    void InitPanels(TrainTrisGameManager game)
    {
        _trainProgressPanel.Init(game);
        _objectivesPanel.Init(game);
        _consumablesPanel.Init(game);
        foreach (var button in _blockButtons) button.Init(game, _yard, _tray.Object.Rect!, _ghost);
        _progressButton.Init(OnProgressButtonClicked);
        HandleActiveTutorial();
        OnChanged(default);
    }

    void OnChanged(TrainTrisEvents.OnChanged e)
    {
        _trainProgressPanel.RefreshVisuals();
        _objectivesPanel.RefreshVisuals();
        _consumablesPanel.RefreshVisuals();
        foreach (var button in _blockButtons) button.RefreshVisuals();
        ResetNavigation();
        ShowHint(GameManager.ActiveConsumable?.DescriptionLocaKey);
    }

    /// <summary>Shows only the next blocks in the first run, whose lesson adds the rest.</summary>
    void HandleActiveTutorial()
    {
        bool isWhole = !GameManager.IsTutorial;
        _tray.Object.Rect!.SetSize(Axis.Horizontal, isWhole ? WholeTray : BlocksAlone);
        foreach (var part in (SceneObject[])[_storage, _consumablesPanel.Object, _progressButton.Object]) part.Active = isWhole;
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
        if (GameManager.IsTutorial) return;
        IsPlayable = CanLeave = false;
        GameManager.Deliver();                                           // the reward is kept even if the player ends the game now
        ScheduleOnce(GoOn, AdvanceToNextWagonDelay);
    }

    void ResetNavigation() => ShowProgressButton(asks: false);

    void ShowProgressButton(bool asks)
    {
        _confirmAvailable = asks;
        _progressButton.SetStyle(asks ? ButtonStyle.ImportantLarge : ButtonStyle.Primary);
        _progressButton.SetContent((asks ? "packing.sure" : GameManager.IsLastWagon ? "ADV121" : "ADV120").Translate());
        if (asks) ScheduleOnce(ResetNavigation, ConfirmTime);
    }

    /// <summary>Delivers the wagon. If it has room left, the button has to be clicked twice.</summary>
    void OnProgressButtonClicked()
    {
        var wagon = GameManager.ActiveWagon;
        if (GameManager.IsTutorial && wagon.RemainingSpace > 0) Context.Notifications.ShowTranslated("ADV143");
        else if (wagon.Cargo.Count == 0) Context.Notifications.ShowTranslated("ADV144");
        else if (_confirmAvailable || wagon.RemainingSpace == 0)
        {
            GameManager.Deliver();
            GoOn();
        }
        else ShowProgressButton(asks: true);
    }

    void GoOn()
    {
        (IsPlayable, CanLeave) = (false, !GameManager.IsLastWagon);
        ShowHint(null);
        if (GameManager.IsLastWagon)
        {
            ResetNavigation();
            _yard.Depart(() => Context.Popups.Open(new TrainTrisRewardParameters(GameManager, Close)));
            return;
        }
        _tray.FadeOver();
        GameManager.AdvanceToNextWagon();
        _yard.Traverse(() => IsPlayable = true);
    }

    void Close() => Leave(_onClose);
}
