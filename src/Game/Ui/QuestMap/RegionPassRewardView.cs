namespace Hollowmere.Ui;

/// <summary>One mark of a region pass. They are claimed in their order.</summary>
public sealed class RegionPassRewardView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _markText = null!;
    [Wire] RewardView _rewards = null!;
    [Wire] Button _claimButton = null!;
    [Wire] StateMachineComponent _looks = null!;

    public void Init(MilestoneData pass, MilestoneRewardDefinition mark, bool hasPass)
    {
        _markText.Value = mark.MarkAmount.Percent();
        _rewards.Init(mark.ScaledReward(Context));
        _claimButton.SetOnClickListener(() => Claim(pass, mark));
        _looks.SetState("Plain");
        if (mark.Level <= pass.ClaimedMilestoneLevel) _looks.SetState("Claimed");
        else if (!hasPass || mark.MarkAmount > pass.Progress) _looks.SetState("Ahead");
        else _looks.SetState(mark == pass.NextToClaim ? "Claimable" : "Reached");
    }

    void Claim(MilestoneData pass, MilestoneRewardDefinition mark)
    {
        if (mark != pass.NextToClaim) return;
        Context.ProcessCommand(new CollectMilestoneCommandInput(pass.Id));
        _rewards.AnimateArticles();
        if (mark.Reward.HasItems(ItemCategory.DestinationMultiplier))    // no counter tells of it
            Context.Popups.Open(new RewardReceivedParameters("GUI182".Translate(), mark.Reward));
    }
}
