namespace Hollowmere.Ui;

public sealed class JobCardRewardsModule : JobCardModule
{
    [Wire] RewardView _reward = null!;
    [Wire] UiRect _holder = null!;

    /// <summary>What a market pays for each unit of goods.</summary>
    [Wire] TripTargetMultiplierView? _conversion;

    /// <summary>Whether to hide the reward once it can be collected: it is then shown elsewhere, and larger.</summary>
    [Wire] bool _onlyWhileDue;

    /// <summary>Whether to show everything that would be paid now, including the bonus for being in time.</summary>
    [Wire] bool _withBonus;

    public override void Init(JobData job)
    {
        bool hasContent = (RewardUtils.GetContent(job.Reward) & _reward.VisibleContent) != 0;
        bool isShown = hasContent && !(_onlyWhileDue && job.IsCollectable(Context.ServerTime));
        _holder.SetActive(isShown);
        if (!isShown) return;
        var pay = _withBonus ? job.GetPay(Context.ServerTime) : job.Reward;
        _reward.Init(Context.WithoutLostXp(pay.Normalize()));                      // in the order in which the player will get it
        _reward.Boostify();
        _conversion?.Init(job);
    }
}
