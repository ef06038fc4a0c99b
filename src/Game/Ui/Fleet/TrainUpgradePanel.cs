namespace Hollowmere.Ui;

/// <summary>The power of a train and what more of it costs, one level at a time or several together.</summary>
public sealed class TrainUpgradePanel : RefreshingView
{
    [Wire] StylizedText _capacityText = null!;
    [Wire] Text _maxCapacityText = null!;
    [Wire] Text _levelText = null!;
    [Wire] Text _incrementText = null!;
    [Wire] ProgressBarFillAmountComponent _levelSlider = null!;

    /// <summary>Lies behind <see cref="_levelSlider"/>, and shows the power after the chosen levels.</summary>
    [Wire] ProgressBarFillAmountComponent _nextLevelSlider = null!;

    /// <summary>
    /// Shows one of three things: the price of an upgrade, where to get the train, or that the train has reached its maximum.
    /// </summary>
    [Wire] BasicUIStateManager _panels = new();

    /// <summary>The height of the panel without an upgrade.</summary>
    [Wire] float _smallHeight;
    [Wire] Text _unownedText = null!;
    [Wire] ButtonBehaviour _sourceButton = null!;
    [Wire] RequiredArticlesBehaviour _price = null!;
    [Wire] ButtonBehaviour _upgradeButton = null!;
    [Wire] ButtonBehaviour _decreaseLevelButton = null!;
    [Wire] ButtonBehaviour _increaseLevelButton = null!;

    /// <summary>Placed over the train: what the player pays flies there.</summary>
    [Wire] ItemAnimationTarget _spentPartsTarget = null!;
    [Wire, Plays("Upgraded")] MotionGraph? _upgradeRivu;

    TrainData? _train;
    float _height;
    int _levels = 1;

    /// <summary>Whether what the player has paid is still flying to the train.</summary>
    bool _isPaying;

    ITrainModel Trains => Context.GetModel<ITrainModel>();

    /// <param name="definition">The kind of train.</param>
    /// <param name="train">The player's train; null for a kind that they don't have.</param>
    /// <param name="capacityOverride">The power that an offer promises for the train; otherwise null.</param>
    public void Init(TrainDefinition definition, TrainData? train, int? capacityOverride)
    {
        if (train != _train) _levels = 1;                                // otherwise, the player may come back with the missing parts
        (_train, _isPaying) = (train, false);
        var source = TrainSource.Of(definition, Context);
        _unownedText.Value = source.Text;
        _sourceButton.SetActive(source.Go != null);
        if (source.Go != null) _sourceButton.Init(source.Go).SetContent(source.Way.Translate());
        _upgradeButton.Init(Upgrade, () => ExplainMissing(_levels));
        _decreaseLevelButton.Init(() => OnUpgradeLevelClicked(-1));
        _increaseLevelButton.Init(() => OnUpgradeLevelClicked(1), () => ExplainMissing(_levels + 1));
        Show(definition, capacityOverride);
    }

    /// <summary>
    /// Ends the flight of the paid articles, and forgets the chosen levels. To be called when the train leaves the screen.
    /// </summary>
    public void Leave()
    {
        (_train, _isPaying) = (null, false);
        Context.ItemAnimator.EndFlights(_spentPartsTarget);
    }

    protected override void WhenCreated()
    {
        _height = Object.Rect!.SizeDelta.Y;
        RefreshOn<WarehouseEvents.OnArticleChanged>();
        RefreshOn<BoostEvents.OnBoostCategoryChanged>();
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<TrainEvents.OnTrainUpgraded>(OnTrainUpgraded);
        RegisterEvent<ItemAnimationEvents.OnFinished>(OnLanded);
    }

    /// <summary>Ends the payment: what is still flying lands unseen.</summary>
    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        _isPaying = false;
    }

    protected override void Refresh()
    {
        if (_train == null) return;
        if (!_isPaying) Show(_train.Definition, capacityOverride: null);
        else if (_train.Level < _train.Definition.MaxLevel) ShowPrice(_train);
    }

    void Show(TrainDefinition definition, int? capacityOverride)
    {
        bool canGrow = _train?.Level < definition.MaxLevel;
        _panels.Initialize(canGrow ? "Upgrade" : _train != null ? "Grown" : "NotOwned");
        var rect = Object.Rect!;
        rect.SizeDelta = rect.SizeDelta with { Y = canGrow ? _height : _smallHeight };
        ShowPower(definition, capacityOverride);
        if (canGrow) ShowPrice(_train!);
    }

    void ShowPower(TrainDefinition definition, int? capacityOverride)
    {
        (int power, int maxPower) = _train.GetPower(definition, Context.Definitions);
        _capacityText.Set($"{(_train == null ? capacityOverride ?? power : Trains.StatCalculator.GetBoostedPower(_train))}");
        _capacityText.Boostify(() => _train?.Definition.IsBoosted(Context) == true);
        _maxCapacityText.Value = $"/ {maxPower}";
        _levelText.Value = "GUI011".Translate($"{_train?.Level ?? 1}/{definition.MaxLevel}");
        _levelSlider.SetProgress(power, maxPower);
        _nextLevelSlider.SetProgress(power, maxPower);
    }

    void ShowPrice(TrainData train)
    {
        using var loan = ListPool<Article>.Get(out var price);
        Trains.StatCalculator.TryGetUpgradePrice(train, price, _levels);
        _price.Init(price);
        int newLevel = train.Level + _levels;
        int newPower = Context.Definitions.Get<TrainLevelDefinition>(newLevel).GetPowerByRarity(train.Definition.RarityId);
        _incrementText.Value = $"+{newPower - Trains.StatCalculator.GetPower(train)}";
        _nextLevelSlider.SetProgress(newPower, train.Definition.MaxPower());
        bool isUpgradeable = Trains.IsUpgradeable(train, _levels);
        _upgradeButton.SetContent((_levels > 1 ? "upgrade.levels" : "GUI015").Translate(_levels));
        _upgradeButton.SetEnabled(isUpgradeable);
        _decreaseLevelButton.SetEnabled(_levels > 1);
        _increaseLevelButton.SetEnabled(isUpgradeable && newLevel < train.Definition.MaxLevel);
    }

    void OnUpgradeLevelClicked(int delta)
    {
        _levels += delta;
        ShowPrice(_train!);
    }

    void Upgrade()
    {
        if (_train == null || !Trains.IsUpgradeable(_train, _levels)) return;
        AnimatePrice(_train);
        for (int i = 0; i < _levels; i++) Context.ProcessCommand(new UpgradeTrainInput(_train.InstanceId));
    }

    void AnimatePrice(TrainData train)
    {
        using var loan = ListPool<Article>.Get(out var price);
        Trains.StatCalculator.TryGetUpgradePrice(train, price, _levels);
        _spentPartsTarget.Transform.Position = Context.Turntable.Screen.Turntable.TrainOnScreen;
        _isPaying = price.Exists(static article => article.Amount > 0);
        foreach (var article in price) Context.ItemAnimator.AnimateSpend(article, _spentPartsTarget);
    }

    void ExplainMissing(int levels)
    {
        using var loan = ListPool<Article>.Get(out var price);
        Trains.StatCalculator.TryGetUpgradePrice(_train!, price, levels);
        Context.PaymentConfirmationManager.ExplainMissing(price);
    }

    /// <summary>
    /// Shows the new level. While the payment is still flying, the panel is only refreshed, so that the player can already buy the next
    /// level. The event is raised once for each level, but only after all of them have been reached.
    /// </summary>
    void OnTrainUpgraded(TrainEvents.OnTrainUpgraded e)
    {
        if (e.TrainId != _train?.InstanceId) return;
        _levels = 1;
        if (_isPaying) Refresh();
        else ShowUpgraded(_train);
    }

    void OnLanded(ItemAnimationEvents.OnFinished e)
    {
        if (_isPaying && _train != null && e.Data.Target == _spentPartsTarget) ShowUpgraded(_train);
    }

    void ShowUpgraded(TrainData train)
    {
        Init(train.Definition, train, capacityOverride: null);
        _upgradeRivu.StopAndSendEventSafe("Upgraded");
        Context.Sounds.PlayAudioClip(GenericAudioClip.train_upgrade);
        Context.Turntable.Screen.Turntable.Cheer();
    }
}
