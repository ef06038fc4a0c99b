namespace Hollowmere.Models.Trains;

public sealed partial class TrainModel
{
    public bool IsUpgradeable(TrainData? train, int levelCount)
    {
        var price = new List<Article>();
        return train is not null
            && _statCalculator.TryGetUpgradePrice(train, price, levelCount)
            && Context.Get<WarehouseModel>().HasEnough(price);
    }

    public DismantleErrorState CanBeDismantled(TrainData trainData)
    {
        if (GetRoute(trainData.InstanceId).RouteType == RouteCategory.LogisticsTrack) return DismantleErrorState.UsedInLogistics;
        if (IsLastOfKind(trainData)) return DismantleErrorState.LastOfKind;
        return CanBeDispatched(trainData.InstanceId, Now) ? DismantleErrorState.None : DismantleErrorState.TrainEnRoute;
    }

    public bool IsLastOfKind(TrainData train) => _trains.Count(other => KindOf(other) == KindOf(train)) < 2;

    /// <summary>Whether at least one train of each kind would be left without these.</summary>
    public bool LeavesOneOfEachKind(int[] trainIds)
    {
        var kinds = _trains.Select(KindOf).ToHashSet();
        return _trains.Where(train => !trainIds.Contains(train.InstanceId)).Select(KindOf).Distinct().Count() == kinds.Count;
    }

    /// <summary>
    /// Appends the spare trains that were never upgraded. One train of each kind is kept: a busy one or, if there is none, the one of the
    /// highest level.
    /// </summary>
    public void GetMassDismantle(List<TrainData> result)
    {
        var now = Now;
        HashSet<TrainData> staying =
        [
            .. _trains
                .OrderBy(train => CanBeDispatched(train.InstanceId, now))
                .ThenByDescending(train => train.Level)
                .DistinctBy(KindOf)
        ];
        result.AddRange(_trains.Where(train => train.Level == 1
            && train.Definition.RarityId <= _maxDismantleRarityId
            && CanBeDismantled(train) == DismantleErrorState.None
            && !staying.Contains(train)));
    }

    public Article[] PredictArticlesFromMassDismantle()
    {
        var trains = new List<TrainData>();
        GetMassDismantle(trains);
        var articles = new ArticleGroup();
        foreach (var train in trains) articles.Add(_statCalculator.GetArticlesFromDismantle(train));
        return articles.ToArray();
    }

    static (int DefinitionId, int Region) KindOf(TrainData train) => (train.DefinitionId, train.Region);
}
