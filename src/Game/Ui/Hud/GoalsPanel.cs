namespace Hollowmere.Ui;

/// <summary>
/// Shows what the player is working on: the most important jobs, behind them those that only wait for their last train, and at the end the
/// next task, or something to buy for gold. New players are also told what to do next.
/// </summary>
public sealed class GoalsPanel : RefreshingView
{
    List<Goal> _goals = [];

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

    NewcomerRanking ForNewcomers => field ??= new(Context);
    ExperiencedRanking ForExperienced => field ??= new(Context);

    GoalGuide Guide => field ??= new(Context);
    JobGuide Jobs => field ??= new(Context);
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
        if (task is { IsReady: false } && jobs.DistinctBy(JobRanking.KindOf).Count() >= _capacity) task = null;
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
        var changes = jobs.Select(static job => job.CollectableFrom).Concat(jobs.Select(static job => job.Bonus?.ExpiresAt ?? default));
        RefreshAt(changes.Where(time => time >= now).Append(Context.Jobs.GetNextOpening()).Min());
        JobRanking ranking = IsGuided ? ForNewcomers : ForExperienced;
        return
        [
            .. ranking.Choose(jobs, count).Select(job => GoalOf(job) with { NextStep = job == ranking.Next ? Jobs.NextStep(job) : null }),
        ];
    }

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
