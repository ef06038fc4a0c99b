/*
 * Decides when trains come to the free rails and moves their tasks through their states.
 * StartStage spawns the first wave and starts a timer; Tick runs that timer, then the waits and
 * the unloading, and a chosen upgrade brings the next wave. The tasks, the empty rails, the
 * selected rail and the score live in the session, which the other managers read too. Control goes
 * back and forth with the trains: a task's new state is announced as an event, and the trains
 * answer with OnTrainStateChanged, which makes a task assignable, starts its unloading or frees
 * its rail.
 */
using Utils.Collections;

using static Hollowmere.Minigames.RailRushEvents;

namespace Hollowmere.Minigames;

/// <summary>Lets trains come, in waves and one by one, and counts down how long they wait and unload.</summary>
public sealed class RailRushTasksManager(RailRushSession session) : IDisposable
{
    /// <summary>
    /// Seconds between two trains when the current wave sets no interval, or when no wave has come
    /// yet.
    /// </summary>
    const float DefaultInterval = 10;

    readonly Queue<TaskWaveData> _pendingWaves = new(session.StageSettings.TaskWaves);
    readonly WeightedGenerator<RailRushTaskDefinition> _scheduledTasks = new(session.StageSettings.TasksGeneration
        .Select(static entry => new WeightedGeneratorItem<RailRushTaskDefinition>(entry.Definition, entry.GenerationWeight)));
    /// <summary>
    /// Stays set after the last wave has been taken from the queue, so that wave's interval holds
    /// for the rest of the run.
    /// </summary>
    TaskWaveData? _currentWave;

    /// <summary>The seconds until the next train comes; 0 or less while none is due.</summary>
    public float NextGenerationIn { get; private set; }

    /// <summary>
    /// Tasks stay in the list after they expire or complete, so its count is the number of trains
    /// that have come so far, not of those still present.
    /// </summary>
    bool HaveAllCome => session.Tasks.Count >= session.StageSettings.TotalTaskCount;

    public void StartStage()
    {
        session.Events.Register<OnUpgradeSelected>(OnUpgraded);
        session.Events.Register<OnTrainStateChanged>(OnTrainChanged);
        // The wave comes before the timer is started, because the timer takes its interval from
        // the current wave and needs to know which rails are still empty.
        SpawnNextWave(isStageStart: true);
        ScheduleNextTaskGeneration();
    }

    public void Dispose()
    {
        session.Events.Unregister<OnUpgradeSelected>(OnUpgraded);
        session.Events.Unregister<OnTrainStateChanged>(OnTrainChanged);
    }

    public void Tick(float deltaTime)
    {
        // Fires once when the timer crosses zero; the first test then keeps it stopped until it is
        // scheduled again. This stands before the loop because a new train is added to
        // session.Tasks, which must not change while it is enumerated. An expiry inside the loop
        // just starts the timer.
        if (NextGenerationIn > 0 && (NextGenerationIn -= deltaTime) <= 0) GenerateScheduledTask();
        foreach (var task in session.Tasks)
        {
            if (task.State == RailRushTaskState.Assignable) Wait(task, deltaTime);
            else if (task.State == RailRushTaskState.Unloading) Unload(task, deltaTime);
        }
    }

    /// <summary>Selects a rail. If it is selected already, it is deselected.</summary>
    public void SelectRail(int railId)
    {
        int previous = session.SelectedRail;
        // Choosing rail 2 while 2 is selected gives NoRail, and choosing 1 gives 1. Passing NoRail
        // ends in NoRail in both branches, which is what DeselectRail relies on.
        session.SelectedRail = railId == previous ? RailRushSession.NoRail : railId;
        Log.Debug(
            session.SelectedRail < 0 ? "Rail deselected." : $"Currently selected task is on rail '{session.SelectedRail}'.", RailRushSession.LogTag);
        session.Events.TriggerAsync(new OnSelectedTaskChanged(session.SelectedRail, previous));
    }

    public void DeselectRail() => SelectRail(RailRushSession.NoRail);

    /// <summary>Sends a train to a station. Its rail stays occupied until the train moves off.</summary>
    public void AssignTaskTo(RailRushTask task, int stationId, float unloadDuration)
    {
        // The station and the unloading time are set before the state, so whoever hears of
        // Assigned can read them. The time starts to run when the train reports that it is
        // unloading.
        task.AssignedStationId = stationId;
        task.SetUnloadDuration(unloadDuration);
        SetState(task, RailRushTaskState.Assigned);
        // The train's own rail isn't empty yet, so this starts a stopped timer only if another
        // rail is.
        ScheduleNextTaskGeneration();
    }

    public void CompleteTask(RailRushTask task)
    {
        // The reward is worked out before the boosts are used up: a boost with one use left is
        // removed by Use, and could no longer count for this train.
        int reward = session.StationManager.GetUnloadReward(task.AssignedStationId, task);
        session.UpgradeManager.Use(RailRushBoostType.ExtraReward, task.CheckData());
        session.CollectedRewardAmount += reward;
        session.CompletedTasksCount++;
        session.Events.TriggerAsync(new OnTaskRewardCollected(task.Id, reward));
        // Comes after the counters, because listeners to Completed read the number of trains
        // collected and left.
        SetState(task, RailRushTaskState.Completed);
    }

    void GenerateScheduledTask()
    {
        GenerateTask(SelectRandomTask(), isStageStart: false);
        ScheduleNextTaskGeneration();
    }

    void SpawnNextWave(bool isStageStart)
    {
        // With no wave left, an upgrade brings no trains, and the timed ones go on.
        if (!_pendingWaves.TryDequeue(out var wave)) return;
        _currentWave = wave;
        foreach (var entry in wave.Waves)
            for (int i = 0; i < entry.SpawnCount; i++) GenerateTask(entry.Definition, isStageStart);
    }

    /// <summary>Lets a train come, if there is a free rail for it.</summary>
    void GenerateTask(RailRushTaskDefinition definition, bool isStageStart)
    {
        // Checked for each train, so a wave stops at the stage's total. Trains that find no rail
        // are dropped, not queued: with 3 empty rails, a wave of 5 brings 3.
        if (HaveAllCome) return;
        if (session.EmptyRails.Count == 0)
        {
            Log.Debug("Trying to generate a new task with no available rail.", RailRushSession.LogTag);
            return;
        }
        int rail = session.EmptyRails[Rng.Range(0, session.EmptyRails.Count)];
        int articleId = definition.ArticleId > 0 ? definition.ArticleId : session.Settings.RandomTaskArticleId();
        // Rounded up to whole seconds: a draw of 24.3 gives a wait of 25.
        float waitTime = MathF.Ceiling(Rng.Range(definition.WaitTime.X, definition.WaitTime.Y));
        session.EmptyRails.Remove(rail);
        Log.Debug($"Generated new task on track '{rail}'.", RailRushSession.LogTag);
        // Ids run from 1 and follow from the list's length, so removing a task from the list would
        // give an id twice. The task must be in the list before its state is announced, because
        // listeners look it up by id.
        session.Tasks.Add(new(session.Tasks.Count + 1, definition, rail, articleId, waitTime, isStageStart));
        SetState(session.Tasks[^1], RailRushTaskState.Activating);
    }

    RailRushTaskDefinition SelectRandomTask() => _scheduledTasks.Generate()!;

    void ScheduleNextTaskGeneration()
    {
        // A running timer is left alone, so this may be called whenever a rail or a train changes.
        // With no empty rail the timer stays stopped until FreeRail calls again.
        if (HaveAllCome || NextGenerationIn > 0 || session.EmptyRails.Count == 0) return;
        var interval = _currentWave?.TaskGenerationInterval ?? default;
        NextGenerationIn = interval == default ? DefaultInterval : Rng.Range(interval.X, interval.Y);
    }

    void Wait(RailRushTask task, float deltaTime)
    {
        // The level is taken before and after the time is reduced, so that a change is reported
        // once, in the tick in which it happens. A train that expires in that tick reports its
        // expiry instead.
        var before = session.Settings.GetDecayLevel(task);
        task.ExpiresIn -= deltaTime;
        var level = session.Settings.GetDecayLevel(task);
        if (task.ExpiresIn <= 0) Expire(task);
        else if (level != before) session.Events.TriggerAsync(new OnTaskDecayLevelChanged(task.Id, level));
    }

    void Expire(RailRushTask task)
    {
        session.ExpiredTaskCount++;
        SetState(task, RailRushTaskState.Expired);
        FreeRail(task);
        // The test is needed because DeselectRail would otherwise drop the player's selection of
        // another rail.
        if (session.SelectedRail == task.RailId) DeselectRail();
    }

    void Unload(RailRushTask task, float deltaTime)
    {
        int before = task.UnloadTime > 0 ? task.UnloadedCount : 0;   // a train that unloads in no time still has to report its empty wagons
        task.UnloadedIn -= deltaTime;
        // With 3 wagons and 6 seconds, the count is 0 at 6 seconds left, 1 at 3.9 and 3 at 0. The
        // last wagon is reported before the task becomes claimable.
        if (task.UnloadedCount != before) session.Events.TriggerAsync(new OnTaskUnloadStateChanged(task.Id, task.UnloadedCount));
        if (task.UnloadedIn <= 0) SetState(task, RailRushTaskState.Claimable);
    }

    void FreeRail(RailRushTask task)
    {
        session.EmptyRails.Add(task.RailId);
        Log.Debug($"Rail '{task.RailId}' was freed.", RailRushSession.LogTag);
        ScheduleNextTaskGeneration();
    }

    void SetState(RailRushTask task, RailRushTaskState state)
    {
        task.State = state;
        Log.Debug($"State changed to '{state}' for task '{task.Id}'.", RailRushSession.LogTag);
        session.Events.TriggerAsync(new OnTaskStateChanged(task.Id, state));
    }

    void OnUpgraded(OnUpgradeSelected e) => SpawnNextWave(isStageStart: false);

    void OnTrainChanged(OnTrainStateChanged e)
    {
        if (session.Task(e.TaskId) is not { } task) return;
        // The trains drive these changes, so a task can't be assigned before its train has
        // arrived. On GoingToStation the task stays Assigned, and just its rail is given back.
        if (e.State == RailRushTrainState.WaitingForAssignment) SetState(task, RailRushTaskState.Assignable);
        else if (e.State == RailRushTrainState.Unloading) SetState(task, RailRushTaskState.Unloading);
        else if (e.State == RailRushTrainState.GoingToStation) FreeRail(task);
    }
}
