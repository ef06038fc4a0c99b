using Corvane.Common.Utils;
using Hollowmere.Models.Jobs;
using Hollowmere.Models.Trains;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>Which trains are listed, and under which heading.</summary>
public sealed partial class DepotPopup
{
    const string OnTrack = "depot.tracks", Owned = "depot.owned", Missing = "GUI121";

    static readonly string[] Headings = [OnTrack, Owned, Missing];

    void UpdateTrains()
    {
        Presenter.InitRegionalTrains(_regionPanel.Selected, _filter);
        using var loan = ListPool<CompositeTrainData>.Get(out var trains);
        trains.AddRange(Presenter.SortedTrains);
        if (_tripTarget is JobData job) KeepSuitable(trains, job);
        _tripTarget = null;                                              // the next time the player sees them all
        using var other = ListPool<ITrainListEntry>.Get(out var entries);
        foreach (var group in trains.GroupBy(HeadingOf).OrderBy(static group => Array.IndexOf(Headings, group.Key)))
        {
            entries.Add(new TrainListHeading(group.Key, group.Count()));
            entries.AddRange(group.Select(CreateTrainViewParameters));
        }
        _trainsLayout.Set(entries);
        _trainsLayout.ScrollRect.VerticalPosition = 1;
        _noTrains.SetActive(trains.Count == 0);
        _filterNotification.SetActive(!_filter.IsEmpty);
    }

    static void KeepSuitable(List<CompositeTrainData> trains, JobData job)
    {
        var suitable = Trains.GetSuitableTrainsForTripTarget(job, filterDispatchable: false, ordered: false).ToHashSet();
        trains.RemoveAll(one =>
            one.Train == null || !suitable.Contains(one.Train) || !Trains.CanBeDispatched(one.Train.InstanceId, Context.ServerTime));
    }

    /// <summary>Trains on a logistics track stand apart: they cannot be sent elsewhere.</summary>
    static string HeadingOf(CompositeTrainData data)
    {
        if (data.Train is not { } train) return Missing;
        return Trains.GetRoute(train.InstanceId).RouteType == RouteCategory.LogisticsTrack ? OnTrack : Owned;
    }

    static ITrainListEntry CreateTrainViewParameters(CompositeTrainData data)
    {
        var definition = Context.Definitions.Get<TrainDefinition>(data.DefinitionId);
        return new TrainItemParameters(
            data, () => Context.ScreenNavigator.NavigateToTrainView(definition, data.Train, showNavigation: true), TrainItemOptions.All);
    }
}
