namespace Hollowmere.Ui;

/// <summary>What the job pays, without a new line: its small picture says nothing without its name.</summary>
public sealed class JobCardRewardsModule : JobCardModule
{
    [Wire] RewardView _reward = null!;
    [Wire] UiRect _holder = null!;

    /// <summary>Shows the reward instead if it has more than five items, for which the usual view has no room.</summary>
    [Wire] RewardView? _longReward;

    /// <summary>What a market pays for each unit of goods.</summary>
    [Wire] TripTargetMultiplierView? _conversion;

    /// <summary>Shown while a market waits for its train: a smaller one than the player's best earns less.</summary>
    [Wire] UiRect? _atMost;

    public override void Init(JobData job)
    {
        var pay = job.IsCollectable(Context.ServerTime) ? job.GetPay(Context.ServerTime) : job.Reward;     // with the bonus for being in time
        var items = Context.WithoutLostXp(pay.Normalize());                        // in the order in which the player will get them
        Reward shown = new(items.Where(static item => item.Id != ItemCategory.UnlockedContent));
        _holder.SetActive(!shown.IsEmpty());
        bool isLong = _longReward.Alive() && shown.Count() > 5;
        _reward.SetActive(!isLong);
        _longReward.SetActiveSafe(isLong);
        var view = isLong ? _longReward! : _reward;
        view.Init(shown);
        view.Boostify();
        _conversion?.Init(job);
        _atMost.SetActiveSafe(job.JobType.IsSingleExpedition && !job.IsFinished());
    }
}
