namespace Hollowmere.Ui;

/// <summary>Lets a button wait until a reward of a milestone has been collected.</summary>
public sealed class WaitForMilestoneCollect(PresentationContext context, int rewardPassId) : LoadingButtonStrategy(context)
{
    protected override void Enable() => RegisterEvent<MilestoneEvents.OnMilestoneCollected>(e =>
    {
        if (e.MilestoneData.Id == rewardPassId) OnLoadingFinished?.Invoke();
    });
}
