namespace Hollowmere.Models.Jobs;

public interface IJobLocationModel : IReadOnlyModel
{
    /// <summary>Null when the place has no line.</summary>
    JobLocationLineData? GetLine(int jobLocationId);
}

/// <summary>The player's position on the line of each job location. Only the server advances it.</summary>
[Model("job_locations")]
public sealed class JobLocationModel : ModelBase<JobLocationSessionData>, IJobLocationModel
{
    readonly Dictionary<int, JobLocationLineData> _lines = [];

    protected override void Init(JobLocationSessionData? initialData)
    {
        foreach (var line in initialData?.Lines ?? []) Update(new JobLocationLineData(line.JobLocationId, line.Level, line.Sequence));
    }

    public override JobLocationSessionData Export() => new()
    {
        Lines =
        [
            .. _lines.Values.OrderBy(line => line.JobLocationId).Select(line => new JobLocationLineSessionData
            {
                JobLocationId = line.JobLocationId,
                Level = line.Level,
                Sequence = line.Sequence
            })
        ]
    };

    public JobLocationLineData? GetLine(int jobLocationId) => _lines.GetValueOrDefault(jobLocationId);
    public void Update(JobLocationLineData line) => _lines[line.JobLocationId] = line;
    public void Remove(int jobLocationId) => _lines.Remove(jobLocationId);
}

[BackendCommand("JobLocation:Update")]
public sealed class UpdateJobLocationCommand : BackendCommandBase<GameModelContext, UpdateJobLocationCommand.Data>
{
    protected override void Execute(Data data)
    {
        if (Context.Definitions.Find<JobLocationDefinition>(data.JobLocationData.JobLocationId) is not null)
            Context.Get<JobLocationModel>().Update(data.JobLocationData);
    }

    public sealed record Data(JobLocationLineData JobLocationData) : ICommandData;
}
