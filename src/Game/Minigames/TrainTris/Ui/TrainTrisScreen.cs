namespace Hollowmere.Minigames;

/// <summary>One run of wagon packing, from the train's arrival to its crates.</summary>
public sealed class TrainTrisScreen : MinigameScreen
{
    /// <summary>The width of the tray with only the next blocks, and with everything that it can hold.</summary>
    const float BlocksAlone = 471, WholeTray = 1872;

    const float AdvanceToNextWagonDelay = 2.5f, ConfirmTime = 3, GrowTime = 0.2f;

    [Wire] TrainProgressPanel _trainProgressPanel = null!;
    [Wire] ObjectivesPanel _objectivesPanel = null!;
    [Wire] ConsumablesView _consumablesPanel = null!;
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
    float _trayWidth = WholeTray;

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
        yard.Arrive(GameManager, () => IsPlayable = true);
    }

    /// <summary>Asks before a run is left, because its ticket is lost then. The first run has not taken one.</summary>
    protected override void OnCloseClicked()
    {
        if (GameManager.IsTutorial) Close();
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
        _consumablesPanel.Init(game.EventId, game.TrainTris.Definition.AllowedConsumableIds, game.ToggleConsumable, game.IsFree, game.Used);
        foreach (var button in _blockButtons) button.Init(game, _yard, _tray.Object.Rect!, _ghost);
        _progressButton.Init(OnProgressButtonClicked);
        OnChanged(default);
    }

    void OnChanged(TrainTrisEvents.OnChanged e)
    {
        _trainProgressPanel.RefreshVisuals();
        _objectivesPanel.RefreshVisuals();
        _consumablesPanel.Highlight(GameManager.ActiveConsumable?.Id ?? 0);
        foreach (var button in _blockButtons) button.RefreshVisuals();
        ResetNavigation();
        HandleActiveTutorial(GameManager.ActiveWagon);
    }

    /// <summary>Shows the hints, and the tray for the first step of the first run, which has only the next blocks.</summary>
    void HandleActiveTutorial(WagonGrid wagon)
    {
        bool isFirstStep = GameManager.IsTutorial && wagon.HighestScorePercent == 0;
        ResizeTray(isFirstStep ? BlocksAlone : WholeTray);
        ShowHint(GameManager.ActiveConsumable?.DescriptionLocaKey ?? (!GameManager.IsTutorial ? null
            : $"tutorial.trigger_train_tris.{(isFirstStep ? 1 : wagon.RemainingSpace > 0 ? 2 : 3)}"));
    }

    /// <summary>
    /// Changes the width of the tray. When it grows, its other parts appear as soon as there is room for them. It is made small only
    /// at the start, before it can be seen.
    /// </summary>
    void ResizeTray(float width)
    {
        if (_trayWidth == width) return;
        _trayWidth = width;
        var tray = _tray.Object.Rect!;
        SceneObject[] others = [_storage, _consumablesPanel.Object, _progressButton.Object];
        if (width == BlocksAlone)
        {
            tray.SetSize(Axis.Horizontal, width);
            foreach (var part in others) part.Active = false;
            return;
        }
        Tween.Value(tray.Size.X, width, GrowTime, value => tray.SetSize(Axis.Horizontal, value)).Ease(Ease.QuadOut).On(this).Done(() =>
        {
            foreach (var part in others) ScreenPartFader.Show(part, true);
        });
    }

    /// <summary>Shows what the active helper does or, in the first run, what to do next.</summary>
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
        Context.Sounds.PlayAudioClip("wagon_full");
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
