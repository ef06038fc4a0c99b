namespace Hollowmere.Ui;

public enum DestinationState { Ready, Collectable, Cooldown, NoDispatcher, NoTrainAvailable, NoTrainsAssigned, Locked, EnRoute }

/// <summary>One line of the departure board.</summary>
/// <param name="State">What can be done.</param>
/// <param name="Train">The train that is back, under way, or would leave next.</param>
public readonly record struct DestinationRowParameters(DestinationData Data, DestinationState State, TrainData? Train = null)
{
    public void Dispatch(PresentationContext context) =>
        context.ProcessCommand(new DispatchTrainToDestinationInput(Train!.InstanceId, Data.Definition.Id));

    /// <summary>Collects the fares of all trains that are back from this destination.</summary>
    /// <param name="from">Where the gold begins to fly.</param>
    public void Collect(PresentationContext context, Vector3 from) =>
        context.Unload(context.GetModel<ITrainModel>().FindArrivedFrom(Data), from);
}

/// <summary>
/// Determines what can be done with each of several destinations. A destination can only use the dispatchers that better-paying ones leave.
/// </summary>
public sealed class DestinationStateCalculator(PresentationContext context)
{
    readonly ITrainModel _trainModel = context.GetModel<ITrainModel>();

    public bool IsLocked(DestinationData data) =>
        (data.Definition.HasCustomUnlock && !context.GetModel<IUnlockedContentModel>().IsClaimed(data.Definition.UnlockedBy, out _))
        || context.GetModel<IPlayerModel>().Level < data.Definition.Region?.LevelFrom
        || (data.IsTemporary && !data.IsVisible(context.GameModel));

    /// <summary>Whether the destination's region is still closed, and none of its trains is out.</summary>
    public bool IsFarAway(DestinationData data) =>
        context.GetModel<IPlayerModel>().Level < data.Definition.Region?.LevelFrom && !HasTrain(data);

    /// <summary>
    /// Returns all passenger destinations: the newest region first, and in it the line whose trips pay most. Those that are still locked
    /// come last, in the order of their levels.
    /// </summary>
    public List<DestinationData> FindLines() =>
    [
        .. (context.Definitions.Get<DestinationDefinition>(static row => row.ArticleId == Articles.Gold) ?? [])
            .Select(row => context.GetModel<IDestinationModel>().ById(row.Id)).OfType<DestinationData>()
            .Where(static one => one.ContentCategoryId == ContentCategory.Regular)
            .Where(IsShown)
            .OrderBy(IsLocked)
            .ThenBy(one => IsLocked(one) ? one.LevelDefinition.LevelFrom : -one.Definition.Region!.Ordering)
            .ThenByDescending(static one => one.RewardMultiplier),
    ];

    /// <summary>Whether a destination is listed. A temporary one whose time is over stays until its train has been unloaded.</summary>
    public bool IsShown(DestinationData one) => !one.IsTemporary || one.IsVisible(context.GameModel) || HasTrain(one);

    /// <summary>
    /// Returns what can be done with each destination. If there are too few dispatchers, they are for the trips that pay most. A train that
    /// is already proposed for one line is proposed for a second line only if that line has no other train.
    /// </summary>
    public List<DestinationRowParameters> GetStates(IEnumerable<DestinationData> destinations)
    {
        var (rows, promised) = (new List<DestinationRowParameters>(), new HashSet<TrainData>());
        foreach (var data in destinations)
        {
            rows.Add(GetState(data, promised));
            if (rows[^1].State == DestinationState.Ready) promised.Add(rows[^1].Train!);
        }
        var leaving = rows.Where(static row => row.State == DestinationState.Ready)
            .OrderByDescending(row => _trainModel.GetArticleAmountByTripTarget(row.Train!, row.Data)).Select(static row => row.Train).Distinct()
            .Take(context.Dispatchers.CountAvailable(ContentCategory.Regular)).ToHashSet();
        return rows.ConvertAll(row => row.State != DestinationState.Ready || leaving.Contains(row.Train)
            ? row
            : row with { State = DestinationState.NoDispatcher });
    }

    /// <summary>
    /// Whether a train is on its way, or back and not unloaded yet. That is possible even if the destination has closed meanwhile.
    /// </summary>
    public bool HasTrain(DestinationData data) => _trainModel.FindArrivedFrom(data).Count > 0 || _trainModel.GetEnRouteTo(data) != null;

    DestinationRowParameters GetState(DestinationData data, HashSet<TrainData> promised)
    {
        if (_trainModel.FindArrivedFrom(data) is [var arrived, ..]) return new(data, DestinationState.Collectable, arrived);
        if (_trainModel.FindNextFrom(data) is { } away) return new(data, DestinationState.EnRoute, away);
        if (IsLocked(data)) return new(data, DestinationState.Locked);
        if (data.IsTrainLimitReached(context.ServerTime)) return new(data, DestinationState.Cooldown);
        if (data.PreferredTrains is not { Count: > 0 } preferred) return new(data, DestinationState.NoTrainsAssigned);
        var best = preferred.Select(_trainModel.GetById).OfType<TrainData>()
            .Where(train => _trainModel.CanBeDispatched(train.InstanceId, context.ServerTime))
            .MaxBy(train => (!promised.Contains(train), _trainModel.StatCalculator.GetBoostedPower(train)));
        return new(data, best == null ? DestinationState.NoTrainAvailable : DestinationState.Ready, best);
    }
}

public static class ArrivedTrainsExtensions
{
    /// <summary>
    /// Returns the trains that are back from a destination and not unloaded yet. There can be several, each with its fare.
    /// </summary>
    public static List<TrainData> FindArrivedFrom(this ITrainModel trains, DestinationData data)
    {
        var waiting = new List<TrainData>();
        trains.GetWaitingForUnload(waiting, ContentCategory.Regular);
        waiting.RemoveAll(train => trains.GetRoute(train.InstanceId) is not { RouteType: RouteCategory.Destination } route
            || route.DefinitionId != data.Definition.Id);
        return waiting;
    }

    /// <summary>Returns the train that will be back first, if any is under way.</summary>
    public static TrainData? FindNextFrom(this ITrainModel trains, DestinationData data) =>
        trains.FindAwayTo(data).MinBy(train => trains.GetRoute(train.InstanceId).ArrivalTime);

    public static List<TrainData> FindAwayTo(this ITrainModel trains, DestinationData data)
    {
        var away = new List<TrainData>();
        trains.GetEnRouteTo(away, data);
        return away;
    }
}
