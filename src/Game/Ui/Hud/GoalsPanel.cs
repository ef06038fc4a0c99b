using Corvane.Common.Localization;
using Definitions;
using Hollowmere.Models.Jobs;
using Hollowmere.Models.Tasks;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>What the player works at: the jobs that he has begun and the next tasks. What only waits for a click comes first.</summary>
public sealed class GoalsPanel : OrvelKestraBehavior<PresentationContext>
{
    const string Tasks = "tutorial";

    readonly List<Goal> _goals = [];
    readonly List<JobData> _jobs = [];

    [Wire] GoalView _goalPrefab = null!;
    [Wire] int _capacity = 3;

    protected override void WhenEnabled()
    {
        Refresh();
        RegisterEvent<JobEvents.OnJobAdded>(OnJobAdded);
        RegisterEvent<JobEvents.OnJobRemoved>(OnJobRemoved);
        RegisterEvent<ActiveJobManager.OnJobExpiredEvent>(OnJobExpired);
        RegisterEvent<JobEvents.OnJobProgressChanged>(OnJobProgressChanged);
        RegisterEvent<JobEvents.OnJobCollectionTimeChanged>(OnJobCollectionTimeChanged);
        RegisterEvent<TaskListEvents.ITaskListChangeEvent>(OnTaskListChanged);
    }

    protected override void WhenDisabled()
    {
        Unschedule(Refresh);
        UnregisterEvent<JobEvents.OnJobAdded>(OnJobAdded);
        UnregisterEvent<JobEvents.OnJobRemoved>(OnJobRemoved);
        UnregisterEvent<ActiveJobManager.OnJobExpiredEvent>(OnJobExpired);
        UnregisterEvent<JobEvents.OnJobProgressChanged>(OnJobProgressChanged);
        UnregisterEvent<JobEvents.OnJobCollectionTimeChanged>(OnJobCollectionTimeChanged);
        UnregisterEvent<TaskListEvents.ITaskListChangeEvent>(OnTaskListChanged);
    }

    void Refresh()
    {
        _goals.Clear();
        AddJobs();
        AddTasks();
        Context.Pool.ReturnChildren(_goalPrefab, Transform);
        foreach (var goal in _goals.OrderByDescending(static goal => goal.IsReady).ThenByDescending(static goal => goal.Progress > 0).Take(_capacity))
            Context.Pool.Retrieve(_goalPrefab, Transform)!.Init(goal);
    }

    void AddJobs()
    {
        var now = Context.ServerTime;
        _jobs.Clear();
        Context.GetModel<IJobModel>().GetJobs(_jobs, Context.Jobs.IsJobSuitableForJobList);
        foreach (var job in _jobs)
        {
            _goals.Add(new(job.LocaKey.Translate(), job.Article.SpriteId, job.Progress, job.RequiredArticle.Amount, job.IsCollectable(now), () => Visit(job)));
        }
        var next = _jobs.Select(static job => job.CollectableFrom).Where(time => time > now).DefaultIfEmpty(DateTime.MaxValue).Min();
        if (next != DateTime.MaxValue) ScheduleOnce(Refresh, next - now);
    }

    void AddTasks()
    {
        if (Context.GetModel<ITaskListModel>().GetByType(Tasks) is not { } list || !list.IsValid(Context.ServerTime)) return;
        foreach (var task in list.Tasks)
        {
            if (task.IsCollected) continue;
            var action = Context.Definitions.Find<ActionDefinition>(task.Type);
            _goals.Add(new((task.DescriptionLocaKey ?? action?.DescriptionLocaKey).Translate(), action?.PreviewSpriteId,
                task.Progress, task.RequiredProgress, task.IsCollectable, task.IsCollectable ? () => Context.ProcessCommand(new CollectTaskInput(list.Id, task.Id)) : null));
        }
    }

    void Visit(JobData job) => Context.ScreenNavigator.NavigateToLocation(job.LocationId, LocationParameters.OpenAndZoomIn);

    void OnJobAdded(JobEvents.OnJobAdded e) => ScheduleOnNextTick(Refresh);
    void OnJobRemoved(JobEvents.OnJobRemoved e) => ScheduleOnNextTick(Refresh);
    void OnJobExpired(ActiveJobManager.OnJobExpiredEvent e) => ScheduleOnNextTick(Refresh);
    void OnJobProgressChanged(JobEvents.OnJobProgressChanged e) => ScheduleOnNextTick(Refresh);
    void OnJobCollectionTimeChanged(JobEvents.OnJobCollectionTimeChanged e) => ScheduleOnNextTick(Refresh);
    void OnTaskListChanged(TaskListEvents.ITaskListChangeEvent e) => ScheduleOnNextTick(Refresh);
}
