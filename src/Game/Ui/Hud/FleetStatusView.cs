using Corvane.Common.Utils;
using Hollowmere.Models;
using Hollowmere.Models.Trains;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>On the button to the fleet: how many trains wait to be unloaded, else when the next one is back.</summary>
public sealed class FleetStatusView : RefreshingView
{
    [Wire] UiRect _timeHolder = null!;
    [Wire] CountdownBehaviour _countdown = null!;

    protected override void WhenCreated()
    {
        RefreshOn<TrainEvents.OnTrainDispatched>();
        RefreshOn<TrainEvents.OnTrainUnloaded>();
        RefreshOn<TrainEvents.OnTrainSentToDepot>();
        RefreshOn<ActiveTrainManager.OnTrainTripFinishedEvent>();
    }

    protected override void Refresh()
    {
        var trains = Context.GetModel<ITrainModel>();
        int waiting = trains.CountWaitingForUnload(ContentCategory.Regular);
        bool isComing = trains.GetEarliestArrival(ContentCategory.Regular, out var arrivesIn) != null && arrivesIn > TimeSpan.Zero;
        Context.GameNotifications[Notification.WaitingTrains] = waiting;
        _timeHolder.SetActive(isComing && waiting == 0);
        if (isComing && waiting == 0) _countdown.Init(Context.ServerTime + arrivesIn, "0s");
    }
}
