namespace Hollowmere.Ui;

/// <summary>
/// Shows what the player is working on: the most important jobs, behind them those that only wait for their last train, and at the end the
/// next task, or something to buy for gold. New players are led from place to place. For all others, jobs that build up the station are
/// chosen first, then those that pay most for the time of their trains. Of the chosen jobs, those whose goods are in stock are shown first.
/// </summary>
public sealed class GoalsPanel : RefreshingView
{
    /// <summary>
    /// What a job takes of the player's own time, in minutes, in addition to the trips of its trains. Without this, many tiny jobs would
    /// seem better than a large one.
    /// </summary>
    const double EffortPerJob = 5;

    /// <summary>
    /// A trip of at least this length counts as long: a new player should have something else to do while their trains are away.
    /// </summary>
    static readonly TimeSpan LongTrip = TimeSpan.FromMinutes(2);

    /// <summary>The longest trip to which a new player is sent for the sake of a job's story, while there is other work.</summary>
    static readonly TimeSpan LongestStoryTrip = TimeSpan.FromMinutes(10);

    List<Goal> _goals = [];

    /// <summary>The jobs on the cards. For new players, a job stays on its card until it is done.</summary>
    readonly HashSet<string> _shown = [];

    [Wire] GoalView _goalPrefab = null!;
    [Wire] int _capacity = 3;

    /// <summary>
    /// Whether the goals have cards. They have none where markers on the map show the state of the jobs, since cards would only cover the
    /// map.
    /// </summary>
    [Wire] bool _showsCards = true;

    /// <summary>Up to this level, the most important job also tells the player what to do next.</summary>
    [Wire] int _guidedUntilLevel;

    /// <summary>From this level on, upgrades of destinations are suggested as well.</summary>
    [Wire] int _linesFromLevel;

    public bool ShowsCards => _showsCards;

    LayoutAnimatorPooled<GoalView, Goal> Cards => field ??= new(Transform, _goalPrefab, stopAtAnimations: false, cullTolerance: -1);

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
        RefreshOn<DestinationEvents.OnDestinationUpgraded>();
        RefreshOn<SupplyPresenter.OnSupplyChanged>();
    }

    protected override void Refresh()
    {
        var jobs = GetJobs();
        var task = _capacity > 1 ? NextTask() : null;
        if (task is { IsReady: false } && jobs.DistinctBy(KindOf).Count() >= _capacity) task = null;
        if (_capacity > 1 && task is not { IsReady: true } && !(IsGuided && IsShown(task)))
            task = Purchases.Find(Level < _linesFromLevel) ?? task;
        var goals = JobGoals(jobs, task == null ? _capacity : _capacity - 1);
        if (task != null) goals.Add(task);
        Cards.SetInstances(_goals = IsGuided && FindFirst(jobs, goals) is { } first ? LeadTo(first, goals) : goals);
    }

    /// <summary>Whether the task is already on the last card. For new players, the task stays there until it is done.</summary>
    bool IsShown(Goal? task) => task != null && _goals.Contains(task);

    /// <summary>
    /// Returns what a new player should do before they go on with the jobs: collect the reward of a task or, on the map while the jobs have
    /// to wait, spend their gold.
    /// </summary>
    Goal? FindFirst(List<JobData> jobs, List<Goal> goals)
    {
        if (jobs.Exists(job => job.IsCollectable(Context.ServerTime))) return null;
        if (NextTask() is { IsReady: true } task) return task;
        bool isWaiting = goals.TrueForAll(static goal => goal.NextStep is null or { IsWaiting: true });
        return !_showsCards && isWaiting ? Purchases.Find(Level < _linesFromLevel) : null;
    }

    /// <summary>Lets the button of the next step belong to this goal, which is the only one where there are no cards.</summary>
    List<Goal> LeadTo(Goal first, List<Goal> goals)
    {
        var step = new GoalStep(first.IsReady ? "hud.collect".Translate() : first.Title, _ => first.OnClick());
        return _showsCards
            ? goals.ConvertAll(goal => goal with { NextStep = goal == first ? step : null })
            : [first with { NextStep = step }];
    }

    /// <summary>
    /// Returns the jobs of the player and of the guild. A guild's job that others have finished without the player is left out, since it
    /// pays them nothing.
    /// </summary>
    List<JobData> GetJobs()
    {
        var jobs = new List<JobData>();
        Context.GetModel<IJobModel>().GetJobs(jobs, Context.Jobs.IsJobSuitableForJobList);
        return [.. jobs, .. Context.Guild.GetJobs().Where(job => !job.IsFinished() || Context.Guild.HasShare(job))];
    }

    List<Goal> JobGoals(List<JobData> jobs, int count)
    {
        var now = Context.ServerTime;
        RefreshAt(jobs.Select(static job => job.CollectableFrom).Where(time => time > now)
            .Append(Context.Jobs.GetNextOpening()).Min());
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
            .. chosen.OrderBy(job => job.IsFinished() && !job.IsCollectable(now))
                .ThenBy(job => (IsGuided ? 0 : Jobs.GetDistanceToReward(job), RankOf(job)))
                .Select(job => GoalOf(job) with { NextStep = job == guided ? Jobs.NextStep(job) : null }),
        ];
    }

    /// <summary>
    /// Returns the reasons against a job, the strongest first: that no train can go there. For new players, also that its goods aren't in
    /// stock, which counts more for a job without a story, that it isn't the job they opened last, and that they haven't begun it. For all
    /// others, also that they can only wait, since the job's last train is on its way or factories are making its goods.
    /// </summary>
    (bool, bool, bool, bool, bool) ObstaclesOf(JobData job)
    {
        if (!IsGuided) return (!Jobs.HasTrainFor(job), job.IsFinished() || Jobs.IsInTheWorks(job), false, false, false);
        bool isLacking = job.JobType.IsDepletable || Jobs.GetDistanceToReward(job) > 1;
        return (!Jobs.HasTrainFor(job), isLacking, isLacking && IsEndless(job), !IsLastOpened(job), job.Progress == 0);
    }

    bool IsLastOpened(JobData job) => job.UniqueId == Context.Jobs.LastOpened;

    /// <summary>Whether a new player can still earn the job's bonus in time. If so, they aren't led away from the job.</summary>
    bool IsHurried(JobData job) => IsGuided && job.IsBonusWithinReach(Context.ServerTime);

    /// <summary>
    /// Returns the jobs that have to wait, since they would use up goods that a factory needs for a more important job. A new player would
    /// otherwise fetch goods for one job and deliver them to another.
    /// </summary>
    HashSet<JobData> FindSpared(List<JobData> jobs)
    {
        var (spared, kept) = (new HashSet<JobData>(), new Dictionary<int, int>());
        foreach (var job in jobs.OrderBy(RankOf))
        {
            var wanted = job.GetRemaining();
            if (!IsLastOpened(job) && kept.TryGetValue(wanted.Id, out int amount) && Goods.Stored(wanted.Id) < wanted.Amount + amount)
                spared.Add(job);
            foreach (var one in Goods.FindOrdersLeft(wanted)?.Recipe.Articles ?? [])
                kept[one.Id] = Math.Max(one.Amount, kept.GetValueOrDefault(one.Id));
        }
        return spared;
    }

    /// <summary>
    /// Returns the job that the player should work on next: first a job whose reward can be collected. Jobs with distant goods have to
    /// wait, since other jobs may need the free trains; if all goods are distant, the nearest come first. A job with a story comes before
    /// work that never ends, so that a train leaves for the story before all trains are busy.
    /// </summary>
    JobData? FindWorth(List<JobData> jobs, DateTime now)
    {
        if (jobs.Find(job => job.IsCollectable(now)) is { } finished) return finished;
        var worth = jobs.FindAll(job => Jobs.HasTrainFor(job) && Jobs.NextStep(job) is { IsWaiting: false });
        var near = worth.Find(job => IsHurried(job) || !WouldEmptyStation(job)) ?? worth.MinBy(Jobs.GetLongestTrip);
        if (near != null && IsEndless(near)) near = worth.Find(job => job == near || IsStoryWithinReach(job));
        return near ?? jobs.Find(job => Jobs.NextStep(job) != null);
    }

    /// <summary>
    /// Whether the job has to wait because its goods are far away. Only one train at a time fetches such goods: the last that is free,
    /// while the others work nearby.
    /// </summary>
    bool WouldEmptyStation(JobData job) =>
        Jobs.GetLongestTrip(job) >= LongTrip && (Context.Dispatchers.CountReady(ContentCategory.Regular) > 1 || IsOnTheWay(job));

    bool IsStoryWithinReach(JobData job) => !IsEndless(job) && Jobs.GetLongestTrip(job) <= LongestStoryTrip && !IsOnTheWay(job);
    bool IsOnTheWay(JobData job) => job.GetRemaining().GetSupply(Context).Coming is { Place: not LoadPlace.Factory };

    /// <summary>
    /// Whether the job is work that never ends, without a story. Always false for experienced players: only for new ones, stories come
    /// first.
    /// </summary>
    bool IsEndless(JobData job) => IsGuided && !job.JobType.HasLine;

    /// <summary>
    /// Returns the group of a job for sorting: those that build up the station come first, then, for new players, those with a story.
    /// </summary>
    (bool, bool) GroupOf(JobData job) => (job.RegionId != Regions.Station, IsEndless(job));

    /// <summary>
    /// Returns the position of a job among the goals. For new players it depends on the place, not on what the job is worth.
    /// </summary>
    ((bool, bool), double, int) RankOf(JobData job) => (GroupOf(job), IsGuided ? 0 : -WorthOf(job), job.JobLocationId);

    /// <summary>
    /// Returns how important a job is. New players are led from place to place: what a job is worth only counts once they have its goods.
    /// </summary>
    ((bool, bool), double) WorthRankOf(JobData job) => (GroupOf(job), IsGuided && !Goods.HasAllFor(job) ? 0 : -WorthOf(job));

    /// <summary>
    /// Returns how much gold a job pays per minute of its trains' time. Jobs whose goods are hours away rank low, since they would leave no
    /// train at home.
    /// </summary>
    double WorthOf(JobData job) => RewardAhead(job).GetGold() / (job.GetTrainTime(Context).TotalMinutes + EffortPerJob);

    /// <summary>
    /// Returns the kind of a job: the station's builders, the regions, an event and the guild get one place each among the goals.
    /// </summary>
    static (int, bool) KindOf(JobData job) => (job.ContentCategoryId, job.RegionId == Regions.Station);

    /// <summary>
    /// Returns the reward that can still be earned. For a guild's job, that is only the share for the goods that are still missing.
    /// </summary>
    static Reward RewardAhead(JobData job) => job.ContentCategoryId == ContentCategory.Guild
        ? GuildShare.Of(job.Reward, job.GetRemainingAmount(), job.RequiredArticle.Amount)
        : job.Reward;

    Goal GoalOf(JobData job) => new(
        job.UniqueId,
        (job.JobType.IsDepletable ? "hud.goal.clearing" : "hud.goal.job")
            .Translate(job.Article.NameLocaKey.Translate(), job.LocaKey.Translate()),
        job.Article.SpriteId,
        job.Progress, job.RequiredArticle.Amount, job.IsCollectable(Context.ServerTime),
        () => { if (!Context.ScreenNavigator.TryShowOnList(job)) Jobs.Visit(job); })
    {
        ArrivesAt = job.IsFinished() && !job.IsCollectable(Context.ServerTime) ? job.CollectableFrom : null,
    };

    /// <summary>Returns the next lesson as long as there are some, then the next task of the day.</summary>
    Goal? NextTask() => Context.GetManager<TaskListPresenter>()!.GetOwnLists().Select(NextTask).FirstOrDefault(static goal => goal != null);

    /// <summary>Returns a task that is done, or else the first one that the player can do something about.</summary>
    Goal? NextTask(TaskListData list)
    {
        // A list that the server has just made can begin a moment ahead of the game's clock.
        if (list.AvailableFrom >= Context.ServerTime) ScheduleOnce(Refresh, list.AvailableFrom - Context.ServerTime);
        if (!list.IsValid(Context.ServerTime)) return null;
        foreach (var task in list.Tasks.Where(static task => !task.IsCollected).OrderByDescending(static task => task.IsCollectable))
        {
            if ((task.IsCollectable ? () => Collect(list, task) : Guide.FindNavigation(task.Type)) is not { } onClick) continue;
            return new(
                $"{list.Id} {task.Id}", TitleOf(task), Context.Definitions.Find<ActionDefinition>(task.Type)?.PreviewSpriteId,
                task.Progress, task.RequiredProgress, task.IsCollectable, onClick);
        }
        return null;
    }

    string TitleOf(TaskData task) =>
        (task.DescriptionLocaKey ?? Context.Definitions.Find<ActionDefinition>(task.Type)?.DescriptionLocaKey).Translate();

    /// <summary>Collects a task's reward. Where no card has told which task it is, a message does.</summary>
    void Collect(TaskListData list, TaskData task)
    {
        if (!task.IsCollectable) return;
        Context.ProcessCommand(new CollectTaskInput(list.Id, task.Id));
        if (!_showsCards) Context.Notifications.Show("hud.task_done".Translate(TitleOf(task)));
        foreach (var item in task.Reward) Context.ItemAnimator.AnimateCollect(item);
    }
}
