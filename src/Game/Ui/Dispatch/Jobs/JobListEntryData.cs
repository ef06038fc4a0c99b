namespace Hollowmere.Ui;

/// <summary>The fewer there are, the more room each of them has.</summary>
public enum JobCardSize { OfMany, AloneInBand, OfFew, Only }

/// <summary>A job, an order or a heading of the job list.</summary>
/// <param name="Job">None for a heading.</param>
/// <param name="Divider">None for a job.</param>
/// <param name="IsReady">It waits for the player to collect or to hand over: then it is shown by another card.</param>
public readonly record struct JobListEntryData(IJob? Job, DividerDefinition? Divider, bool IsReady) : IComparable<JobListEntryData>
{
    public const string JobBand = "job", ContractBand = "contract";

    const int CompletedJobPriorityIncrement = 1_000_000;

    public JobListEntryData(IJob job, PresentationContext context) : this(job, null, IsReadyNow(job, context)) { }
    public JobListEntryData(DividerDefinition divider) : this(null, divider, false) { }

    /// <summary>Its place in the list.</summary>
    public int Order { get; init; }

    /// <summary>How many stand below a heading.</summary>
    public int Count { get; init; }

    /// <summary>Of a heading or one of many cards, in canvas units.</summary>
    public float Width { get; init; }

    /// <summary>Of a card in whose line a higher one stands.</summary>
    public float Height { get; init; }

    /// <summary>Of a card.</summary>
    public JobCardSize Size { get; init; }

    /// <summary>A heading above all that waits to be collected.</summary>
    public bool IsOverReady => Divider?.PriorityThreshold >= CompletedJobPriorityIncrement;

    /// <summary>The higher, the earlier it stands. A heading stands above all that is lower.</summary>
    public int Priority => (IsReady ? CompletedJobPriorityIncrement : 0) + Job switch
    {
        JobData job => job.JobType.PriorityInJobList,
        JobContractData contract => contract.ContractList.Priority,
        _ => Divider?.PriorityThreshold ?? 0,
    };

    public int CompareTo(JobListEntryData other) => Order.CompareTo(other.Order);
    public bool Equals(JobListEntryData other) =>
        ReferenceEquals(Job, other.Job) && Divider?.PriorityThreshold == other.Divider?.PriorityThreshold && IsReady == other.IsReady && Size == other.Size;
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
