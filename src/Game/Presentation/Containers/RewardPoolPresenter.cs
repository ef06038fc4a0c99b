using Corvane.Common.Localization;
using Hollowmere.Models;
using Hollowmere.Models.RewardPools;
using Hollowmere.Ui;

namespace Hollowmere.Presentation;

/// <summary>Shows the player what has been drawn for him; draws that come together are shown together.</summary>
public sealed class RewardPoolPresenter : ManagerBase
{
    public override void Init() => Listen<RewardPoolEvents.OnPoolReceived>(_ => Context.EnqueueAction(Show));

    void Show()
    {
        var draws = Context.GetModel<IRewardPoolModel>().GetRewards();
        if (draws.Count == 0) return;
        draws.Select(static draw => draw.Content).DeepMerge(out var content);
        Context.Popups.Open(new RewardReceivedParameters("GUI1533".Translate(), content));
        Context.ProcessCommand(new RemovePoolsInput([.. draws.Select(static draw => draw.InstanceId)]));
    }
}
