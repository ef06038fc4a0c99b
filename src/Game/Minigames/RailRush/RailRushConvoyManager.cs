using BezierCurve = Adventure.RailBuilder.BezierCurve;

namespace Hollowmere.Minigames;

/// <summary>Drives the trains: in on their rails, one at a time over the turntable, to their stations and away.</summary>
public sealed class RailRushConvoyManager : OrvelKestraBehavior<PresentationContext>
{
    const float PointStep = 2;
    const int CrossingPoints = 12;

    /// <summary>The tracks on which trains come in to the turntable, and the tracks that lead from there to the stations.</summary>
    [Wire] List<Track> _rails = [], _stationTracks = [];

    /// <summary>Where the locomotives stop to wait and to unload, along z.</summary>
    [Wire] float _waitingLine, _unloadingLine;
    [Wire] RailRushBridge _bridge = null!;
    [Wire] float _trainScale = 1;

    readonly List<RailRushTrain> _waitingForBottleneck = [];
    RailRushTrain? _currentInBottleneck;
    float _lockDistance;

    [Wire] public float DefaultSpeed { get; private set; } = 40;
    public float CurrentSpeed { get; set; }
    public List<RailRushTrain> Convoys { get; } = [];

    /// <summary>
    /// Loads the train of a task and lets it drive in. If the yard has no track with the number of the task's rail, no train comes.
    /// </summary>
    public void Spawn(RailRushSession session, RailRushTask task, string locomotive, IEnumerable<string> wagons)
    {
        if (task.RailId >= _rails.Count)
        {
            Log.Error("No path found, nothing will be spawned", RailRushSession.LogTag);
            return;
        }
        var train = new SceneObject($"Train{task.Id}", Transform).Add<RailRushTrain>();
        train.Transform.LocalScale = new(_trainScale);
        Minigames.Convoys.Couple(Context.Assets, locomotive, wagons, train.Transform, vehicles =>
        {
            train.Init(session, task, vehicles);
            Enter(train);
        });
    }

    public void Despawn(RailRushTrain train, float after = 0)
    {
        Convoys.Remove(train);
        EngineObject.Destroy(train.Object, after);
    }

    public void Close()
    {
        foreach (var train in Transform) EngineObject.Destroy(train.Object);
        Convoys.Clear();
        _waitingForBottleneck.Clear();
        _currentInBottleneck = null;
    }

    /// <summary>Gives the turntable its first rails, so that it is never without any.</summary>
    protected override void WhenCreated() =>
        _bridge.LeadAlong(Crossing(PointsOf(_rails[^1])[^1], PointsOf(_stationTracks[0])[0]), _trainScale);

    public void Tick(float deltaTime)
    {
        for (int i = Convoys.Count - 1; i >= 0; i--)
        {
            Convoys[i].Tick(deltaTime, CurrentSpeed);
            if (Convoys[i].IsAtStop) Stand(Convoys[i]);
        }
        if (_currentInBottleneck is { } crossing) Cross(crossing);
        else if (_waitingForBottleneck.Count > 0) SendToStation(_waitingForBottleneck[0]);
    }

    static List<Vector3> PointsOf(Track track) =>
        [.. Enumerable.Range(0, (int)(track.Line.Length / PointStep) + 1).Select(i => OnRails(track, i * PointStep))];

    static Vector3 OnRails(Track track, float distance) => track.Line.At(distance).Position with { Y = Track.RailTop * track.Gauge };

    static float DistanceTo(List<Vector3> points, float z) => points.FindIndex(point => point.Z >= z) * PointStep;

    void Enter(RailRushTrain train)
    {
        var points = PointsOf(_rails[train.Task.RailId]);
        train.Path.Extend("Rail", points);
        train.NextStopDistance = DistanceTo(points, _waitingLine);
        Convoys.Add(train);
        if (train.Task.IsInitialWave) train.PlaceAt(train.NextStopDistance);
        else train.PlaceAt(train.Length, CurrentSpeed);
        if (train.IsAtStop) Stand(train);
    }

    void Stand(RailRushTrain train)
    {
        switch (train.State)
        {
            case RailRushTrainState.Arriving:
                train.SetState(RailRushTrainState.WaitingForAssignment);
                break;
            case RailRushTrainState.ReadyForStationDeparture:
                _waitingForBottleneck.Add(train);
                train.SetState(RailRushTrainState.WaitingForBottleneckUnlock);
                break;
            case RailRushTrainState.GoingToStation:
                train.SetState(RailRushTrainState.Unloading);
                break;
            case RailRushTrainState.ReadyForDespawnDeparture:
                train.NextStopDistance = train.Path.Length;
                train.SetState(RailRushTrainState.GoingToDespawn);
                break;
            case RailRushTrainState.GoingToDespawn:
                Despawn(train);
                break;
        }
    }

    List<Vector3> Crossing(Vector3 from, Vector3 to) =>
        [.. new BezierCurve([from, _bridge.Transform.Position with { Y = from.Y }, to]).Sample(CrossingPoints)];

    void SendToStation(RailRushTrain train)
    {
        var points = PointsOf(_stationTracks[train.Task.AssignedStationId - 1]);
        var way = Crossing(train.Path.EndPoint.Position, points[0]);
        train.Path.Extend("Turntable", way);
        _bridge.LeadAlong(way, _trainScale);
        (_currentInBottleneck, _lockDistance) = (train, train.Path.Length);
        train.NextStopDistance = train.Path.Length + DistanceTo(points, _unloadingLine);
        train.Path.Extend("Station", points);
        _waitingForBottleneck.Remove(train);
        train.SetState(RailRushTrainState.GoingToStation);
        Context.Sounds.PlayAudioClip(GenericAudioClip.whistle);
    }

    /// <summary>Frees the turntable for the next train when the end of this one has left it.</summary>
    void Cross(RailRushTrain train)
    {
        if (train.IsAtStop || train.TraveledDistance - train.Length >= _lockDistance) _currentInBottleneck = null;
    }
}
