/*
 * Turns the state changes of tasks into what is seen: trains that are spawned, sent off or
 * despawned, with markers, particles and sound. Events carry a task's id, by which the task is
 * found in the session and its train among the convoys. The trains' states set here go out as
 * events, to which the tasks manager listens in turn. Init must come before any event or Tick, and
 * Close undoes its registrations. The convoy manager holds the trains and moves them at a speed
 * that is worked out anew when boosts change.
 */
using static Hollowmere.Minigames.RailRushEvents;

namespace Hollowmere.Minigames;

/// <summary>Controls the trains according to the states of their tasks, and shows the markers above them.</summary>
public sealed class RailRushTrainManager : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>The height of a vehicle's middle above the rails, in metres.</summary>
    const float Middle = 2.2f;

    [Wire] RailRushConvoyManager _convoyManager = null!;

    /// <summary>Where the number of each rail stands.</summary>
    [Wire] List<Transform> _railSigns = [];
    [Wire] Particles _despawnParticlesPrefab = null!;
    /// <summary>
    /// Seconds until a puff is destroyed. It is longer than the hiding time by default, so the
    /// puffs outlast the train they cover.
    /// </summary>
    [Wire] float _particlesTime = 3;

    /// <summary>How long the particles take to hide a train, in seconds.</summary>
    [Wire] float _hidingTime = 0.15f;

    RailRushSession _session = null!;

    public float CurrentSpeed => _convoyManager.CurrentSpeed;

    public void Init(RailRushSession session)
    {
        _session = session;
        // Needs the session set above. The argument isn't read; the call makes boosts that are
        // already active count from the start.
        UpdateTrainSpeed(default);
        RegisterEvent<OnTaskStateChanged>(OnTaskChanged);
        RegisterEvent<OnTaskDecayLevelChanged>(OnDecayed);
        RegisterEvent<OnTaskUnloadStateChanged>(OnUnloaded);
        RegisterEvent<OnBoostTypeChanged>(UpdateTrainSpeed);
    }

    public void Close()
    {
        _convoyManager.Close();
        // Trains may still be waiting when the run is closed, and their markers hang on the signs,
        // not on the trains.
        foreach (var sign in _railSigns) Context.Markers.Remove(sign);
        UnregisterEvent<OnTaskStateChanged>(OnTaskChanged);
        UnregisterEvent<OnTaskDecayLevelChanged>(OnDecayed);
        UnregisterEvent<OnTaskUnloadStateChanged>(OnUnloaded);
        UnregisterEvent<OnBoostTypeChanged>(UpdateTrainSpeed);
    }

    public void Tick(float deltaTime) => _convoyManager.Tick(deltaTime);

    /// <summary>Whether any train is still in the picture. The rails continue beyond it.</summary>
    public bool AreSeen(Camera camera) => _convoyManager.Convoys.Exists(train => train.Vehicles.Exists(
        vehicle => camera.Sees(new Bounds(vehicle.MainPivot.Position, new(vehicle.Length / 2)))));

    /// <summary>
    /// Null once the train is gone, or before it is spawned, so callers have to check.
    /// </summary>
    RailRushTrain? TrainOf(int taskId) => _convoyManager.Convoys.Find(train => train.Task.Id == taskId);

    /// <summary>
    /// Starts from the default speed, not the current one, or boosts would pile up with each event.
    /// A default of 20 with a factor of 1.5 gives 30, and 20 again when the boost is removed.
    /// </summary>
    void UpdateTrainSpeed(OnBoostTypeChanged e) =>
        _convoyManager.CurrentSpeed = _session.UpgradeManager.ApplyTo(RailRushBoostType.FasterTrains, _convoyManager.DefaultSpeed, default);

    void OnDecayed(OnTaskDecayLevelChanged e)
    {
        // Earlier levels just recolour the marker on the rail's sign; the last one adds a warning
        // over the locomotive.
        if (TrainOf(e.TaskId) is { } train && _session.Settings.IsLastDecayLevel(e.DecayLevel))
            Context.Markers.Create<RailRushTaskExpiringMarker>(train.Vehicles[0].MainPivot)?.Init();
    }

    void OnUnloaded(OnTaskUnloadStateChanged e)
    {
        Log.Debug($"Switching cargo for task '{e.TaskId}' to '{e.UnloadedCount}'.", RailRushSession.LogTag);
        TrainOf(e.TaskId)?.SwitchCargo(e.UnloadedCount);
    }

    void OnTaskChanged(OnTaskStateChanged e)
    {
        if (_session.Task(e.TaskId) is not { } task) return;
        // Must come before the search for the train, since this is what spawns it. For the other
        // states, a task without a train is passed over.
        if (e.State == RailRushTaskState.Activating) OnNewTask(task);
        if (TrainOf(task.Id) is not { } train) return;
        if (e.State == RailRushTaskState.Assignable)
            Context.Markers.Create<RailRushTaskMarker>(_railSigns[task.RailId])?.Init(_session, task);
        else if (e.State == RailRushTaskState.Assigned) OnTaskAssigned(train);
        else if (e.State == RailRushTaskState.Completed) OnTaskCompleted(train);
        else if (e.State == RailRushTaskState.Expired) OnTaskExpired(train);
    }

    void OnNewTask(RailRushTask task)
    {
        string wagon = TrainWagonSelector.SelectWagonAsset(task.ArticleId, Context);
        // The locomotive is given apart from the wagons and is used as Vehicles[0] in this class,
        // so a task with 3 wagons has 4 vehicles. SwitchCargo counts on this order when it leaves
        // out the first.
        _convoyManager.Spawn(_session, task, task.Locomotive(_session), Enumerable.Repeat(wagon, task.Definition.WagonCount));
    }

    void OnTaskAssigned(RailRushTrain train)
    {
        Context.Markers.Remove(_railSigns[train.Task.RailId]);
        // Takes away the expiry warning, which may have been put there if the train was sent late.
        Context.Markers.Remove(train.Vehicles[0].MainPivot);
        train.SetState(RailRushTrainState.ReadyForStationDeparture);
    }

    void OnTaskCompleted(RailRushTrain train)
    {
        var locomotive = train.Vehicles[0].MainPivot;
        // The marker removes itself through the callback, when its animation reports that it has
        // been shown; the train is sent off without waiting for that.
        Context.Markers.Create<RailRushTaskCollectedMarker>(locomotive)?.Init(() => Context.Markers.Remove(locomotive));
        train.SetState(RailRushTrainState.ReadyForDespawnDeparture);
    }

    void OnTaskExpired(RailRushTrain train)
    {
        foreach (var vehicle in train.Vehicles)
        {
            // The puffs hang under this object and not under the vehicles, so they don't vanish
            // with the train. Their positions have to be read before Despawn.
            var puff = EngineObject.Clone(_despawnParticlesPrefab, Transform);
            puff.Transform.Position = vehicle.MainPivot.Position + new Vector3(0, Middle, 0);
            EngineObject.Destroy(puff.Object, _particlesTime);
        }
        Context.Markers.Remove(_railSigns[train.Task.RailId]);
        Context.Markers.Remove(train.Vehicles[0].MainPivot);
        _convoyManager.Despawn(train, _hidingTime);
        Context.Sounds.PlayAudioClip(GenericAudioClip.train_disassemble);
    }
}

static class RailRushTaskExtensions
{
    /// <summary>
    /// A kind of train that names no locomotive gets the one from the settings.
    /// </summary>
    public static string Locomotive(this RailRushTask task, RailRushSession session) =>
        task.Definition.LocomotiveAsset is "" ? session.Settings.DefaultLocomotive : task.Definition.LocomotiveAsset;
}
