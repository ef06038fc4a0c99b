using Corvane.Common.Localization;
using Corvane.Common.Utils;
using Hollowmere.Models;
using Hollowmere.Models.Jobs;

namespace Hollowmere.Ui;

/// <summary>Once all is delivered and the trains are back, the player collects what he has earned.</summary>
public sealed class JobCardCollectModule : JobCardModule
{
    [Wire] Text _completedText = null!;
    [Wire] ButtonBehaviour _button = null!;
    [Wire] UiRect _holder = null!;

    public override void Init(JobData job)
    {
        _holder.SetActive(job.IsCollectable(Context.ServerTime));
        _completedText.Value = (job.JobType.IsDepletable ? "GUI1725" : "GUI1268").Translate();
        _button.Init(() => Collect(job));
        _button.SetContent("GUI004".Translate());
    }

    void Collect(JobData job)
    {
        if (!job.IsCollectable(Context.ServerTime)) return;
        if (!Context.GameModel.CanAddReward(job.Reward))
        {
            Context.ScreenNavigator.ToFullWarehouse();
            return;
        }
        Context.Sounds.PlayAudioClip(GenericAudioClip.collect_clicked);
        Context.ProcessCommand(new CollectJobRewardInput(job.JobLocationId));
        Context.PlayerPrefs.SetJobRewardCollectedTimeOnLocation(job.JobLocationId, Context.ServerTime);
    }
}
