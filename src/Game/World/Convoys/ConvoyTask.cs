namespace Hollowmere.World;

public enum AITaskState { Pending, Running, Done, Error }

/// <summary>One thing that a convoy does.</summary>
public abstract class ConvoyTask
{
    public AITaskState State { get; protected set; }
    public ConvoyData Data { get; private set; } = null!;

    /// <summary>When the task was added to the convoy's list.</summary>
    public DateTime PlannedAt { get; private set; }
    protected PresentationContext Context { get; private set; } = null!;

    public void Set(ConvoyData data, PresentationContext context) => (Data, Context, PlannedAt) = (data, context, context.ServerTime);

    public abstract void Start();
    public virtual void Tick(float deltaTime) { }
    public virtual void End() { }

    protected void Fail(string reason)
    {
        Log.Error(reason, ConvoySystem.LogTag);
        State = AITaskState.Error;
    }
}

/// <summary>A task that a scene assigns to a place.</summary>
[Wire]
public abstract class ConvoyTaskSettings
{
    public abstract ConvoyTask Create();
}

/// <summary>What a convoy does, one task after another. It can be made longer at any time.</summary>
public sealed class ConvoyItinerary
{
    readonly List<ConvoyTask> _tasks = [];
    readonly ConvoyData _data;
    readonly PresentationContext _context;
    int _currentIndex;
    bool _stopped;

    public ConvoyItinerary(ConvoyData data, PresentationContext context)
    {
        (_data, _context) = (data, context);
        data.Itinerary = this;
    }

    public ConvoyTask? CurrentTask { get; private set; }
    public bool IsFinished => _currentIndex >= _tasks.Count;
    public ConvoyTask? NextTask => _tasks.ElementAtOrDefault(_currentIndex + 1);
    public ConvoyTask? LastTask => _tasks.LastOrDefault();
    public IReadOnlyList<ConvoyTask> Tasks => _tasks;

    public void Add(ConvoyTask task)
    {
        task.Set(_data, _context);
        _tasks.Add(task);
    }

    /// <summary>Continues the current task, or begins the next one when it is done. At most one task ends in each call.</summary>
    public void Tick(float delta)
    {
        if (_stopped || IsFinished) return;
        if (CurrentTask is { State: AITaskState.Error } failed)
        {
            _context.EventAggregator.TriggerAsync(new ConvoyEvents.OnTaskError(_data.Id, failed));
            _stopped = true;
            return;
        }
        TryStartNextTask();
        if (CurrentTask is { State: AITaskState.Running } running) running.Tick(delta);
    }

    public void ForceEnd()
    {
        _stopped = true;
        CurrentTask?.End();
    }

    void TryStartNextTask()
    {
        if (CurrentTask is { State: AITaskState.Done } done)
        {
            done.End();
            _context.EventAggregator.TriggerAsync(new ConvoyEvents.OnTaskDone(_data.Id, done));
            _currentIndex++;
        }
        else if (CurrentTask != null) return;
        CurrentTask = _tasks.ElementAtOrDefault(_currentIndex);
        CurrentTask?.Start();
    }
}
