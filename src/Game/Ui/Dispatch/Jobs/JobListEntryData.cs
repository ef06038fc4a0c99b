namespace Hollowmere.Ui;

/// <summary>The sizes of a job's card: the fewer jobs there are, the more room each of them has.</summary>
public enum JobCardSize { OfMany, AloneInBand, OfFew, Only }

/// <summary>A job, an order or a heading of the job list.</summary>
/// <param name="Job">Null for a heading.</param>
/// <param name="Divider">Null for a job or an order.</param>
/// <param name="IsReady">Whether its reward can be collected or its goods handed over. It then has a different card.</param>
public readonly record struct JobListEntryData(IJob? Job, DividerDefinition? Divider, bool IsReady) : IComparable<JobListEntryData>
{
    public const string JobBand = "job", ContractBand = "contract";

    const int CompletedJobPriorityIncrement = 1_000_000;

    public JobListEntryData(IJob job, PresentationContext context) : this(job, null, IsReadyNow(job, context)) { }
    public JobListEntryData(DividerDefinition divider) : this(null, divider, false) { }

    /// <summary>The position in the list.</summary>
    public int Order { get; init; }

    /// <summary>The number of entries below a heading.</summary>
    public int Count { get; init; }

    /// <summary>The width of a heading or of one of many cards, in canvas units; 0 for that of the template.</summary>
    public float Width { get; init; }

    /// <summary>The height of a card that shares its line with a higher one; 0 for the height of the template.</summary>
    public float Height { get; init; }

    public JobCardSize Size { get; init; }

    /// <summary>Whether this is the heading of everything that can be collected.</summary>
    public bool IsOverReady => Divider?.PriorityThreshold >= CompletedJobPriorityIncrement;

    /// <summary>
    /// Entries with a higher priority come first. A heading comes before all entries whose priority doesn't exceed that of the heading.
    /// </summary>
    public int Priority => (IsReady ? CompletedJobPriorityIncrement : 0) + Job switch
    {
        JobData job => job.JobType.PriorityInJobList,
        JobContractData contract => contract.ContractList.Priority,
        _ => Divider?.PriorityThreshold ?? 0,
    };

    public int CompareTo(JobListEntryData other) => Order.CompareTo(other.Order);
    public bool Equals(JobListEntryData other) =>
        ReferenceEquals(Job, other.Job) && Divider?.PriorityThreshold == other.Divider?.PriorityThreshold
        && IsReady == other.IsReady && Size == other.Size;
    public override int GetHashCode() => HashCode.Combine(Job, Divider?.PriorityThreshold, IsReady, Size);

    public bool IsLocked(PresentationContext context) => context.GetModel<IPlayerModel>().Level < Job switch
    {
        JobData job => job.Article.LevelFrom,
        JobContractData contract => contract.Contract.LevelFrom,
        _ => 0,
    };

    static bool IsReadyNow(IJob job, PresentationContext context) => job switch
    {
        JobData one => one.IsCollectable(context.ServerTime),
        JobContractData contract => context.Jobs.WaitsForPlayer(contract),
        _ => false,
    };
}
