using Corvane.Common.Utils;
using Definitions;
using Hollowmere.Models;
using Hollowmere.Models.Jobs;
using Hollowmere.Models.UnlockedContents;

namespace Hollowmere.Ui;

/// <summary>Shows the player what he has got.</summary>
public sealed class RewardReceivedPopup : MerrowPopup<RewardReceivedParameters>
{
    [Wire] Text _headerText = null!;
    [Wire] RewardView _rewards = null!;
    [Wire] Button _collectButton = null!;
    [Wire, Plays("Show")] MotionGraph _rivu = null!;

    public override uint Priority => PopupPriority.Low;

    protected override void Init()
    {
        _headerText.Value = Parameters.MainText;
        _collectButton.SetOnClickListener(OnCollectClicked);
        _rewards.Init(new Reward(Parameters.Reward.SelectMany(Shown)));
        if (Parameters.ApplyBoosts) _rewards.Boostify();
        _rivu.StopAndSendEvent("Show");
    }

    protected override void OnClose()
    {
        base.OnClose();
        Parameters.OnClose?.Invoke();
    }

    /// <summary>The counters come back with the closing, so the flight follows it.</summary>
    void OnCollectClicked()
    {
        CloseSelf();
        _rewards.AnimateArticles();
    }

    /// <summary>Experience only as far as the player can still take it; nothing that he will find elsewhere.</summary>
    static IEnumerable<Item> Shown(Item item)
    {
        if (item.Id == ItemCategory.GenerateJob || IsTrack(item)) return [];
        if (item.Id != ItemCategory.Article || item.Value != Articles.Xp) return [item];
        int amount = Math.Min(item.Amount, Context.GetModel<IJobModel>().GetMaxJobXp());
        return amount >= 1 ? [item.WithAmount(amount)] : [];
    }

    static bool IsTrack(Item item) => item.Id == ItemCategory.UnlockedContent
        && Context.Definitions.Get<UnlockedContentDefinition>(item.Value).ContentCategory == UnlockedContentCategory.LogisticsTrack;
}
