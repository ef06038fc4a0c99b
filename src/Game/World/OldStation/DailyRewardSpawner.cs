namespace Hollowmere.World.OldStation;

/// <summary>Brings the gift of the day on a train of its own, which leaves when the player has taken it.</summary>
public sealed class DailyRewardSpawner : PromotionalTrainSpawner
{
    public const int DailyRewardTrainId = -100;

    DailyRewardData? Gift => Context.GetModel<IDailyRewardModel>().GetData();

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<DailyRewardEvents.OnDailyRewardClaimed>(_ => Trains.Get(DailyRewardTrainId)?.OnTrainUnloaded());
        if (IsOutdated(DailyRewardTrainId) && Trains.Get(DailyRewardTrainId) is { } stale && stale.Data.IsWaitingForUnload(Context.ServerTime))
            stale.OnTrainUnloaded();
        ScheduleOnNextTick(TrySpawn);
    }

    protected override bool IsOwn(int instanceId) => instanceId == DailyRewardTrainId;
    protected override bool IsOutdated(int instanceId) => Gift?.IsExpired(Context.ServerTime) != false;

    protected override void CreateMarker(AIWorldTrain train, Transform pivot) =>
        Context.Markers.Create<TrainUnloadMarker>(pivot)?.Init(train.Data, train.OnTrainClick);

    /// <summary>Opens the gift. The train stays, since the player may close the window without taking it.</summary>
    protected override void OnClicked(AIWorldTrain train)
    {
        if (Gift is { } gift) Context.Popups.Open(new DailyRewardParameters(gift));
    }

    void TrySpawn()
    {
        if (Gift is not { RewardDefinition: { } day } gift || gift.IsExpired(Context.ServerTime) || Trains.Exists(DailyRewardTrainId)) return;
        var from = gift.AvailableFrom > Context.ServerTime ? gift.AvailableFrom : Context.ServerTime;
        Spawn(
            Context.GetEngine(day.LocomotiveId, "Daily offer train"), DailyRewardTrainId,
            [.. day.WagonIds.Select(id => TrainWagonSelector.GetWagonAsset(id, Context))], Articles.Gift, from + ArrivalTime, gift.ExpiresAt,
            cargo: null);
    }
}
