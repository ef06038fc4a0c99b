/*
 * Holds the data of one run, which its three managers change and through which they reach one
 * another. RailRushGame creates it paused, calls Start once to fill the rails and stations, then
 * Tick while the run is watched, and Dispose at the end. Tick does not check IsPaused, so the
 * caller must.
 */
namespace Hollowmere.Minigames;

/// <summary>The state and the rules of one run, independent of the scene and the interface that show the run.</summary>
public sealed class RailRushSession : IDisposable
{
    public const string LogTag = "RailRush";
    public const int NoRail = -1;

    /// <summary>
    /// The plain data is set first because the managers receive this half-built session; during
    /// their constructors the three manager properties are still null.
    /// </summary>
    public RailRushSession(
        EventAggregator events, RailRushStageDefinition stageDefinition, RailRushStageSettings stageSettings, RailRushSettings settings)
    {
        (Events, StageDefinition, StageSettings, Settings) = (events, stageDefinition, stageSettings, settings);
        (TaskManager, StationManager, UpgradeManager) = (new(this), new(this), new(this));
    }

    public EventAggregator Events { get; }
    public RailRushStageDefinition StageDefinition { get; }
    public RailRushStageSettings StageSettings { get; }
    public RailRushSettings Settings { get; }
    public RailRushTasksManager TaskManager { get; }
    public RailRushStationManager StationManager { get; }
    public RailRushUpgradeManager UpgradeManager { get; }

    public List<int> EmptyRails { get; } = [];
    public List<RailRushTask> Tasks { get; } = [];
    public List<RailRushStation> Stations { get; } = [];
    public List<RailRushBoost> Boosts { get; } = [];

    public int ExpiredTaskCount { get; set; }
    public int CompletedTasksCount { get; set; }

    /// <summary>The score.</summary>
    public int CollectedRewardAmount { get; set; }
    public int ClaimedUpgradeCount { get; set; }
    public int SelectedRail { get; set; } = NoRail;
    public bool IsPaused { get; set; }

    /// <summary>
    /// With 20 trains, 12 completed and 3 expired, 5 are left; below 1, RailRushGame shows the
    /// result.
    /// </summary>
    public int TrainsLeft => StageSettings.TotalTaskCount - CompletedTasksCount - ExpiredTaskCount;
    public bool HasUpgradesLeft => ClaimedUpgradeCount < StageSettings.MaxUpgradeCount;
    public RailRushTask? SelectedTask => UnassignedTaskByRail(SelectedRail);

    /// <summary>
    /// With 3 tasks per upgrade, 5 completed and 1 claimed, this gives 5 - 3 * 1 = 2. Once no
    /// upgrades are left, it stays at the full requirement.
    /// </summary>
    public int CurrentUpgradeProgress() => HasUpgradesLeft
        ? CompletedTasksCount - StageSettings.RequiredTasksForUpgrade * ClaimedUpgradeCount
        : StageSettings.RequiredTasksForUpgrade;

    /// <summary>
    /// An id is the list position plus 1, so 0, which stands for none, gives null.
    /// </summary>
    public RailRushStation? Station(int id) => id >= 1 && id <= Stations.Count ? Stations[id - 1] : null;
    public RailRushTask? Task(int id) => id >= 1 && id <= Tasks.Count ? Tasks[id - 1] : null;
    public RailRushTask? UnassignedTaskByRail(int railId) =>
        Tasks.Find(task => task.RailId == railId && task.State == RailRushTaskState.Assignable);

    /// <param name="stationCount">The number of stations for which the world has room.</param>
    public void Start(int stationCount)
    {
        EmptyRails.AddRange(Enumerable.Range(0, StageSettings.RailCount));
        foreach (var data in StageSettings.Stations.Take(stationCount))
        {
            // Stations.Count is read before Add, so the first station gets id 1 and tests 0
            // against UnlockedCount; afterwards the count equals the new id.
            Stations.Add(new(Stations.Count + 1, data.Specialization) { IsUnlocked = Stations.Count < StageSettings.UnlockedCount });
            if (data.Specialization != null) UpgradeManager.Add(data.Specialization, 1, Stations.Count);
        }
        TaskManager.StartStage();
    }

    public void Tick(float deltaTime)
    {
        TaskManager.Tick(deltaTime);
        UpgradeManager.Tick(deltaTime);
    }

    public void Dispose() => TaskManager.Dispose();
}
