namespace Hollowmere.Ui;

/// <summary>Sells a pass: the prize for which it is bought stands large beside all others.</summary>
public abstract class PassPopup<TData> : PassOfferPopup<TData>
{
    [Wire] BestPrize _best = null!;
    [Wire] Text _messageText = null!;
    [Wire] EventPassSettings _settings = null!;

    /// <summary>The premium track.</summary>
    protected abstract MilestoneData Track { get; }

    /// <summary>All prizes but the best, which is shown by itself; only the best if there is nothing else.</summary>
    protected override Reward Prizes
    {
        get
        {
            var (all, best) = (InReach, Best);
            return all.Count() > 1 ? new(all.Where(item => item != best)) : all;
        }
    }

    /// <summary>The text above the prizes.</summary>
    protected virtual string Message => !Track.IsLastRewardInReach(Context) || Track.IsNearlyOver(Context)
        ? "pass.reached_so_far".Translate(Track.CountReached(), Track.RewardDefinitions.Count)
        : "pass.and_all_this".Translate();

    /// <summary>Whether the best prize is the only one in reach.</summary>
    protected bool IsOnlyPrize => InReach.Count() == 1;

    protected BestPrize BestPrize => _best;

    Reward InReach => Track.SelectShownRewards(_settings, Context);

    /// <summary>The reward of the last mark or, once the event has ended, of the last one that the player has reached.</summary>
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
        RegisterEvent<UnlockedContentEvents.OnUnlockClaimed>(CloseWhenOwned);
    }

    /// <summary>Closes the popup when the player gets what it sells in another way, such as with a gift.</summary>
    void CloseWhenOwned(UnlockedContentEvents.OnUnlockClaimed e)
    {
        if (e.UnlockId == Track.Definition.UnlockedById || e.UnlockId == Track.DeluxeUnlockId(Context)) CloseAlone();
    }
}
