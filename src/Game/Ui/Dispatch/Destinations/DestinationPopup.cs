namespace Hollowmere.Ui;

[PopupData(PopupIds.Destination)]
public sealed record DestinationParameters(int DestinationId, Action? OnClose = null);

/// <summary>One destination: what it gives, how it gives more, and which trains the departure board sends there.</summary>
public sealed class DestinationPopup : MerrowPopup<DestinationParameters>
{
    [Wire] Text _title = null!, _regionText = null!, _levelText = null!, _levelLockedText = null!;
    [Wire] Image _destinationImage = null!;
    [Wire] ItemAnimationTarget _itemAnimationTarget = null!;
    [Wire] TripTargetMultiplierView _conversion = null!;

    /// <summary>What the next level costs, or why there is none.</summary>
    [Wire] BasicUIStateManager _upgrade = new();
    [Wire] RequiredArticlesBehaviour _requiredArticles = null!;
    [Wire] BuyButtonBehaviour _upgradeButton = null!;
    [Wire] PriceLook _upgradePrice = null!;

    /// <summary>
    /// What the next level changes: on large cards for goods, in one line for passengers, since their regular trains need the room.
    /// </summary>
    [Wire] List<DisplayFromToProgressComponent> _powerSteps = [], _tripSteps = [];
    [Wire] UiRect _cargoSteps = null!, _passengerSteps = null!;
    [Wire] Image _powerIcon = null!;
    [Wire] UiRect _preferredHolder = null!, _trainsParent = null!;
    [Wire] PickTrainButton _trainButtonPrefab = null!;
    [Wire] ButtonBehaviour _chooseButton = null!;
    [Wire, Plays("Upgraded")] MotionGraph _rivu = null!;

    public override string FaderCategory => "black_50";

    DestinationData Data => Context.GetModel<IDestinationModel>().ById(Parameters.DestinationId)!;

    protected override void Init()
    {
        _title.Value = Data.LocaKey.Translate();
        _regionText.Value = Data.Definition.Region?.NameLocaKey.Translate() ?? "";
        Context.Assets.LoadSprite(_destinationImage, Data.LevelDefinition);
        _levelText.Value = "GUI011".Translate($"{Data.Level}/{Data.Definition.LastLevel!.Level}");
        _conversion.Init(Data);
        InitSteps();
        InitUpgrade();
        InitPreferredTrains();
    }

    protected override void OnClose()
    {
        base.OnClose();
        _upgradeButton.Clear();
        Parameters.OnClose?.Invoke();
    }

    void InitSteps()
    {
        var next = Data.LevelDefinition.Next;
        int gain = next?.Multiplier - Data.LevelDefinition.Multiplier ?? 0;
        _cargoSteps.SetActive(Data.Purpose == TrainPurpose.Cargo);
        _passengerSteps.SetActive(Data.Purpose == TrainPurpose.People);
        Context.Assets.LoadArticleSprite(_powerIcon, Data.ArticleId);
        foreach (var step in _powerSteps)
            step.Set($"{Data.RewardMultiplier:N0}", next == null ? null : $"{Data.RewardMultiplier + gain:N0}");
        foreach (var step in _tripSteps)
            step.Set(Time(Data.TravelDuration), next == null ? null : Time(TimeSpan.FromSeconds(next.TravelDuration)));

        static string Time(TimeSpan duration) => duration.Format(TimeSpanFormat.HighestNonZero);
    }

    void InitUpgrade()
    {
        Data.GetDestinationState(Context.GameModel, out bool isMaxLevel, out bool isLocked, out bool canBeUpgraded);
        var next = Data.LevelDefinition.Next;
        _upgrade.Initialize(isLocked ? "Locked" : isMaxLevel || next?.Price == null ? "MaxLevel" : "Price");
        if (isLocked) _levelLockedText.Value = "GUI078".Translate(next!.LevelFrom);
        if (!canBeUpgraded || next!.Price is not { } price) return;
        _requiredArticles.Init(price, ArticleContext.Job);
        _upgradeButton.Init(
            new BuyWithArticlesStrategy(
                new(Context, price, null, BuyWithArticlesOptions.BuyMissing) { Caption = "GUI015".Translate() }),
            () => OnUpgradeClicked(price));
    }

    void OnUpgradeClicked(IReadOnlyList<Article> price)
    {
        if (Context.GetModel<IWarehouseModel>().HasEnough(price))
        {
            _requiredArticles.AnimateCollect(_itemAnimationTarget);
            Context.ProcessCommand(new UpgradeDestinationInput(Parameters.DestinationId));
        }
        else Context.ProcessCommand(new UpgradeDestinationForGemsInput(Parameters.DestinationId));
        Context.Sounds.PlayAudioClip(GenericAudioClip.upgrade_building);
        _rivu.StopAndSendEvent("Upgraded");
        FadeOutShown();
        Init();
    }

    /// <summary>Shows the trains that the departure board sends, which only passenger lines have.</summary>
    void InitPreferredTrains()
    {
        var chooser = new RegularTrainChooser(Context);
        int count = chooser.Count;
        _preferredHolder.SetActive(Data.Purpose == TrainPurpose.People);
        Context.Pool.ReturnChildren(_trainButtonPrefab, _trainsParent);
        bool isServed = false;
        for (int i = 0; i < count; i++)
        {
            var train = Context.GetModel<ITrainModel>().GetById(Data.PreferredTrains?.ElementAtOrDefault(i) ?? 0);
            Context.Pool.Retrieve(_trainButtonPrefab, _trainsParent)!.Init(train, Data.Definition.Region, Pick);
            isServed |= train != null;
        }
        // A line that no train serves earns nothing by a higher level
        bool needsTrain = Data.Purpose == TrainPurpose.People && !isServed && chooser.CanServe(Data);
        _chooseButton.Init(needsTrain ? ButtonStyle.Primary : ButtonStyle.Secondary, Pick);
        _upgradePrice.Init(Data.LevelDefinition.Next?.Price ?? [], needsTrain ? ButtonStyle.Secondary : ButtonStyle.Primary);

        void Pick() => PickTrains(count);
    }

    void PickTrains(int count) => Context.Popups.Open(
        new TrainPickerParameters("GUI1352".Translate(count), Data.Requirements, OnTrainsSelected)
        {
            ForbiddenOptions = ForbiddenTrainOptions.AssignedToLogistics, SelectionCount = count, SelectedTrains = Data.PreferredTrains,
        });

    void OnTrainsSelected(IList<int> trainIds)
    {
        Context.ProcessCommand(new StorePreferredTrainsInput(Parameters.DestinationId, [.. trainIds]));
        InitPreferredTrains();
    }
}

/// <summary>Shows one of a destination's regular trains, or an empty track if no train has been chosen for this position.</summary>
public sealed class PickTrainButton : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _emptyHolder = null!;
    [Wire] EngineStage _rails = null!;
    [Wire] TrainItemView _train = null!;

    /// <param name="region">The region of the line.</param>
    public void Init(TrainData? train, RegionDefinition? region, Action onClicked)
    {
        _rails.InitEmpty(region);
        _emptyHolder.SetActive(train == null);
        _emptyHolder.SetOnClickListener(onClicked);
        _train.SetActive(train != null);
        if (train != null) _train.Init(new TrainItemParameters(train.ToComposite(Context), onClicked, TrainItemOptions.None));
    }
}
