namespace Hollowmere.Ui;

/// <summary>Chooses the jobs that are shown as goals.</summary>
abstract class JobRanking(PresentationContext context)
{
    /// <summary>
    /// What a job takes of the player's own time, in minutes, in addition to the trips of its trains. Without this, many tiny jobs would
    /// seem better than a large one.
    /// </summary>
    const double EffortPerJob = 5;

    protected PresentationContext Context => context;
    protected JobGuide Jobs => field ??= new(context);

    /// <summary>The chosen job that the player should work on next; always null for experienced players.</summary>
    public JobData? Next { get; protected set; }

    /// <summary>Returns the most important jobs in the order of their cards.</summary>
    public abstract IEnumerable<JobData> Choose(List<JobData> jobs, int count);

    /// <summary>
    /// Returns the kind of a job: the station's builders, the regions, an event and the guild get one place each among the goals.
    /// </summary>
    public static (int, bool) KindOf(JobData job) => (job.ContentCategoryId, IsOfStation(job));

    protected static bool IsOfStation(JobData job) => job.RegionId == Regions.Station;
    protected bool IsCollectable(JobData job) => job.IsCollectable(context.ServerTime);

    /// <summary>Whether the job only waits for its last train.</summary>
    protected bool IsServed(JobData job) => job.IsFinished() && !IsCollectable(job);

    /// <summary>Whether the player can still earn the job's bonus in time. If so, they aren't led away from the job.</summary>
    protected bool IsHurried(JobData job) => job.IsBonusWithinReach(context.ServerTime);

    /// <summary>
    /// Returns how much gold a job pays per minute of its trains' time. Jobs whose goods are hours away rank low, since they would leave no
    /// train at home. For a guild's job, only the share for the goods that are still missing counts.
    /// </summary>
    protected double WorthOf(JobData job)
    {
        var ahead = job.ContentCategoryId == ContentCategory.Guild
            ? GuildShare.Of(job.Reward, job.GetRemainingAmount(), job.RequiredArticle.Amount)
            : job.Reward;
        return ahead.GetGold() / (job.GetTrainTime(context).TotalMinutes + EffortPerJob);
    }
}

/// <summary>
/// Chooses jobs whose bonus time is running, then those that build up the station, then those that pay most for the time of their trains,
/// but one of each kind first. Of the chosen jobs, those whose goods are there are shown first.
/// </summary>
sealed class ExperiencedRanking(PresentationContext context) : JobRanking(context)
{
    public override IEnumerable<JobData> Choose(List<JobData> jobs, int count)
    {
        var ranked = jobs
            .OrderBy(job => !IsCollectable(job))
            .ThenBy(job => !Jobs.HasTrainFor(job))
            .ThenBy(job => job.IsFinished() || Jobs.IsInTheWorks(job))   // the player can only wait
            .ThenBy(job => !IsHurried(job))
            .ThenBy(RankOf).ToList();
        return ranked.DistinctBy(KindOf).Union(ranked).Take(count)
            .OrderBy(IsServed).ThenBy(Jobs.GetDistanceToReward).ThenBy(RankOf);
    }

    (bool, double, int) RankOf(JobData job) => (!IsOfStation(job), -WorthOf(job), job.JobLocationId);
}

/// <summary>
/// Leads new players from place to place: a job stays on its card until it is done, and stories come before work that never ends. What a
/// job is worth only counts once its goods are in stock.
/// </summary>
sealed class NewcomerRanking(PresentationContext context) : JobRanking(context)
{
    /// <summary>
    /// A trip of at least this length counts as long: the player should have something else to do while their trains are away.
    /// </summary>
    static readonly TimeSpan LongTrip = TimeSpan.FromMinutes(2);

    /// <summary>The longest trip to which the player is sent for the sake of a job's story, while there is other work.</summary>
    static readonly TimeSpan LongestStoryTrip = TimeSpan.FromMinutes(10);

    readonly HashSet<string> _shown = [];

    GoodsGuide Goods => field ??= new(Context);

    public override IEnumerable<JobData> Choose(List<JobData> jobs, int count)
    {
        var (spared, lacking) = (FindSpared(jobs), jobs.Where(IsLacking).ToHashSet());
        var ranked = jobs
            .OrderBy(job => !IsCollectable(job))
            .ThenBy(job => !IsHurried(job))
            .ThenBy(spared.Contains)
            .ThenBy(job => !Jobs.HasTrainFor(job))
            .ThenBy(lacking.Contains)
            .ThenBy(job => IsEndless(job) && lacking.Contains(job))
            .ThenBy(job => !IsLastOpened(job))
            .ThenBy(job => job.Progress == 0)
            .ThenBy(GroupOf)
            .ThenByDescending(job => Goods.HasAllFor(job) ? WorthOf(job) : 0)
            .ThenBy(job => job.JobLocationId).ToList();
        Next = FindNext(ranked);
        var chosen = ranked.OrderBy(job => job != Next).ThenBy(job => !_shown.Contains(job.UniqueId)).Take(count).ToList();
        _shown.Clear();
        _shown.UnionWith(chosen.Select(static job => job.UniqueId));
        return chosen.OrderBy(IsServed).ThenBy(GroupOf).ThenBy(static job => job.JobLocationId);
    }

    /// <summary>Returns the group of a job: those that build up the station come first, then those with a story.</summary>
    static (bool, bool) GroupOf(JobData job) => (!IsOfStation(job), IsEndless(job));

    /// <summary>Whether the job is work that never ends, without a story.</summary>
    static bool IsEndless(JobData job) => !job.JobType.HasLine;

    bool IsLacking(JobData job) => job.JobType.IsDepletable || Jobs.GetDistanceToReward(job) > 1;
    bool IsLastOpened(JobData job) => job.UniqueId == Context.Jobs.LastOpened;

    /// <summary>
    /// Returns the jobs that have to wait, since they would use up goods that a factory needs for a more important job. The player would
    /// otherwise fetch goods for one job and deliver them to another.
    /// </summary>
    HashSet<JobData> FindSpared(List<JobData> jobs)
    {
        var (spared, kept) = (new HashSet<JobData>(), new Dictionary<int, int>());
        foreach (var job in jobs.OrderBy(GroupOf).ThenBy(static job => job.JobLocationId))
        {
            var wanted = job.GetRemaining();
            if (!IsLastOpened(job) && kept.TryGetValue(wanted.Id, out int amount) && Goods.Stored(wanted.Id) < wanted.Amount + amount)
                spared.Add(job);
            foreach (var one in Goods.FindOrdersLeft(wanted.GetSupply(Context))?.Recipe.Articles ?? [])
                kept[one.Id] = Math.Max(one.Amount, kept.GetValueOrDefault(one.Id));
        }
        return spared;
    }

    /// <summary>
    /// Returns the job that the player should work on next: first a job whose reward can be collected. Jobs with distant goods have to
    /// wait, since other jobs may need the free trains; if all goods are distant, the nearest come first. A job with a story comes before
    /// work that never ends, so that a train leaves for the story before all trains are busy.
    /// </summary>
    JobData? FindNext(List<JobData> ranked)
    {
        if (ranked.Find(IsCollectable) is { } finished) return finished;
        var worth = ranked.FindAll(job => Jobs.HasTrainFor(job) && Jobs.NextStep(job) is { IsWaiting: false });
        var near = worth.Find(job => IsHurried(job) || !WouldEmptyStation(job)) ?? worth.MinBy(Jobs.GetLongestTrip);
        if (near != null && IsEndless(near)) near = worth.Find(job => job == near || IsStoryWithinReach(job));
        return near ?? ranked.Find(job => Jobs.NextStep(job) != null);
    }

    /// <summary>
    /// Whether the job has to wait because its goods are far away. Only one train at a time fetches such goods: the last that is free,
    /// while the others work nearby.
    /// </summary>
    bool WouldEmptyStation(JobData job) =>
        Jobs.GetLongestTrip(job) >= LongTrip && (Context.Dispatchers.CountReady(ContentCategory.Regular) > 1 || IsOnTheWay(job));

    bool IsStoryWithinReach(JobData job) => !IsEndless(job) && Jobs.GetLongestTrip(job) <= LongestStoryTrip && !IsOnTheWay(job);
    bool IsOnTheWay(JobData job) => job.GetRemaining().GetSupply(Context).Coming is { Place: not LoadPlace.Factory };
}
