namespace Hollowmere.Ui;

/// <summary>What the job pays.</summary>
public sealed class JobCardRewardsModule : JobCardModule
{
    [Wire] RewardView _reward = null!;
    [Wire] UiRect _holder = null!;

    public override void Init(JobData job)
    {
        bool hasContent = (RewardUtils.GetContent(job.Reward) & _reward.VisibleContent) != 0;
        _holder.SetActive(hasContent);
        if (!hasContent) return;
        _reward.Init(job.Reward.ClampXp(Context.GetModel<IJobModel>().GetMaxJobXp()));
        _reward.Boostify();
    }
}
