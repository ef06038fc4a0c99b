namespace Hollowmere.Presentation;

public enum TrainState { None, New, NotFound, Locked }

/// <summary>Lists the trains of a region for the fleet's screens, and counts those that can be upgraded.</summary>
public sealed partial class TrainPresenter : ManagerBase
{
    /// <summary>The region of trains that belong to events.</summary>
    public const int EventTrainRegion = 1000;

    const string LastUpgradeableCount = "last_upgradeable_train_count";

    ITrainModel _trainModel = null!;
    IPlayerModel _playerModel = null!;

    int PlayerRegion => _playerModel.Region?.Ordering ?? 0;

    public override void Init()
    {
        (_trainModel, _playerModel) = (Context.GetModel<ITrainModel>(), Context.GetModel<IPlayerModel>());
        foreach (int id in Context.Storage.Load<List<int>>(StorageKeys.NewTrains, [])) _trainModel.GetById(id)?.SetNew(true);
        ScheduleOnNextTick(RecalculateUpgradeableTrains);
        UpdateOn<TrainEvents.OnTrainAdded>(SaveNewTrains);
        UpdateOn<TrainEvents.OnTrainAdded>(RecalculateUpgradeableTrains);
        UpdateOn<WarehouseEvents.OnArticleChanged>(
            RecalculateUpgradeableTrains, static e => e.ArticleId == Articles.Gold || ArticlesHelper.IsTrainPart(e.ArticleId));
        UpdateOn<TrainEvents.OnTrainsDismantled>(RefreshRegionalTrains);
        RegisterEvent<TrainEvents.ITrainChangedEvent>(OnTrainChanged);
        RegisterEvent<TrainEvents.OnTrainDispatched>(e => MarkAsSeen(_trainModel.GetById(e.TrainId)));
    }

    /// <summary>Ends the sign of a new train. Until then, it also stays after a restart.</summary>
    public void MarkAsSeen(TrainData? train)
    {
        if (train is not { IsNew: true }) return;
        train.SetNew(false);
        SaveNewTrains();
    }

    /// <param name="definition">The kind of train.</param>
    /// <param name="allowNewBadge">Whether the first of a kind counts as new.</param>
    public TrainState GetTrainState(TrainDefinition definition, bool allowNewBadge)
    {
        using var loan = ListPool<TrainData>.Get(out var owned);
        _trainModel.GetByDefinitionId(owned, definition.Id);
        if (owned.Count > 0) return owned.Count == 1 && allowNewBadge ? TrainState.New : TrainState.None;
        bool isLocked = definition.HasCustomUnlock && !Context.GetModel<IUnlockedContentModel>().IsClaimed(definition.UnlockedBy, out _);
        return isLocked ? TrainState.Locked : TrainState.NotFound;
    }

    /// <summary>Appends the trains that can be dismantled together, and the articles that they would give.</summary>
    /// <param name="instanceIds">Only these trains are considered; null for all.</param>
    public void GetDismantleInfo(List<TrainData> results, List<Article> articles, IReadOnlyCollection<int>? instanceIds)
    {
        _trainModel.GetMassDismantle(results);
        if (instanceIds != null) results.RemoveAll(train => !instanceIds.Contains(train.InstanceId));
        var sum = new ArticleGroup();
        foreach (var train in results) sum.Add(_trainModel.StatCalculator.GetArticlesFromDismantle(train));
        articles.AddRange(sum);
    }

    public void MarkUpgradesAsSeen()
    {
        Context.Storage.Save(LastUpgradeableCount, CountUpgradeableTrains());
        ShowUpgradeableTrains(0);
    }

    void SaveNewTrains()
    {
        using var loan = ListPool<TrainData>.Get(out var trains);
        _trainModel.GetTrains(trains, static train => train.IsNew);
        Context.Storage.Save(StorageKeys.NewTrains, trains.ConvertAll(static train => train.InstanceId));
    }

    /// <summary>
    /// Updates the badge. It stays until the player has looked at the trains, and returns, also after a restart, when there are more than
    /// they have seen.
    /// </summary>
    void RecalculateUpgradeableTrains()
    {
        int count = CountUpgradeableTrains(), seen = Context.Storage.Load(LastUpgradeableCount, 0);
        if (count < seen) Context.Storage.Save(LastUpgradeableCount, count);
        ShowUpgradeableTrains(count > seen ? count : 0);
    }

    int CountUpgradeableTrains()
    {
        using var loan = ListPool<TrainData>.Get(out var trains);
        _trainModel.GetTrains(trains, train => train.Region == PlayerRegion && _trainModel.IsUpgradeable(train, 1));
        return trains.Count;
    }

    void ShowUpgradeableTrains(int count)
    {
        Context.GameNotifications[Notification.UpgradeableTrains] = count;
        Context.GameNotifications[Notification.UpgradeableTrainsInRegionPrefix + PlayerRegion] = count;
    }

    void OnTrainChanged(TrainEvents.ITrainChangedEvent e)
    {
        if (e is not TrainEvents.OnTrainRemoved && _trainModel.GetById(e.TrainId)?.Region == Region) Clear();
    }
}

public sealed partial class PresentationContext
{
    public TrainPresenter Trains => GetManager<TrainPresenter>()!;
}
