namespace Hollowmere.Ui;

/// <summary>One train, the line on which a trip of it pays most among those that have room, and what it brings back.</summary>
public readonly record struct FareTrip(TrainData Train, DestinationData Line, int Fare);

/// <summary>Knows on which line each train earns most by a single trip, as it counts for who is not there to send it again.</summary>
public sealed class FareGuide(PresentationContext context)
{
    /// <summary>A trip for which nobody stays awake.</summary>
    public static readonly TimeSpan Long = TimeSpan.FromHours(1);

    readonly ITrainModel _trains = context.GetModel<ITrainModel>();

    /// <summary>For the trains and dispatchers that are free now.</summary>
    public List<FareTrip> FindNow() => Find(IsFree, CountPlaces, context.Dispatchers.CountAvailable(ContentCategory.Regular));

    /// <summary>
    /// The long trips that can begin once those are home who will be soon, and how long until the last of them can: a train that is free
    /// already waits only for a dispatcher.
    /// </summary>
    public (List<FareTrip> Trips, TimeSpan Wait) FindSoon()
    {
        using var loan = ListPool<TrainData>.Get(out var coming);
        _trains.GetEnRoute(coming, ContentCategory.Regular);
        coming.RemoveAll(train => WaitFor(train) >= Long);
        var trips = Find(train => coming.Contains(train) || IsFree(train), CountPlaces, coming.Count)
            .FindAll(static trip => trip.Line.TravelDuration >= Long);
        var dispatchers = coming.Select(WaitFor).Order().Take(trips.Count);
        return (trips, trips.Select(trip => WaitFor(trip.Train)).Concat(dispatchers).DefaultIfEmpty().Max());
    }

    /// <summary>As if all were at home, with the dispatchers that stay. Those of the logistics centre stay there.</summary>
    public List<FareTrip> FindAll() => Find(
        train => _trains.GetRoute(train.InstanceId).RouteType != RouteCategory.LogisticsTrack,
        static line => line.Definition.TrainLimit,
        context.GetModel<IDispatcherModel>().GetPermanentSlots(ContentCategory.Regular));

    /// <summary>As it is best at this moment: since they were shown a train may have left, or a line have ended.</summary>
    public void SendAll()
    {
        foreach (var trip in FindNow())
            context.ProcessCommand(new DispatchTrainToDestinationInput(trip.Train.InstanceId, trip.Line.Definition.Id));
        context.Sounds.PlayAudioClip(GenericAudioClip.whistle);
    }

    bool IsFree(TrainData train) => _trains.CanBeDispatched(train.InstanceId, context.ServerTime);
    TimeSpan WaitFor(TrainData train) => _trains.GetRoute(train.InstanceId).ArrivalTime - context.ServerTime;
    int CountPlaces(DestinationData line) => line.GetTrainLimitCount(context.ServerTime);

    List<FareTrip> Find(Predicate<TrainData> isFree, Func<DestinationData, int> countPlaces, int dispatchers)
    {
        var calculator = new DestinationStateCalculator(context);
        using var loan = ListPool<TrainData>.Get(out var trains);
        _trains.GetTrains(trains, isFree);
        var (left, chosen) = (trains.ToHashSet(), new List<FareTrip>());
        foreach (var trip in calculator.FindLines().Where(line => !calculator.IsLocked(line))
            .SelectMany(line => trains.Where(train => line.IsTrainSuitable(train, context.GameModel))
                .Select(train => new FareTrip(train, line, _trains.GetArticleAmountByTripTarget(train, line))))
            .OrderByDescending(static trip => trip.Fare))
            if (chosen.Count < dispatchers
                && (!trip.Line.IsTrainLimited() || chosen.Count(one => one.Line == trip.Line) < countPlaces(trip.Line))
                && left.Remove(trip.Train))
                chosen.Add(trip);
        return chosen;
    }
}
