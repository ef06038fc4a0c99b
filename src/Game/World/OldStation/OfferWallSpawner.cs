/*
 * Turns the offer wall's reminder into a train with a fixed id. Enabling, a new reminder and the
 * wall becoming available all lead to ScheduleTrain, which keeps one TrySpawn pending. TrySpawn
 * sends the train through the base class, whose event handlers call back here for marker and
 * click.
 */
namespace Hollowmere.World.OldStation;

/// <summary>Reminds the player of the partners' offers by a train. During a promotion, the train is twice as long.</summary>
public sealed class OfferWallSpawner : PromotionalTrainSpawner
{
    public const int OfferWallTrainId = -200;

    static readonly TimeSpan WallArrivalTime = TimeSpan.FromSeconds(30);

    /// <summary>The time of the last reminder for which a train has come.</summary>
    DateTime? _reminded;

    IOfferWallModel Wall => Context.GetModel<IOfferWallModel>();

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<OfferWallEvents.OnOfferWallReminderReceived>(e => ScheduleTrain(e.SpawnsAt));
        RegisterEvent<AdEvents.OnOfferWallAvailable>(OnOfferWallAvailable);
        ScheduleTrain(Wall.Reminder?.SpawnsAt);
    }

    protected override bool IsOwn(int instanceId) => instanceId == OfferWallTrainId;
    protected override bool IsOutdated(int instanceId) => false;

    protected override void CreateMarker(AIWorldTrain train, Transform pivot) =>
        Context.Markers.Create<OfferWallMarker>(pivot)?.Init(Context.OfferWall.GetMultiplierText(), train.OnTrainClick);

    protected override void OnClicked(AIWorldTrain train)
    {
        Context.OpenOfferWallOfTrain();
        train.OnTrainUnloaded();
    }

    void ScheduleTrain(DateTime? spawnsAt)
    {
        // A due time equal to _reminded has had its train, so repeated availability events bring
        // no second one.
        if (spawnsAt is not { } due || due == _reminded) return;
        // A newer due time replaces the pending one; one already past gives a delay of 0.
        Unschedule(TrySpawn);
        ScheduleOnce(TrySpawn, Math.Max(0, (due - Context.ServerTime).TotalSeconds));
    }

    void OnOfferWallAvailable(AdEvents.OnOfferWallAvailable e)
    {
        if (e.Available) ScheduleTrain(Wall.Reminder?.SpawnsAt);
    }

    void TrySpawn()
    {
        // Returning before _reminded is set lets a later availability event schedule the same
        // reminder again.
        if (!OfferWallTrainSpawner.IsAvailable(Context) || Trains.Exists(OfferWallTrainId)) return;
        _reminded = Wall.Reminder?.SpawnsAt;
        // Without a promotion, the stay ends 195 s after this call (15 s + 3 min), 165 s after
        // arrival.
        Spawn(
            OfferWallTrainSpawner.GetEngine(Context), OfferWallTrainId, OfferWallTrainSpawner.SelectWagons(Context), Articles.Gems, Context.ServerTime + WallArrivalTime,
            GetEndOfStay(Wall.Promotion?.AvailableTo ?? DateTime.MaxValue));
        Context.ReportOfferWallTrain();
    }
}
