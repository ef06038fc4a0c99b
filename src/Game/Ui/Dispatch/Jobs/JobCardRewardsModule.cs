namespace Hollowmere.Ui;

/// <summary>What the job pays, without a new line: its small picture says nothing without its name.</summary>
public sealed class JobCardRewardsModule : JobCardModule
{
    [Wire] RewardView _reward = null!;
    [Wire] UiRect _holder = null!;

    /// <summary>What a market pays for each unit of goods.</summary>
    [Wire] TripTargetMultiplierView? _conversion;

    public override void Init(JobData job)
    {
        bool hasContent = (RewardUtils.GetContent(job.Reward) & _reward.VisibleContent) != 0;
        _holder.SetActive(hasContent);
        if (!hasContent) return;
        var pay = job.IsCollectable(Context.ServerTime) ? job.GetPay(Context.ServerTime) : job.Reward;     // with the bonus for being in time
        var items = Context.WithoutLostXp(pay.Normalize());                        // in the order in which the player will get them
        _reward.Init(new Reward(items.Where(static item => item.Id != ItemCategory.UnlockedContent)));
        _reward.Boostify();
        _conversion?.Init(job);
    }
}
