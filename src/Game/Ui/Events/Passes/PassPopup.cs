namespace Hollowmere.Ui;

/// <summary>Sells a pass: the prize for which it is bought stands large beside all others.</summary>
public abstract class PassPopup<TData> : PassOfferPopup<TData>
{
    [Wire] BestPrize _best = null!;
    [Wire] Text _messageText = null!;

    /// <summary>The premium one.</summary>
    protected abstract MilestoneData Track { get; }

    /// <summary>All but the best, which is shown by itself, unless there is nothing else.</summary>
    protected override Reward Prizes
    {
        get
        {
            var (all, best) = (InReach, Best);
            return all.Count() > 1 ? new(all.Where(item => item != best)) : all;
        }
    }

    /// <summary>What stands over the prizes.</summary>
    protected virtual string Message => !Track.IsLastRewardInReach(Context) || Track.IsNearlyOver(Context)
        ? "pass.reached_so_far".Translate(Track.CountReached(), Track.RewardDefinitions.Count)
        : "pass.and_all_this".Translate();

    /// <summary>Nothing else is in reach.</summary>
    protected bool IsOnlyPrize => InReach.Count() == 1;

    protected BestPrize BestPrize => _best;

    Reward InReach => Track.RewardsInReach(Context);

    /// <summary>What the last mark gives; once the event has ended, the last that he has reached.</summary>
    Item Best
    {
        get
        {
            var last = Track.RewardDefinitions[^1].Reward.First();
            return InReach.FirstOrDefault(item => (item.Id, item.Value) == (last.Id, last.Value), InReach[^1]);
        }
    }

    /// <summary>What stands behind the best prize, if that is not an engine.</summary>
    protected virtual string? Place => null;

    protected override void Init()
    {
        base.Init();
        _best.Init(Best, Track.IsLastRewardInReach(Context), Place);
        _messageText.Value = Message;
    }
}
