namespace Hollowmere.Ui;

/// <summary>Covers a job whose goods the player does not know yet, and darkens its card.</summary>
public sealed class JobCardLevelLockedModule : JobCardModule
{
    [Wire] Text _levelText = null!;
    [Wire] UiRect _holder = null!;
    [Wire] Image _backgroundImage = null!;
    [Wire] JobCardSettings _settings = null!;

    public override void Init(JobData job)
    {
        bool isLocked = IsProductLocked(job, out int level);
        _holder.SetActive(isLocked);
        _levelText.Value = "GUI011".Translate(level);
        if (isLocked) _backgroundImage.Color = _settings.LockedColor;
    }
}

/// <summary>Shows that the player has no suitable train for the job, and leads to one.</summary>
public sealed class JobCardTrainLockedModule : JobCardModule
{
    [Wire] Button _button = null!;
    [Wire] UiRect _lockedHolder = null!;

    /// <summary>The customer's portrait. It is grey while the player has no suitable train.</summary>
    [Wire] Image _contractorImage = null!;

    public override void Init(JobData job)
    {
        bool isLocked = !job.IsFinished() && !IsProductLocked(job) && job.IsTrainLocked(Context);
        _lockedHolder.SetActive(isLocked);
        _button.SetActive(isLocked);
        _contractorImage.Effect = isLocked ? UiLook.Gray : UiLook.Plain;
        _button.SetOnClickListener(() =>
            Context.ScreenNavigator.ToLocation(job, LocationParameters.OpenAndZoomIn, InterstitialPlacement.JobToRegion));
    }
}
