namespace Hollowmere.World;

/// <summary>Brings the gift of the day to the station, on a train of its own.</summary>
public sealed class DailyRewardManager : OrvelKestraBehavior<PresentationContext>
{
    [Wire] TrainsForUnloadManager _trainsForUnload = null!;
    [Wire] ConvoyInstancesManager _instancesManager = null!;

    bool _hasCome;

    protected override void WhenEnabled()
    {
        RegisterEvent<ConvoyEvents.OnStationAssignmentReleased>(_ => TrySpawn());
        RegisterEvent<ConvoyEvents.OnTaskDone>(_ => TrySpawn());         // a train that has become idle can make room for this one
        TrySpawn();
    }

    /// <summary>Brings the gift, if it is available and there is a platform for its train.</summary>
    void TrySpawn()
    {
        if (_hasCome || Context.GetModel<IDailyRewardModel>().GetData() is not { RewardDefinition: { } day } gift) return;
        if (!gift.IsValid(Context.ServerTime))
        {
            if (!gift.IsExpired(Context.ServerTime)) ScheduleOnce(TrySpawn, gift.AvailableFrom - Context.ServerTime);
            return;
        }
        if (_trainsForUnload.FindGuestPlatform() is not { } platform) return;
        if (_instancesManager.Spawn(TrainOf(day), platform) is not { } convoy) return;
        _trainsForUnload.Receive(convoy.WithInteraction(ConvoyInteraction.DailyReward), platform);
        _hasCome = true;
    }

    ConvoyParameters TrainOf(DailyRewardDefinition day) => Context.GetEngine(day.LocomotiveId)
        .ConvoyOf([.. day.WagonIds.Select(id => TrainWagonSelector.GetWagonAsset(id, Context))], Transform);
}

/// <summary>The train waits until its gift is taken, or the day is over.</summary>
sealed class DailyRewardInteractionHandler : ConvoyInteractionHandler
{
    DailyRewardData? Gift => Context.GetModel<IDailyRewardModel>().GetData();

    public override void Start()
    {
        Convoy.ClickHandler!.SetOnClickOverride(OnTrainClicked);
        Context.Markers.Create<DailyRewardMarker>(Convoy.MarkerParent!, (Action)OpenDailyReward);
    }

    public override void Tick()
    {
        if (Gift?.IsValid(Context.ServerTime) != true) Finish();
    }

    void OnTrainClicked()
    {
        if (Context.Input.IsWorldObjectSelectable()) OpenDailyReward();
    }

    void OpenDailyReward() => Context.Popups.Open(new DailyRewardParameters(Gift!));
}
