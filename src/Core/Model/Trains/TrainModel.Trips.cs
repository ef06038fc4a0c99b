namespace Hollowmere.Models.Trains;

public sealed partial class TrainModel
{
    public TrainRoute GetRoute(int trainId) => _routes.GetValueOrDefault(trainId);
    public Article GetCargo(int trainId) => _cargos.GetValueOrDefault(trainId).Article;
    public bool RequireCollect(int trainId) => _cargos.GetValueOrDefault(trainId).RequireCollect;

    public bool CanBeDispatched(int trainId, DateTime gameTime) => !IsLoaded(trainId) && GetRoute(trainId).HasArrived(gameTime);

    public bool IsWaitingForUnload(int trainId, DateTime gameTime)
    {
        var route = GetRoute(trainId);
        bool bringsCargo = route.RouteType == RouteCategory.Destination
            || (route.RouteType == RouteCategory.Job && RequireCollect(trainId));
        return bringsCargo && IsLoaded(trainId) && route.HasArrived(gameTime);
    }

    /// <summary>Whether a train of exactly this category waits to be unloaded. Here, 0 stands for loaded trains without a route.</summary>
    public bool IsWaitingForUnload(int trainId, int contentCategory)
    {
        var route = GetRoute(trainId);
        return IsLoaded(trainId)
            && route.HasArrived(Now)
            && !(route.RouteType == RouteCategory.Job && !RequireCollect(trainId))
            && route.GetContentCategory(Context) == contentCategory;
    }

    public void GetWaitingForUnload(List<TrainData> result, int contentCategory)
    {
        foreach (var (id, cargo) in _cargos)
            if (!cargo.IsEmpty() && IsWaitingIn(id, cargo, contentCategory)) result.Add(GetById(id)!);
    }

    public int CountWaitingForUnload(int contentCategory)
    {
        int count = 0;
        foreach (var train in _trains)
            if (IsWaitingForUnload(train.InstanceId, contentCategory)) count++;
        return count;
    }

    public int CountDispatchable(int contentCategory) => _trains.Count(train => CanBeDispatched(train.InstanceId, Now));

    public void GetEnRoute(List<TrainData> result, int contentCategory)
    {
        foreach (var (id, route) in _routes)
            if (DispatchableCategories.Contains(route.RouteType!) && !route.HasArrived(Now) && IsOf(route, contentCategory))
                result.Add(GetById(id)!);
    }

    public void GetEnRouteTo(List<TrainData> result, ITripTarget? tripTarget)
    {
        foreach (var (id, route) in _routes)
            if (!route.HasArrived(Now) && LeadsTo(route, tripTarget)) result.Add(GetById(id)!);
    }

    public TrainData? GetEnRouteTo(ITripTarget? tripTarget)
    {
        foreach (var (id, route) in _routes)
            if (!route.HasArrived(Now) && LeadsTo(route, tripTarget)) return GetById(id);
        return null;
    }

    public bool IsEnRoute(int locationId)
    {
        foreach (var (_, route) in _routes)
            if (!route.HasArrived(Now) && route.GetLocationId(Context) == locationId) return true;
        return false;
    }

    public void GetRoutes(List<TrainRoute> result, bool dispatchableOnly)
    {
        foreach (var (_, route) in _routes)
            if (!dispatchableOnly || DispatchableCategories.Contains(route.RouteType!)) result.Add(route);
    }

    public TrainData? GetEarliestArrival(int contentCategory, out TimeSpan arrivesIn)
    {
        arrivesIn = TimeSpan.MaxValue;
        int earliest = 0;
        foreach (var (id, route) in _routes)
        {
            if (route.HasArrived(Now) || route.ArrivalTime.IsNever() || route.GetContentCategory(Context) != contentCategory) continue;
            var remaining = route.ArrivalTime - Now;
            if (remaining < arrivesIn) (earliest, arrivesIn) = (id, remaining);
        }
        return earliest == 0 ? null : GetById(earliest);
    }

    /// <summary>
    /// Returns the latest arrival time; DateTime.MinValue if there is none. Trains on logistics tracks are ignored, since they never
    /// arrive.
    /// </summary>
    public DateTime GetLastArrivalTime()
    {
        var last = DateTime.MinValue;
        foreach (var (_, route) in _routes)
            if (route.RouteType != RouteCategory.LogisticsTrack && route.ArrivalTime > last) last = route.ArrivalTime;
        return last;
    }

    /// <summary>
    /// Returns how many articles a train would transport. Boosts of the article and of the destination's income count only for
    /// destinations, not for jobs.
    /// </summary>
    public int GetArticleAmountByTripTarget(TrainData train, ITripTarget tripTarget)
    {
        decimal amount = tripTarget.ConditionMultiplier * _statCalculator.GetBoostedPower(train);
        if (tripTarget is DestinationData destination)
            amount *= ArticleUtils.GetMultiplier(Context, destination.ArticleId)
                * Context.Get<BoostModel>().GetMultiplier(BoostCategory.DestinationIncome, destination.LocationId, Now);
        return amount.CeilToInt();
    }

    /// <summary>
    /// Dispatches the train now. If the boosted duration, in seconds, is 0, the trip takes as long as the target defines.
    /// </summary>
    public void SetOnTrip(int trainId, ITripTarget tripTarget, TrainLoad cargo, double boostedDuration)
    {
        var route = new TrainRoute();
        route.SetValues(tripTarget, Now, boostedDuration);
        SetOnTrip(trainId, route, cargo);
        TriggerEventAsync(new TrainEvents.OnTrainDispatched(trainId));
    }

    public void SetOnTrip(int trainId, TrainRoute route, TrainLoad cargo)
    {
        SetRoute(trainId, route);
        _cargos[trainId] = cargo;
    }

    public void SetRoute(int trainId, TrainRoute route) => _routes[trainId] = route;
    public void ClearRoute(int trainId) => _routes.Remove(trainId);

    /// <summary>Removes an amount from the train's cargo. If it belongs in the warehouse, the caller has to add it there.</summary>
    public void UnloadTrain(int trainId, int amount)
    {
        var load = _cargos.GetValueOrDefault(trainId);
        int unloaded = Math.Min(Math.Abs(amount), load.Amount);
        int rest = load.Amount - unloaded;
        if (rest < 1) _cargos.Remove(trainId);
        else _cargos[trainId] = load with { Amount = rest };
        TriggerEventAsync(new TrainEvents.OnTrainUnloaded(trainId, new Article(load.Id, unloaded), load.RequireCollect));
    }

    /// <summary>Ends the trip of a train that is back and empty.</summary>
    public bool TrySendTrainToDepot(int trainId)
    {
        if (!CanBeDispatched(trainId, Now)) return false;
        _routes.Remove(trainId);
        TriggerEventAsync(new TrainEvents.OnTrainSentToDepot(trainId));
        return true;
    }

    public bool UnloadAndTrySendToDepot(int trainId, int amount)
    {
        UnloadTrain(trainId, amount);
        return TrySendTrainToDepot(trainId);
    }

    /// <summary>
    /// Ends the trips of all trains that are back with nothing to unload. On a client, the world does this for each train.
    /// </summary>
    /// <param name="ago">How long the trains must have been back.</param>
    public void SendArrivedToDepot(TimeSpan ago = default)
    {
        var time = Now - ago;
        foreach (int id in _routes.Where(route => route.Value.HasArrived(time) && !RequireCollect(route.Key))
            .Select(route => route.Key).ToArray())
            UnloadAndTrySendToDepot(id, _cargos.GetValueOrDefault(id).Amount);
    }

    /// <summary>
    /// Discards the goods of an event that is over, since the warehouse no longer accepts them. Their trains are idle as soon as they are
    /// back.
    /// </summary>
    public void DiscardCargo(int eventId)
    {
        foreach (var (id, load) in _cargos.ToArray())
        {
            if (Context.Definitions.Get<ArticleDefinition>(load.Id).EventId != eventId) continue;
            _cargos[id] = load with { RequireCollect = false };
            if (GetRoute(id).HasArrived(Now)) UnloadAndTrySendToDepot(id, load.Amount);
        }
    }

    public void SpeedUpTrain(int trainId)
    {
        if (!_routes.TryGetValue(trainId, out var route)) return;
        route.ForceArrive(Now);
        _routes[trainId] = route;
        TriggerEventAsync(new TrainEvents.OnTrainSpedUp(trainId));
    }

    /// <summary>
    /// Whether a route leads to this target. For a guild's target, the train must have left after the player joined the guild: before, it
    /// went to the same place for their previous guild.
    /// </summary>
    bool LeadsTo(TrainRoute route, ITripTarget? target) => route.Matches(target)
        && (target!.ContentCategoryId != ContentCategory.Guild || route.DepartureTime >= Context.Get<GuildModel>().MemberSince);

    bool IsLoaded(int trainId) => !_cargos.GetValueOrDefault(trainId).IsEmpty();

    /// <summary>A loaded train without a route waits in every category.</summary>
    bool IsWaitingIn(int trainId, TrainLoad cargo, int contentCategory)
    {
        if (!_routes.TryGetValue(trainId, out var route)) return true;
        return route.HasArrived(Now)
            && !(route.RouteType == RouteCategory.Job && !cargo.RequireCollect)
            && IsOf(route, contentCategory);
    }

    bool IsOf(TrainRoute route, int contentCategory) =>
        contentCategory == ContentCategory.Any || route.GetContentCategory(Context) == contentCategory;
}
