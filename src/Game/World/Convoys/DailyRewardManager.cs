using Hollowmere.Models.DailyRewards;
using Hollowmere.Models.Trains;
using Hollowmere.Presentation;
using Hollowmere.Ui;

namespace Hollowmere.World;

/// <summary>Brings the gift of the day to the station, on a train of its own.</summary>
public sealed class DailyRewardManager : OrvelKestraBehavior<PresentationContext>
{
    [Wire] PlayerTrainsManager _playerTrains = null!;

    bool _hasCome;

    protected override void WhenEnabled()
    {
        RegisterEvent<ConvoyEvents.OnTaskDone>(OnTaskDone);
        ScheduleOnNextTick(TrySpawn);
    }

    protected override void WhenDisabled()
    {
        UnregisterEvent<ConvoyEvents.OnTaskDone>(OnTaskDone);
        Unschedule(TrySpawn);
    }

    /// <summary>A train may have come to rest, and can make room now.</summary>
    void OnTaskDone(ConvoyEvents.OnTaskDone e) => TrySpawn();

    void TrySpawn()
    {
        var now = Context.ServerTime;
        if (_hasCome || Context.GetModel<IDailyRewardModel>().GetData() is not { RewardDefinition: { } day } gift) return;
        if (gift.IsValid(now)) _hasCome = _playerTrains.BringGuest(TrainOf(day), ConvoyInteraction.DailyReward) != null;
        else if (!gift.IsExpired(now)) ScheduleOnce(TrySpawn, gift.AvailableFrom.AddSeconds(1) - now);
    }

    ConvoyParameters TrainOf(DailyRewardDefinition day) => Context.Definitions.Get<TrainDefinition>(day.LocomotiveId)
        .ConvoyOf([.. day.WagonIds.Select(id => Context.Definitions.Get<WagonDefinition>(id).AssetName)], Transform);
}

/// <summary>The train waits until its gift is taken, or the day is over.</summary>
sealed class DailyRewardInteractionHandler : ConvoyInteractionHandler
{
    DailyRewardData? Gift => Context.GetModel<IDailyRewardModel>().GetData();

    public override void Start()
    {
        Convoy.ClickHandler!.SetOnClickOverride(OnTrainClicked);
        Context.Markers.Create<DailyRewardMarker>(Convoy.MarkerParent!)?.Init((Action)OpenDailyReward);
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
