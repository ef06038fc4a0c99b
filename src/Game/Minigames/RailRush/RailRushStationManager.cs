namespace Hollowmere.Minigames;

/// <summary>A station, which takes one train at a time. The ids begin with 1.</summary>
public sealed class RailRushStation(int id, RailRushBoostDefinition? specialization)
{
    public int Id => id;
    public RailRushBoostDefinition? Specialization => specialization;
    public bool IsUnlocked { get; set; }

    /// <summary>The id of the train's task, or 0 while the station is free.</summary>
    public int AssignedTaskId { get; set; }
}

/// <summary>The player's actions at the stations. An action that is not possible at the moment does nothing.</summary>
public sealed class RailRushStationManager(RailRushSession session)
{
    /// <summary>Sends the selected train to a station.</summary>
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

    /// <summary>Returns how long a train would unload at a station, in whole seconds.</summary>
    public float GetUnloadDuration(int stationId, RailRushTask task) => MathF.Floor(
        session.UpgradeManager.ApplyTo(RailRushBoostType.FasterUnload, task.Definition.UnloadTime, new(task.ArticleId, stationId)));

    /// <summary>Returns what a train pays if it is unloaded at a station.</summary>
    public int GetUnloadReward(int stationId, RailRushTask task) =>
        task.GetBoostedReward(session.Settings.GetDecayLevel(task), session, new(task.ArticleId, stationId));

    public void Unlock(int stationId)
    {
        if (session.Station(stationId) is not { IsUnlocked: false } station) return;
        station.IsUnlocked = true;
        session.Events.TriggerAsync(new RailRushEvents.OnStationUnlocked(stationId));
    }
}
