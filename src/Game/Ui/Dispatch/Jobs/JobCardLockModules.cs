namespace Hollowmere.Ui;

/// <summary>Covers a job whose goods the player does not know yet.</summary>
public sealed class JobCardLevelLockedModule : JobCardModule
{
    [Wire] Text _levelText = null!;
    [Wire] UiRect _holder = null!;

    public override void Init(JobData job)
    {
        _holder.SetActive(IsProductLocked(job, out int level));
        _levelText.Value = "GUI011".Translate(level);
    }
}

/// <summary>Shows that the player has no suitable train for the job, and leads to one.</summary>
public sealed class JobCardTrainLockedModule : JobCardModule
{
    [Wire] Button _button = null!;
    [Wire] UiRect _lockedHolder = null!;

    public override void Init(JobData job)
    {
        bool isLocked = !job.IsFinished() && !IsProductLocked(job) && job.IsTrainLocked(Context);
        _lockedHolder.SetActive(isLocked);
        _button.SetActive(isLocked);
        _button.SetOnClickListener(() =>
            Context.ScreenNavigator.ToLocation(job, LocationParameters.OpenAndZoomIn, InterstitialPlacement.JobToRegion));
    }
}
