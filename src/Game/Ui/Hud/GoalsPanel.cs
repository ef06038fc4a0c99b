namespace Hollowmere.Ui;

/// <summary>
/// What the player works at: his most pressing jobs, behind them those whose last train is out, and below them his next task, or what he
/// could spend his gold on. A newcomer is led from place to place; later only what builds up the station comes before the jobs that are
/// most worth their trains.
/// </summary>
public sealed class GoalsPanel : RefreshingView
{
    /// <summary>What a job takes of a player besides its trips, in minutes: many tiny ones are not better than a large one.</summary>
    const double Attention = 5;

    /// <summary>A newcomer whose trains are away that long should have something to do meanwhile.</summary>
    static readonly TimeSpan LongTrip = TimeSpan.FromMinutes(2);

    /// <summary>A story is not worth having a newcomer's trains away for longer while there is other work.</summary>
    static readonly TimeSpan LongestStoryTrip = TimeSpan.FromMinutes(10);

    readonly List<GoalView> _views = [];

    /// <summary>The jobs on the cards: a newcomer keeps them until they are done.</summary>
    readonly HashSet<string> _shown = [];

    [Wire] GoalView _goalPrefab = null!;
    [Wire] int _capacity = 3;

    /// <summary>Where markers tell how the jobs stand, cards would only cover them.</summary>
    [Wire] bool _showsCards = true;

    /// <summary>Up to this level the most pressing job says what to do next.</summary>
    [Wire] int _guidedUntilLevel;

    /// <summary>From this level on better lines are worth his gold.</summary>
    [Wire] int _linesFromLevel;

    int Level => Context.GetModel<IPlayerModel>().Level;
    bool IsGuided => Level <= _guidedUntilLevel;

    GoalGuide Guide => field ??= new(Context);
    JobGuide Jobs => field ??= new(Context);
    GoodsGuide Goods => field ??= new(Context);
    PurchaseGuide Purchases => field ??= new(Context);

    protected override void WhenCreated()
    {
        RefreshOn<JobEvents.OnJobAdded>();
        RefreshOn<JobEvents.OnJobRemoved>();
        RefreshOn<JobEvents.OnJobProgressChanged>();
        RefreshOn<JobEvents.OnJobActivated>();
        RefreshOn<JobEvents.OnJobCollectionTimeChanged>();
        RefreshOn<ActiveJobManager.OnJobExpiredEvent>();
        RefreshOn<GuildEvents.OnGuildJobAdded>();
        RefreshOn<GuildEvents.OnGuildJobUpdated>();
        RefreshOn<GuildEvents.OnGuildJobRemoved>();
        RefreshOn<TaskListEvents.ITaskListChangeEvent>();
        RefreshOn<PlayerEvents.OnPlayerLeveledUp>();
        RefreshOn<TrainEvents.OnTrainUpgraded>();
        RefreshOn<TrainEvents.OnTrainDispatched>();
        RefreshOn<TrainEvents.OnTrainSentToDepot>();
        RefreshOn<ActiveTrainManager.OnTrainTripFinishedEvent>();
        RefreshOn<DispatcherEvents.OnDispatcherChanged>();
        RefreshOn<DestinationEvents.OnDestinationUpgraded>();
        RefreshOn<WarehouseEvents.OnArticleChanged>();
        RefreshOn<FactoryEvents.OnFactoryAcquired>();
        RefreshOn<FactoryEvents.OnProductOrderChanged>();
    }

    protected override void Refresh()
    {
        var jobs = GetJobs();
        var task = _capacity > 1 ? NextTask() : null;
        if (task is { IsReady: false } && jobs.DistinctBy(KindOf).Count() >= _capacity) task = null;
        if (_capacity > 1 && task is not { IsReady: true }) task = Purchases.Find(Level < _linesFromLevel) ?? task;
        var goals = JobGoals(jobs, task == null ? _capacity : _capacity - 1);
        if (task != null) goals.Add(task);
        if (!_showsCards && IsGuided && goals.TrueForAll(static goal => goal.NextStep is null or { IsWaiting: true })
            && Purchases.Find(Level < _linesFromLevel) is { } purchase)
            goals = [purchase with { NextStep = new(purchase.Title, _ => purchase.OnClick()) }];
        while (_views.Count < goals.Count) _views.Add(Clone(_goalPrefab, Transform));
        for (int i = 0; i < _views.Count; i++)
        {
            _views[i].SetActive(i < goals.Count);
            if (i < goals.Count) _views[i].Init(goals[i], _showsCards);
        }
    }

    /// <summary>What others have finished for the guild pays him nothing.</summary>
    List<JobData> GetJobs()
    {
        var jobs = new List<JobData>();
        Context.GetModel<IJobModel>().GetJobs(jobs, Context.Jobs.IsJobSuitableForJobList);
        return [.. jobs, .. Context.Guild.GetJobs().Where(job => !job.IsFinished() || Context.Guild.HasShare(job))];
    }

    List<Goal> JobGoals(List<JobData> jobs, int count)
    {
        var now = Context.ServerTime;
        RefreshAt(jobs.Select(static job => job.CollectableFrom).Where(time => time > now).Append(Context.Jobs.GetNextOpening())
            .Concat(Context.OpenFactories().Select(factory => factory.GetEarliestFinishTime(now, out _)).OfType<DateTime>()).Min());
        var spared = IsGuided ? FindSpared(jobs) : [];
        var pressing = jobs
            .OrderBy(job => (!job.IsCollectable(now), !IsHurried(job)))
            .ThenBy(job => (spared.Contains(job), ObstaclesOf(job), WorthRankOf(job), job.JobLocationId)).ToList();
        var guided = IsGuided ? FindWorth(pressing, now) : null;
        var chosen = (IsGuided ? pressing : pressing.DistinctBy(KindOf).Union(pressing))
            .OrderBy(job => (job != guided, IsGuided && !_shown.Contains(job.UniqueId))).Take(count).ToList();
        _shown.Clear();
        _shown.UnionWith(chosen.Select(static job => job.UniqueId));
        return
        [
            .. chosen.OrderBy(job => (job.IsFinished() && !job.IsCollectable(now), RankOf(job)))
                .Select(job => GoalOf(job) with { NextStep = job == guided ? StepOf(job) : null }),
        ];
    }

    /// <summary>
    /// Any job will do to which a train can go. A newcomer delivers what is there, then goes on with what he has begun; later one whose
    /// last train is out, or whose goods the works are making, only waits.
    /// </summary>
    (bool, bool, bool, bool) ObstaclesOf(JobData job) => (
        !Jobs.HasTrainFor(job),
        IsGuided ? job.JobType.IsDepletable || !Goods.HasAllFor(job) : job.IsFinished() || Jobs.IsInTheWorks(job),
        IsGuided && !IsLastOpened(job),
        IsGuided && job.Progress == 0);

    bool IsLastOpened(JobData job) => job.UniqueId == Context.Jobs.LastOpened;

    /// <summary>A newcomer who has started a timer is not led away from it.</summary>
    bool IsHurried(JobData job) => IsGuided && job.IsBonusWithinReach(Context.ServerTime);

    /// <summary>
    /// Those that would leave the works too little for the next order of a job before them: a newcomer would fetch it for one and deliver
    /// it to the other.
    /// </summary>
    HashSet<JobData> FindSpared(List<JobData> jobs)
    {
        var (spared, kept) = (new HashSet<JobData>(), new Dictionary<int, int>());
        foreach (var job in jobs.OrderBy(RankOf))
        {
            var wanted = new Article(job.ArticleId, job.GetRemainingAmount());
            if (!IsLastOpened(job) && kept.TryGetValue(wanted.Id, out int amount) && Goods.Stored(wanted.Id) < wanted.Amount + amount)
                spared.Add(job);
            foreach (var one in Goods.FindOrdersLeft(wanted)?.Recipe.Articles ?? [])
                kept[one.Id] = Math.Max(one.Amount, kept.GetValueOrDefault(one.Id));
        }
        return spared;
    }

    /// <summary>A card says by itself that its reward waits.</summary>
    GoalStep? StepOf(JobData job) => !_showsCards && job.IsCollectable(Context.ServerTime)
        ? new("hud.collect".Translate(), _ => Jobs.Visit(job))
        : Jobs.NextStep(job);

    /// <summary>
    /// While one job's trains are out, another may need the free ones. If all goods are far, the nearest come first. A train leaves for a
    /// story before the others are busy with work that never ends.
    /// </summary>
    JobData? FindWorth(List<JobData> jobs, DateTime now)
    {
        var worth = jobs.FindAll(job => job.IsCollectable(now) || (Jobs.HasTrainFor(job) && Jobs.NextStep(job) is { IsWaiting: false }));
        var near = worth.Find(job => IsHurried(job) || !WouldEmptyStation(job));
        if (near != null && IsEndless(near)) near = worth.Find(job => job == near || IsStoryWithinReach(job));
        return near ?? worth.MinBy(Jobs.GetLongestTrip) ?? jobs.FirstOrDefault();
    }

    /// <summary>Far goods are fetched by one train at a time, the last that is free, while the others work nearby.</summary>
    bool WouldEmptyStation(JobData job) =>
        Jobs.GetLongestTrip(job) >= LongTrip && (Context.Dispatchers.CountReady(ContentCategory.Regular) > 1 || IsOnTheWay(job));

    bool IsStoryWithinReach(JobData job) => !IsEndless(job) && Jobs.GetLongestTrip(job) <= LongestStoryTrip && !IsOnTheWay(job);
    bool IsOnTheWay(JobData job) => Goods.GetOnTheWay(job.RequiredArticle).Amount > 0;

    /// <summary>For a newcomer stories come before work that never ends.</summary>
    bool IsEndless(JobData job) => IsGuided && !job.JobType.HasLine;

    /// <summary>What builds up the station comes first.</summary>
    (bool, bool) GroupOf(JobData job) => (job.RegionId != Regions.Station, IsEndless(job));

    /// <summary>A newcomer's goals stand by their places.</summary>
    ((bool, bool), double, int) RankOf(JobData job) => (GroupOf(job), IsGuided ? 0 : -WorthOf(job), job.JobLocationId);

    /// <summary>A newcomer is led from place to place until he has the goods for several.</summary>
    ((bool, bool), double) WorthRankOf(JobData job) => (GroupOf(job), IsGuided && !Goods.HasAllFor(job) ? 0 : -WorthOf(job));

    /// <summary>What a job pays for the time of its trains: one whose goods are hours away would leave nobody at home.</summary>
    double WorthOf(JobData job) => RewardAhead(job).GetGold() / (job.GetTrainTime(Context).TotalMinutes + Attention);

    /// <summary>The station's builders, the regions, an event and the guild have a place each.</summary>
    static (int, bool) KindOf(JobData job) => (job.ContentCategoryId, job.RegionId == Regions.Station);

    /// <summary>Of what a guild shares, only the part for the goods that are still missing can be earned.</summary>
    static Reward RewardAhead(JobData job) => job.ContentCategoryId == ContentCategory.Guild
        ? GuildShare.Of(job.Reward, job.GetRemainingAmount(), job.RequiredArticle.Amount)
        : job.Reward;

    Goal GoalOf(JobData job) => new(
        job.UniqueId,
        "hud.goal.job".Translate(job.Article.NameLocaKey.Translate(), job.LocaKey.Translate()),
        job.Article.SpriteId,
        job.Progress, job.RequiredArticle.Amount, job.IsCollectable(Context.ServerTime), () => Jobs.Visit(job));

    /// <summary>A lesson while there are some, then one of the day.</summary>
    Goal? NextTask() => Context.GetManager<TaskListPresenter>()!.GetOwnLists().Select(NextTask).FirstOrDefault(static goal => goal != null);

    /// <summary>One that is done, else the first that the player can do something about.</summary>
    Goal? NextTask(TaskListData list)
    {
        // A list that the server has just made can begin a moment ahead of the game's clock.
        if (list.AvailableFrom >= Context.ServerTime) ScheduleOnce(Refresh, list.AvailableFrom - Context.ServerTime);
        if (!list.IsValid(Context.ServerTime)) return null;
        foreach (var task in list.Tasks.Where(static task => !task.IsCollected).OrderByDescending(static task => task.IsCollectable))
        {
            if ((task.IsCollectable ? () => Collect(list, task) : Guide.WayTo(task.Type)) is not { } onClick) continue;
            var action = Context.Definitions.Find<ActionDefinition>(task.Type);
            string title = (task.DescriptionLocaKey ?? action?.DescriptionLocaKey).Translate();
            return new(
                $"{list.Id} {task.Id}", title, action?.PreviewSpriteId, task.Progress, task.RequiredProgress, task.IsCollectable, onClick);
        }
        return null;
    }

    void Collect(TaskListData list, TaskData task)
    {
        if (!task.IsCollectable) return;
        Context.ProcessCommand(new CollectTaskInput(list.Id, task.Id));
        foreach (var item in task.Reward) Context.ItemAnimator.AnimateCollect(item);
    }
}
