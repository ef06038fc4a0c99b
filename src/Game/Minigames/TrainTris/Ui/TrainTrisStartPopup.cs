namespace Hollowmere.Minigames;

/// <param name="EventId">The event to which the game belongs.</param>
/// <param name="OnClose">Called when the player is back from a run.</param>
[PopupData(PopupIds.TrainTrisStart)]
public sealed record TrainTrisStartParameters(int EventId, int TrainTrisId, Action? OnClose);

/// <summary>Starts a run. It also shows the helpers that the player can use, and the progress towards the next box of helpers.</summary>
public sealed class TrainTrisStartPopup : MerrowPopup<TrainTrisStartParameters>
{
    [Wire] Slider _consumableBoxProgressSlider = null!;
    [Wire] Text _consumableBoxProgressText = null!, _unclaimedCountText = null!, _openedRewardsText = null!;
    [Wire] Button _claimConsumableBoxButton = null!;
    [Wire] TicketIndicator _ticketIndicator = null!;
    [Wire] UiRect _consumablesParent = null!, _progressActivitiesParent = null!, _openedRewardsParent = null!;
    [Wire] ConsumableView _consumablePrefab = null!;
    [Wire] WagonProgressReward _progressActivityPrefab = null!, _openedRewardPrefab = null!;
    [Wire] ButtonBehaviour _startButton = null!;

    TrainTrisData _trainTris = null!;

    static TrainTrisPresenter Presenter => Context.GetManager<TrainTrisPresenter>()!;

    protected override void Init()
    {
        if (Context.GetModel<ITrainTrisModel>().Get(Parameters.TrainTrisId) is not { } data)
        {
            CloseSelf();
            return;
        }
        _trainTris = data;
        _ticketIndicator.Init(data.Definition.Price.Id, Parameters.EventId);
        Context.Pool.ReturnChildren(_consumablePrefab, _consumablesParent);
        foreach (int id in data.Definition.AllowedConsumableIds.Except(data.Definition.FreeConsumableIds))
            Context.Pool.Retrieve(_consumablePrefab, _consumablesParent)!.Init(id, Parameters.EventId);
        ShowCrates(data.Definition.WagonRewards, _progressActivityPrefab, _progressActivitiesParent);
        InitConsumableBoxPanel(data.CargoProgress);
        bool isLesson = Context.GetModel<ITrainTrisModel>().IsLesson(data);
        _startButton.Init(isLesson ? ButtonStyle.Secondary : ButtonStyle.Primary, OnStartClicked);
        if (isLesson) _startButton.SetContent("ADV116".Translate());
        else _startButton.SetPlayFor(data.Definition.Price);
        CloseWithEvent(Parameters.EventId);
    }

    void InitConsumableBoxPanel(int cargo)
    {
        var crates = _trainTris.Definition.WagonRewards
            .SelectMany(static tier => Enumerable.Repeat(tier, Presenter.GetOpenedRewardAmount(tier))).ToList();
        int opened = Math.Min(cargo, crates.Sum(static tier => tier.CargoProgress));
        ShowCrates(crates, _openedRewardPrefab, _openedRewardsParent);
        _consumableBoxProgressSlider.Max = _trainTris.Definition.NextBoxAt(cargo) ?? cargo;
        _openedRewardsText.Value = opened > 0 ? $"+{opened}" : "";
        _claimConsumableBoxButton.SetOnClickListener(OnClaimBoxClicked);
        ShowCargo(cargo - opened);
        if (opened > 0)
        {
            Tween.Value(cargo - opened, cargo, TrainTrisConstants.ProgressAnimationDuration, ShowCargo)
                .Delay(TrainTrisConstants.ProgressAnimationDelay).On(this).Done(Presenter.ClearOpenedRewards);
        }
        RefreshUnclaimedBoxes();
    }

    static void ShowCrates(IEnumerable<TrainTrisWagonRewardDefinition> tiers, WagonProgressReward prefab, UiRect parent)
    {
        Context.Pool.ReturnChildren(prefab, parent);
        foreach (var tier in tiers) Context.Pool.Retrieve(prefab, parent)!.Init(tier);
    }

    void ShowCargo(float cargo) =>
        (_consumableBoxProgressSlider.Value, _consumableBoxProgressText.Value) =
            (cargo, $"{cargo:F0}/{_consumableBoxProgressSlider.Max:F0}");

    void RefreshUnclaimedBoxes()
    {
        int count = Presenter.WaitingBoxes().Count;
        ScreenPartFader.Show(_claimConsumableBoxButton.Object, count > 0);
        if (count > 0) _unclaimedCountText.Value = $"{count}";
    }

    void OnClaimBoxClicked()
    {
        if (Presenter.WaitingBoxes() is not [var box, ..]) return;
        Context.ProcessCommand(new ClaimGiftInput(box.Id));
        foreach (var item in box.Reward) Context.ItemAnimator.AnimateCollect(item, _claimConsumableBoxButton.Transform.Center);
        RefreshUnclaimedBoxes();
    }

    void OnStartClicked()
    {
        var (eventId, trainTrisId, onClose) = Parameters;
        if (!Context.GetModel<ITicketModel>().CanUse(_trainTris.Definition.Price.Id, Context.ServerTime))
        {
            Context.ShowTicketShop(eventId);
            return;
        }
        Context.ProcessCommand(new StartTrainTrisData(trainTrisId));
        Context.ScreenNavigator.ToTrainTris(eventId, trainTrisId, onClose);
    }
}
