namespace Hollowmere.Minigames;

/// <param name="Game">The run that has ended; null if the popup only opens crates that are left from earlier runs.</param>
[PopupData(PopupIds.TrainTrisReward)]
public sealed record TrainTrisRewardParameters(TrainTrisGameManager? Game, Action? OnClose = null);

/// <summary>
/// The end of a run: first how each wagon did, then the crates to be opened one by one, and at last what they have unlocked.
/// </summary>
public sealed class TrainTrisRewardPopup : MerrowPopup<TrainTrisRewardParameters>
{
    const double TurnPeriod = 0.9;

    /// <summary>How long the results of all wagons stand alone, in seconds.</summary>
    const double EvaluationTime = 0.9;

    /// <summary>How long a result without crates is shown, in seconds.</summary>
    const double ReadingTime = 4;

    [Wire] Text _headerText = null!, _combinedArticleRewardText = null!, _cargosCollectedText = null!;
    [Wire] Image _articleRewardImage = null!;
    [Wire] SceneObject _results = null!, _earned = null!, _crates = null!, _feast = null!;
    [Wire] UiRect _wagonResultsParent = null!, _cargosParent = null!, _featuresParent = null!, _trainParent = null!;
    [Wire] WagonResult _wagonResultsPrefab = null!;
    [Wire] WagonProgressReward _cargoPrefab = null!;
    [Wire] UiRect _unlockedBlockPrefab = null!, _unlockedWagonPrefab = null!;
    [Wire] SceneObject _longerTrain = null!;
    [Wire] Image _wagonPrefab = null!;
    [Wire] ButtonBehaviour _cargoResultButton = null!;

    readonly List<WagonProgressReward> _cargos = [];
    int _revealedWagons;

    /// <summary>The new blocks. They turn, to show their rotations.</summary>
    readonly List<(UITileGrid Grid, TrainTrisBlockData Shape)> _newBlocks = [];
    int _turn;

    static TrainTrisPresenter Presenter => Context.GetManager<TrainTrisPresenter>()!;

    protected override void Init()
    {
        (_results.Active, _longerTrain.Active, _revealedWagons) = (Parameters.Game != null, false, 0);
        Context.Pool.ReturnChildren(_unlockedBlockPrefab, _featuresParent);
        Context.Pool.ReturnChildren(_unlockedWagonPrefab, _featuresParent);
        Context.Pool.ReturnChildren(_cargoPrefab, _cargosParent);
        _cargos.Clear();
        if (Parameters.Game is { } game) InitTrainResult(game);
        else InitUnclaimedCargo();
        RegisterEvent<GiftEvents.OnGiftAdded>(PairGifts);
        PairGifts(default);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Parameters.OnClose?.Invoke();
    }

    void InitTrainResult(TrainTrisGameManager game)
    {
        var definition = game.TrainTris.Definition;
        var tiers = game.Wagons.SelectMany(wagon => definition.Reached(wagon.HighestScorePercent)).ToList();
        Context.Pool.ReturnChildren(_wagonResultsPrefab, _wagonResultsParent);
        _headerText.Value = "packing.sent".Translate();
        _crates.Active = _feast.Active = _cargoResultButton.Object.Active = false;
        for (int i = 0; i < game.Wagons.Count; i++)
            Context.Pool.Retrieve(_wagonResultsPrefab, _wagonResultsParent)!.PlayRevealingAnimation(game, i, AnimateTrainEvaluation);
        foreach (var tier in tiers) AddCargo(tier);
        Context.Assets.LoadArticleSprite(_articleRewardImage, definition.ScoreRewardArticleId);
        _earned.Active = Context.GetModel<IWarehouseModel>().Keeps(definition.ScoreRewardArticleId);
        _combinedArticleRewardText.Value =
            $"{game.Wagons.Sum(static wagon => wagon.HighestScorePercent) + tiers.Sum(static tier => tier.BonusScoreAmount)}";
        _cargosCollectedText.Value = $"{"ADV099".Translate()} {tiers.Sum(static tier => tier.CargoProgress)}";
    }

    void InitUnclaimedCargo()
    {
        foreach (var gift in Presenter.WaitingCrates())
        {
            int tierId = TrainTrisPresenter.About(gift).TraintrisWagonRewardDefinition;
            if (Context.Definitions.Find<TrainTrisWagonRewardDefinition>(tierId) is { } tier) AddCargo(tier);
        }
        ShowCrates();
    }

    /// <summary>Goes on to the crates once the last wagon has shown its result.</summary>
    void AnimateTrainEvaluation()
    {
        if (++_revealedWagons == Parameters.Game!.Wagons.Count) ScheduleOnce(TurnToCrates, EvaluationTime);
    }

    void TurnToCrates()
    {
        FadeOutShown();
        ShowCrates();
        if (_cargos.Count == 0) CloseAfterReading(ReadingTime);
    }

    void ShowCrates()
    {
        _cargoResultButton.Object.Active = true;
        _crates.Active = _feast.Active = _cargos.Count > 0;
        _headerText.Value = (_crates.Active ? "ADV122" : "ADV151").Translate();
    }

    void AddCargo(TrainTrisWagonRewardDefinition tier)
    {
        _cargos.Add(Context.Pool.Retrieve(_cargoPrefab, _cargosParent)!);
        _cargos[^1].Init(tier, OpenCargoReward);
    }

    /// <summary>Assigns the gifts to the crates. The gifts of the last wagon may arrive after the popup has opened.</summary>
    void PairGifts(GiftEvents.OnGiftAdded e)
    {
        foreach (var gift in Presenter.WaitingCrates().Where(gift => !_cargos.Exists(cargo => cargo.Gift?.Id == gift.Id)))
            _cargos.Find(cargo =>
                cargo.Gift == null && cargo.Tier.Id == TrainTrisPresenter.About(gift).TraintrisWagonRewardDefinition)?.Gift = gift;
        RefreshButton();
    }

    void OpenCargoReward(WagonProgressReward cargo)
    {
        cargo.OpenReward();
        RefreshButton();
    }

    /// <summary>
    /// Updates the button. The player doesn't have to wait for crates whose gifts are late: they can be opened later on the event's page.
    /// </summary>
    void RefreshButton()
    {
        var closed = _cargos.Find(static cargo => cargo is { IsOpened: false, Gift: not null });
        foreach (var cargo in _cargos) cargo.MarkNext(cargo == closed);
        _cargoResultButton.Init(closed != null ? () => OpenCargoReward(closed) : CollectRewards);
        _cargoResultButton.SetContent((closed != null ? "GUI161" : _cargos.Count > 0 ? "GUI124" : "GUI177").Translate());
    }

    void CollectRewards()
    {
        var opened = _cargos.FindAll(static cargo => cargo.IsOpened);
        foreach (var cargo in opened) cargo.AnimateCollect();
        if (Parameters.Game is not { } game || FindUnlocks(game) is not { } unlocks) CloseSelf();
        else if (opened.Count == 0) ShowUnlocks(unlocks);
        else ClearWay(() => ShowUnlocks(unlocks));
    }

    /// <summary>Fades the button out while the contents of the crates fly across it.</summary>
    void ClearWay(Action onLanded)
    {
        var button = _cargoResultButton.GetOrAddComponent<CanvasGroup>();
        button.BlocksPointer = false;
        Tween.Value(1, 0, Context.ItemAnimator.DefaultDuration, alpha => button.Alpha = alpha).Ease(Ease.CubicOut).On(this).Done(() =>
        {
            onLanded();
            (button.Alpha, button.BlocksPointer) = (1, true);
        });
    }

    /// <summary>
    /// Returns what the run has unlocked; null if that is nothing, or if the event is over and no other train can follow. The length
    /// is null unless the train has grown.
    /// </summary>
    static (List<TrainTrisBlockDefinition> Blocks, List<TrainTrisWagonDefinition> Wagons, int? Length)? FindUnlocks(
        TrainTrisGameManager game)
    {
        if (!Context.GameModel.IsPlayable(game.EventId)) return null;
        bool IsNew(int from) => from > game.GameStartCargoProgress && from <= game.TrainTris.CargoProgress;
        var blocks = Context.Definitions.Get<TrainTrisBlockDefinition>()!.FindAll(row => IsNew(row.CargoProgressFrom));
        var wagons = Context.Definitions.Get<TrainTrisWagonDefinition>()!.FindAll(row => IsNew(row.CargoProgressFrom));
        var definition = game.TrainTris.Definition;
        int length = definition.WagonsCount(game.TrainTris.CargoProgress);
        bool isLonger = length > definition.WagonsCount(game.GameStartCargoProgress);
        return blocks.Count + wagons.Count > 0 || isLonger ? (blocks, wagons, isLonger ? length : null) : null;
    }

    void ShowUnlocks((List<TrainTrisBlockDefinition> Blocks, List<TrainTrisWagonDefinition> Wagons, int? Length) unlocks)
    {
        var (blocks, wagons, length) = unlocks;
        UnregisterEvent<GiftEvents.OnGiftAdded>(PairGifts);
        FadeOutShown();
        _results.Active = _crates.Active = false;
        _newBlocks.Clear();
        foreach (var (_, shape) in TrainTrisBlockManager.LoadBlocks(blocks)) _newBlocks.Add((AddUnlock(_unlockedBlockPrefab), shape));
        Schedule(TurnBlocks, 0, TurnPeriod);
        if (length is { } longer) ShowTrain(longer);
        foreach (var wagon in wagons.Select(TrainTrisWagonData.Of).OfType<TrainTrisWagonData>())
            AddUnlock(_unlockedWagonPrefab).Init(wagon);
        List<string> kinds = [];
        if (length != null && wagons.Count == 0) kinds.Add("packing.longer");
        if (blocks.Count > 0) kinds.Add("ADV124");
        if (wagons.Count > 0) kinds.Add("ADV123");
        _headerText.Value = string.Join(" + ", kinds.Select(static kind => kind.Translate()));
        _cargoResultButton.Init(CloseSelf).SetContent("levelup.continue".Translate());
    }

    void ShowTrain(int length)
    {
        _longerTrain.Active = true;
        Context.Pool.ReturnChildren(_wagonPrefab, _trainParent);
        for (int i = 0; i < length; i++) Context.Pool.Retrieve(_wagonPrefab, _trainParent);
    }

    void TurnBlocks()
    {
        foreach (var (grid, shape) in _newBlocks) grid.Init(shape.Rotations[_turn % shape.Rotations.Count]);
        _turn++;
    }

    UITileGrid AddUnlock(UiRect prefab) => Context.Pool.Retrieve(prefab, _featuresParent)!.GetInChildren<UITileGrid>()!;
}

/// <summary>Shows how full one wagon was, and its score.</summary>
public sealed class WagonResult : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>The time between the appearance of two wagons, in seconds.</summary>
    const float RevealPeriod = 0.5f;

    [Wire] WagonProgress _wagon = null!;
    [Wire] Slider _progressSlider = null!;
    [Wire] Text _progressText = null!, _regularRewardArticleText = null!, _bonusRewardArticleText = null!;
    [Wire] Image _regularRewardArticleImage = null!;

    /// <summary>The earned articles. They are hidden once the event has expired.</summary>
    [Wire] SceneObject _earned = null!;
    [Wire, Plays("Reveal")] MotionGraph _rivu = null!;

    /// <summary>Appears when it is this wagon's turn, and counts up to its result. On the way, the wagon wins its crates.</summary>
    public void PlayRevealingAnimation(TrainTrisGameManager game, int wagonIndex, Action onCompleted)
    {
        int score = game.GetHighestScorePercent(wagonIndex);
        int bonus = game.TrainTris.Definition.Reached(score).Sum(static tier => tier.BonusScoreAmount);
        _wagon.Init(game, wagonIndex, score: 0);
        _earned.Active = Context.GetModel<IWarehouseModel>().Keeps(game.TrainTris.Definition.ScoreRewardArticleId);
        Context.Assets.LoadArticleSprite(_regularRewardArticleImage, game.TrainTris.Definition.ScoreRewardArticleId);
        Count(0);     // otherwise an earlier result would be seen for a moment
        _rivu.SetVariable("place", wagonIndex);
        _rivu.StopAndSendEvent("Reveal");
        Tween.Value(0, 1, TrainTrisConstants.WagonResultAnimationDuration, Count).Ease(Ease.QuadOut)
            .Delay(RevealPeriod * wagonIndex).Done(onCompleted).On(this);

        void Count(float share)
        {
            (_progressSlider.Value, _progressText.Value) = (share * score / 100, $"{share * score / 100:P0}");
            (_regularRewardArticleText.Value, _bonusRewardArticleText.Value) =
                ($"{share * score:F0}", bonus > 0 ? $"+{share * bonus:F0}" : "");
            _wagon.RefreshRewards((int)(share * score));
        }
    }
}
