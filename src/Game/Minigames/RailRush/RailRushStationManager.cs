namespace Hollowmere.Minigames;

/// <summary>Takes one train at a time. Stations count from 1.</summary>
public sealed class RailRushStation(int id, RailRushBoostDefinition? specialization)
{
    public int Id => id;
    public RailRushBoostDefinition? Specialization => specialization;
    public bool IsUnlocked { get; set; }

    /// <summary>0 while it is free.</summary>
    public int AssignedTaskId { get; set; }
}

/// <summary>What the player does at a station. What does not fit the moment does nothing.</summary>
public sealed class RailRushStationManager(RailRushSession session)
{
    /// <summary>Sends the selected train.</summary>
    public void AssignTaskTo(int stationId)
    {
        if (session.Station(stationId) is not { IsUnlocked: true, AssignedTaskId: 0 } station || session.SelectedTask is not { } task)
            return;
        session.TaskManager.DeselectRail();
        station.AssignedTaskId = task.Id;
        float duration = GetUnloadDuration(stationId, task);
        session.UpgradeManager.Use(RailRushBoostType.FasterUnload, task.CheckData());
        session.TaskManager.AssignTaskTo(task, stationId, duration);
    }

    public void ClaimTaskFor(int stationId)
    {
        if (session.Station(stationId) is not { } station) return;
        if (session.Task(station.AssignedTaskId) is not { State: RailRushTaskState.Claimable } task) return;
        station.AssignedTaskId = 0;
        session.TaskManager.CompleteTask(task);
    }

    /// <summary>In whole seconds.</summary>
    public float GetUnloadDuration(int stationId, RailRushTask task) => MathF.Floor(
        session.UpgradeManager.ApplyTo(RailRushBoostType.FasterUnload, task.Definition.UnloadTime, new(task.ArticleId, stationId)));

    public void Unlock(int stationId)
    {
        if (session.Station(stationId) is not { IsUnlocked: false } station) return;
        station.IsUnlocked = true;
        session.Events.TriggerAsync(new RailRushEvents.OnStationUnlocked(stationId));
    }
}
