using Corvane.Common.Utils;
using Hollowmere.Models.Jobs;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>Leads to a customer who waits for a single train.</summary>
public sealed class RegionCardJobView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _contractorImage = null!;

    /// <summary>Empties until the job begins.</summary>
    [Wire] Image _cooldownImage = null!;
    [Wire] Button _jobButton = null!;

    JobData? _job;

    public void Init(JobData job)
    {
        _job = job;
        Context.Assets.LoadSprite(_contractorImage, job.JobLocation.Contractor);
        _jobButton.SetOnClickListener(() => Context.ScreenNavigator.NavigateToLocation(job.LocationId, LocationParameters.ZoomIn));
    }

    protected override void EveryFrame()
    {
        if (!UpdateState.LowPriorityPrimeUpdate || _job == null) return;
        double left = (_job.UnlocksAt - Context.ServerTime).TotalSeconds;
        _cooldownImage.SetActive(left > 0);
        _cooldownImage.Fill = (float)(left / Math.Max(_job.JobType.WaitTimeInSeconds, 1));
    }
}
