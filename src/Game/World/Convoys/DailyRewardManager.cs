namespace Hollowmere.World;

/// <summary>Brings the gift of the day to the station, on a train of its own.</summary>
public sealed class DailyRewardManager : OrvelKestraBehavior<PresentationContext>
{
    [Wire] PlayerTrainsManager _playerTrains = null!;
    [Wire] ConvoyInstancesManager _instancesManager = null!;

    /// <summary>The start time of the gift whose train has come.</summary>
    DateTime _shown;

    protected override void WhenEnabled() => Schedule(TrySpawn, 1, 1);

    /// <summary>Brings the gift when it is available and there is a platform for its train.</summary>
    void TrySpawn()
    {
        if (Context.GetModel<IDailyRewardModel>().GetData() is not { RewardDefinition: { } day } gift || gift.AvailableFrom == _shown)
            return;
        if (!gift.IsValid(Context.ServerTime) || _playerTrains.FindGuestPlatform() is not { } platform) return;
        if (_instancesManager.Spawn(TrainOf(day), platform) is not { } convoy) return;
        _playerTrains.Receive(convoy.WithInteraction(ConvoyInteraction.DailyReward), platform);
        _shown = gift.AvailableFrom;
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
