namespace Hollowmere.Ui;

/// <param name="Definition">The kind of train.</param>
/// <param name="Train">The player's own train; null if only the kind is shown.</param>
/// <param name="Capacity">The power that is shown for a kind, instead of the one that it begins with.</param>
/// <param name="ShowNavigation">Whether the player can step through their trains.</param>
[PopupData(PopupIds.TrainPreview)]
public readonly record struct TrainPreviewParameters(
    TrainDefinition Definition, TrainData? Train, Action? OnClose, int? Capacity, bool ShowNavigation);

/// <summary>
/// One train, or a kind that the player could have: how strong it is, how it gets stronger, and what it is worth in parts.
/// </summary>
public sealed class TrainPreviewPopup : MerrowPopup<TrainPreviewParameters>
{
    const double DismantleAnimationDelay = 1;

    [Wire] TurntableInfoPanel _trainInfoPanel = null!;
    [Wire] TrainLogistics _trainLogistics = null!;

    /// <summary>The articles that an upgrade costs. The parts of a dismantled train fly here.</summary>
    [Wire] DynamicArticlesPanel _articlesPanel = null!;
    [Wire] Text _indexText = null!;
    [Wire] UiRect _indexPanel = null!;
    [Wire] TrainPager _trainNavigation = null!;
    [Wire] TrainUpgradePanel _upgradePanel = null!;
    [Wire] ButtonBehaviour _sellButton = null!;

    /// <summary>Explains why the train can't be dismantled.</summary>
    [Wire] Text _errorText = null!;
    [Wire] UiRect _saleHolder = null!;

    /// <summary>The first button hides everything but the train. The second one fills the screen, and brings the rest back.</summary>
    [Wire] Button _fullscreenButton = null!, _closeFullscreenButton = null!;
    [Wire, Plays("Reset Fullscreened Previewed")] MotionGraph _fullscreenRivu = null!;
    [Wire] CanvasGroup _details = null!;
    [Wire] CrossFader _before = null!;

    TrainData? _train;
    bool _isFullscreen;

    public override string FaderCategory => "";

    protected override void Init()
    {
        _isFullscreen = false;
        _fullscreenRivu.StopAndSendEvent("Reset");
        _fullscreenButton.SetOnClickListener(() => SetFullscreen(true));
        _closeFullscreenButton.SetOnClickListener(() => SetFullscreen(false));
        if (Parameters.ShowNavigation) ListOthers(Parameters.Definition, Parameters.Train);
        Show(Parameters.Definition, Parameters.Train, Parameters.Capacity);
        ShowBoostIndicator(BoostTargets.TrainPower, BoostTargets.TrainPowerEra, BoostTargets.TrainPowerSpecific);
        _trainNavigation.SetActive(Parameters.ShowNavigation);
        if (Parameters.ShowNavigation) InitNavigation(Parameters.Definition.Id, Parameters.Train);
        RegisterEvent<TrainEvents.OnTrainSentToDepot>(e => { if (e.TrainId == _train?.InstanceId) InitSale(_train); });
    }

    /// <summary>Loads the turntable again: the popup that covered this one may have used it.</summary>
    protected override void OnReopened()
    {
        Context.ScreenNavigator.LoadTurntable();
        Context.Turntable.Screen.SetFullscreen(false, instant: true);
        base.OnReopened();
    }

    protected override void OnClose()
    {
        base.OnClose();
        _upgradePanel.Leave();
        HideBoostIndicator();
        Context.SharedMaterials.SetGlobalSaturation(Saturation.Saturated, instant: true);
        if (Context.Screens.ActiveBehaviour.Alive()) Context.Turntable.Screen.Turntable.SwitchToEmpty();
        Parameters.OnClose?.Invoke();
    }

    protected override void OnBackButtonPressed()
    {
        if (_isFullscreen) SetFullscreen(false);
        else base.OnBackButtonPressed();
    }

    void SetFullscreen(bool state)
    {
        _isFullscreen = state;
        _fullscreenRivu.StopAndSendEvent(state ? "Fullscreened" : "Previewed");
        Context.Turntable.SetFullscreen(state);
    }

    /// <summary>
    /// For a train that no container holds: lets the customer who gives it away say that the player gets it for finishing their jobs.
    /// </summary>
    void IntroduceGiver(TrainDefinition definition) => Context.Popups.Open(new DialogueParameters
    {
        Steps = [new(definition.ContractorId, Position.BottomLeft, "GUI712")],
    });

    /// <summary>
    /// Lets the player step through the trains that the depot listed last. If this train isn't among them, lists the trains of this train's
    /// region instead.
    /// </summary>
    static void ListOthers(TrainDefinition definition, TrainData? train)
    {
        if (!Context.Trains.SortedTrains.Any(one => one.DefinitionId == definition.Id && one.Train?.InstanceId == train?.InstanceId))
            Context.Trains.InitRegionalTrains(train?.Region ?? definition.Region, TrainFilter.Empty);
    }

    void InitNavigation(int definitionId, TrainData? train) =>
        _trainNavigation.Init(new(definitionId, train?.InstanceId ?? 0, OnSelectionChanged));

    /// <summary>
    /// Shows the selected train. It is also stored in the parameters, so that the popup shows the same train again after another popup has
    /// covered it.
    /// </summary>
    void OnSelectionChanged()
    {
        if (_trainNavigation.GetSelected() is not { IsValid: true } selected) return;
        _before.Take(_details);
        Parameters = Parameters with
        {
            Definition = Context.Definitions.Get<TrainDefinition>(selected.DefinitionId), Train = selected.Train, Capacity = null
        };
        Show(Parameters.Definition, Parameters.Train, Parameters.Capacity);
    }

    void Show(TrainDefinition definition, TrainData? train, int? capacity)
    {
        _train = train;
        Context.Trains.MarkAsSeen(train);
        Context.Turntable.ShowTrain(definition);
        if (train == null) _trainInfoPanel.Init(definition, power: 0);
        else _trainInfoPanel.Init(definition, power: 0, train.Region);
        _trainLogistics.Init(train);
        _articlesPanel.Init(allowRedirect: true, GetPriceArticles(definition));
        int count = Context.Trains.GetTrainCount(definition.Id);
        bool isOneOfSeveral = Context.Trains.TryGetTrain(train?.InstanceId ?? 0, out var listed) && count > 1;
        _indexPanel.SetActive(isOneOfSeveral);
        _indexText.Value = $"{listed.Index + 1}/{count}";
        _upgradePanel.Init(definition, train, capacity);
        Context.SharedMaterials.SetGlobalSaturation(train == null ? Saturation.Desaturated : Saturation.Saturated);
        InitSale(train);
        if (train == null && definition is { IsReward: true, ContractorId: > 0 }) IntroduceGiver(definition);
    }

    static IEnumerable<int> GetPriceArticles(TrainDefinition definition)
    {
        if (definition.ContentCategoryId == ContentCategory.Guild) yield return Articles.GuildTrainPart;
        if (definition.RarityId > 1) yield return ArticlesHelper.GetParts(definition.RarityId);
        yield return Articles.CommonTrainPart;
        yield return Articles.Gold;
    }

    void InitSale(TrainData? train)
    {
        var state = train == null ? DismantleErrorState.None : Context.GetModel<ITrainModel>().CanBeDismantled(train);
        bool staysForGood = state is DismantleErrorState.EventTrain or DismantleErrorState.LastOfKind;
        _saleHolder.SetActive(train != null);
        _sellButton.SetActive(!staysForGood);
        _errorText.Value = staysForGood ? ReasonOf(state) : "";
        if (train == null) return;
        _sellButton.Init(() => Context.Popups.Open(new DismantleParameters(train, () => Dismantle(train))), () =>
            Context.Notifications.Show(ReasonOf(state)));
        _sellButton.SetEnabled(state == DismantleErrorState.None);
    }

    static string ReasonOf(DismantleErrorState state) => (state switch
    {
        DismantleErrorState.EventTrain => "GUI799",
        DismantleErrorState.LastOfKind => "GUI188",
        DismantleErrorState.TrainEnRoute => "GUI187",
        DismantleErrorState.UsedInLogistics => "depot.on_track",
        _ => "",
    }).Translate();

    /// <summary>
    /// Dismantles the train. The next train is shown only after the parts have landed, since showing a train sets the counters.
    /// </summary>
    void Dismantle(TrainData train)
    {
        var parts = Context.GetModel<ITrainModel>().StatCalculator.GetArticlesFromDismantle(train);
        _sellButton.Disable();
        _trainNavigation.SetEnabled(false);
        Context.ProcessCommand(new DismantleTrainInput(train.InstanceId));
        Context.Sounds.PlayAudioClip(GenericAudioClip.train_disassemble);
        foreach (var part in parts) Context.ItemAnimator.AnimateCollect(part, _sellButton.Transform.Center);
        ScheduleOnce(OnDismantled, DismantleAnimationDelay);
    }

    /// <summary>Shows the next train. If the player can't step to others, there is nothing left to show.</summary>
    void OnDismantled()
    {
        if (!Parameters.ShowNavigation)
        {
            CloseSelf();
            return;
        }
        _trainNavigation.RemoveSelected();
        Context.Trains.RefreshRegionalTrains();
        if (_trainNavigation.GetSelected() is { IsValid: true } next) InitNavigation(next.DefinitionId, next.Train);
        else CloseSelf();
    }
}
