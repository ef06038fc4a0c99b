namespace Hollowmere.Models.Milestones;

public sealed class MilestoneChangedData : ICommandData
{
    public int MilestoneId { get; set; }
    public int MilestoneProgress { get; set; }
}

[BackendCommand("Milestone:Change")]
public sealed class MilestoneChanged : BackendCommandBase<GameModelContext, MilestoneChangedData>
{
    protected override void Execute(MilestoneChangedData data) =>
        Context.Get<MilestoneModel>().UpdateMilestoneProgress(data.MilestoneId, data.MilestoneProgress);
}
