namespace Hollowmere.Ui;

/// <summary>
/// One train, the line on which a single trip of this train earns most, and the fare of that trip. Lines without room for another train are
/// left out.
/// </summary>
public readonly record struct FareTrip(TrainData Train, DestinationData Line, int Fare);

/// <summary>
/// Finds the line on which each train earns most with a single trip. That is what counts for a player who isn't there to send it again.
/// </summary>
public sealed class FareGuide(PresentationContext context)
{
    /// <summary>
    /// Finds the trips as if all trains were at home, with only the permanent dispatchers. Trains of the logistics centre stay there.
    /// </summary>
    public List<FareTrip> FindAll()
    {
        var (model, calculator) = (context.GetModel<ITrainModel>(), new DestinationStateCalculator(context));
        int dispatchers = context.GetModel<IDispatcherModel>().GetPermanentSlots(ContentCategory.Regular);
        using var loan = ListPool<TrainData>.Get(out var trains);
        model.GetTrains(trains, train => model.GetRoute(train.InstanceId).RouteType != RouteCategory.LogisticsTrack);
        var (left, chosen) = (trains.ToHashSet(), new List<FareTrip>());
        foreach (var trip in calculator.FindLines().Where(line => !calculator.IsLocked(line))
            .SelectMany(line => trains.Where(train => line.IsTrainSuitable(train, context.GameModel))
                .Select(train => new FareTrip(train, line, model.GetArticleAmountByTripTarget(train, line))))
            .OrderByDescending(static trip => trip.Fare))
            if (chosen.Count < dispatchers
                && (!trip.Line.IsTrainLimited() || chosen.Count(one => one.Line == trip.Line) < trip.Line.Definition.TrainLimit)
                && left.Remove(trip.Train))
                chosen.Add(trip);
        return chosen;
    }
}
