namespace Hollowmere.Ui;

/// <param name="TrackId">A track that the player has.</param>
[PopupData(PopupIds.LogisticsTrack)]
public sealed record LogisticsTrackParameters(int TrackId);

/// <summary>Puts trains on a track, calls them back, and sells further places on it.</summary>
public sealed class LogisticsTrackPopup : MerrowPopup<LogisticsTrackParameters>
{
    [Wire] LogisticsTrackView _trackPanel = null!;
    [Wire] UiRect _slotsParent = null!;
    [Wire] LogisticsTrackSlotView _slotPrefab = null!;
    [Wire] ButtonBehaviour _confirmButton = null!;

    /// <summary>Says which trains fit, and what it costs to call one back, so that the player knows before choosing one.</summary>
    [Wire] Text _termsText = null!;

    protected override void Init()
    {
        var track = Context.GetModel<ILogisticsModel>().Get(Parameters.TrackId)!;
        _trackPanel.Init(track.Definition);
        _termsText.Value = "logistics.terms".Translate(
            track.Definition.FindRegion(Context)?.NameLocaKey.Translate() ?? "", track.Definition.GetRecallPrice(Context).Amount);
        Context.Pool.ReturnChildren(_slotPrefab, _slotsParent);
        foreach (var slot in track.Definition.Slots) Context.Pool.Retrieve(_slotPrefab, _slotsParent)!.Init(track, slot);
        ShowNextStep(track);
        RegisterEvent<LogisticsEvents.ITrackTrainEvent>(_ => ShowNextStep(track));
        ShowBoostIndicator(new[] { track.Definition }.GetBoostTargets(Context));
    }

    /// <summary>Makes the confirm button stand out once there is a train to start.</summary>
    void ShowNextStep(TrackData track) => _confirmButton.Init(track.IsEmpty() ? ButtonStyle.Pale : ButtonStyle.Primary, OnConfirmClicked);

    void OnConfirmClicked()
    {
        Context.ProcessCommand(new ConfirmTrackInput(Parameters.TrackId));
        CloseSelf();
    }
}

/// <summary>
/// One place on a track: the requirements for a train, and the train itself, the button to choose one, or the price of the place.
/// </summary>
public sealed class LogisticsTrackSlotView : RefreshingView, ISubjectCard
{
    [Wire] LogisticsSlotRequirementsView _requirements = null!;
    [Wire] Text _suitableTrainsText = null!;
    [Wire] TrainItemView _train = null!;

    /// <summary>The empty rails, visible while no train stands there.</summary>
    [Wire] EngineStage _rails = null!;
    [Wire] Button _railsButton = null!;
    [Wire] StateMachineComponent _look = null!;
    [Wire] ButtonBehaviour _assignButton = null!;
    [Wire] ButtonBehaviour _unassignButton = null!;
    [Wire] PriceLook _unassignPrice = null!;
    [Wire] BuyButtonBehaviour _buyButton = null!;

    TrackData? _track;
    LogisticsTrackSlotDefinition _definition = null!;

    public Subject? Subject => _track == null
        ? null
        : Subject.Of(Context.Definitions.Get<ArticleDefinition>(_track.Definition.ArticleId), "logistics.one_more".Translate());

    ITrainModel Trains => Context.GetModel<ITrainModel>();

    public void Init(TrackData track, LogisticsTrackSlotDefinition slotDefinition)
    {
        (_track, _definition) = (track, slotDefinition);
        _requirements.Init(slotDefinition.Requirements);
        _rails.InitEmpty(track.Definition.FindRegion(Context));
        Refresh();
    }

    protected override void WhenCreated()
    {
        RefreshOn<SlotEvents.OnSlotPurchased>();
        RefreshOn<LogisticsEvents.ITrackTrainEvent>();
        RefreshOn<TrainEvents.OnTrainSentToDepot>();
    }

    protected override void Refresh()
    {
        if (_track == null) return;
        var slots = Context.GetModel<ISlotModel>().Get(_track.Definition.SlotListId);
        if (Trains.GetById(_track[_definition.Slot]) is { } train) InitTrain(train);
        else InitFree(slots?.Slots.Contains(_definition.Slot) == true);
    }

    void InitTrain(TrainData train)
    {
        _look.SetState("Taken");
        _train.Init(new TrainItemParameters(train.ToComposite(Context), null, TrainItemOptions.None));
        var price = _track!.Definition.GetRecallPrice(Context);
        var recall = new UnassignFromTrackInput(_track.Id, _definition.Slot, train.InstanceId);
        _unassignButton.Init(() => Context.PaymentConfirmationManager.PayForAction(
            price, () => Context.ProcessCommand(recall), $"{"GUI1244".Translate()} {"GUI1245".Translate()}",
            ignoreConfirmationSetting: true, Subject.Of(train))).SetContent(price);
        _unassignPrice.Init([price], ButtonStyle.Quiet, shortStyleName: ButtonStyle.Short);
    }

    /// <summary>
    /// Shows a place without a train. The number of trains that would fit is also shown before the place is bought, so that players know
    /// what they pay for.
    /// </summary>
    void InitFree(bool isOwned)
    {
        int count = Trains.GetSuitableTrains(_definition.Requirements, filterDispatchable: true)
            .Count(train => Trains.CanBeDispatched(train.InstanceId, Context.ServerTime));
        _look.SetState((isOwned, count > 0) switch
        {
            (true, true) => "Free",
            (true, false) => "NoTrain",
            (false, true) => "Locked",
            (false, false) => "LockedNoTrain",
        });
        _suitableTrainsText.Value = $"{"GUI239".Translate()} {count}";
        if (!isOwned) InitPrice(_track!.Definition.SlotListId);
        _assignButton.Init(_track!.IsEmpty() ? ButtonStyle.Primary : ButtonStyle.Secondary, OnAssignClicked, ExplainNoTrain)
            .SetEnabled(count > 0);
        _railsButton.SetOnClickListener(count > 0 ? OnAssignClicked : ExplainNoTrain);
        _railsButton.Interactable = isOwned;
    }

    void InitPrice(int slotListId)
    {
        int slot = _definition.Slot;
        var price = Context.Definitions.Find<SlotDefinition>(row => row.SlotListId == slotListId && row.Id == slot)!.Price;
        _buyButton.Init(
            new BuyWithArticlesStrategy(new(Context, price, null, BuyWithArticlesOptions.BuyMissing) { Style = ButtonStyle.Pale }),
            () => Context.ProcessCommand(new PurchaseSlotInput(slotListId, slot)));
    }

    void ExplainNoTrain() => Context.Notifications.ShowTranslated("GUI049");

    void OnAssignClicked() => Context.Popups.Open(
        new TrainPickerParameters(
            "GUI1243".Translate(_track!.Definition.GetRecallPrice(Context).Amount), _definition.Requirements, OnTrainsSelected)
        {
            ForbiddenOptions = ForbiddenTrainOptions.Dispatched,
            IsWeakestFirst = true,
            GetLoad = train => new(
                _track!.Definition.ArticleId, _track.Definition.GetLoad(Trains.StatCalculator.GetBoostedPower(train), Context)),
        });

    void OnTrainsSelected(IList<int> trainIds) => Context.ProcessCommand(new AssignToTrackInput(_track!.Id, _definition.Slot, trainIds[0]));
}
