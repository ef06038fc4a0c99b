namespace Hollowmere.Ui;

public static class RegionCollectExtensions
{
    /// <summary>
    /// Whether the player has to go to the job's place for its reward: the job completes a step of its region's quest that is to be seen on
    /// the map, and the player isn't there yet.
    /// </summary>
    public static bool ShouldForceRegionCollect(this IJob? job, PresentationContext context)
    {
        if (job is null || (job is JobData && context.Popups.IsVisible<TrainDispatchPopup>())) return false;
        var model = context.GameModel;
        return model.GetReadOnly<IJobLocationModel>().GetLine(job.JobLocation.Id) is { Sequence: 0 } line
            && model.Definitions.Find<RegionQuestDefinition>(job.JobLocation.Id) is { } quest
            && quest.Milestones.FirstOrDefault(step => step.MilestoneProgress == line.Level) is { ForceRegionCollect: true };
    }
}
