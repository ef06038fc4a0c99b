namespace Hollowmere.Ui;

/// <summary>Gives the card the colour of its kind of job.</summary>
public sealed class JobCardVisualsModule : JobCardModule
{
    [Wire] Image _backgroundImage = null!;

    public override void Init(JobData job) => _backgroundImage.Color = job.JobType.CardBackgroundColor;
}
