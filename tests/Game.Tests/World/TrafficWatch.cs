namespace Hollowmere.GameTests;

/// <summary>Checks every visible vehicle in each frame: no engine may jump or stop dead, and no train may touch another.</summary>
sealed class TrafficWatch(Func<Vector3, bool> inTheOpen)
{
    const float Frame = 1 / 60f, LongFrame = 0.1f;

    /// <summary>By how much a speed may change in one frame, in metres per second.</summary>
    const float MaxSpeedChange = 2.5f;

    readonly Dictionary<AIVehicleBehaviour, (Vector3 At, float? Speed)> _before = [];
    readonly List<AIVehicleBehaviour> _all = [];

    public void Until(Func<bool> ready, float seconds = 120)
    {
        for (float time = 0; !ready(); time += Frame)
        {
            Assert.True(time < seconds, "In vain: the trains stand.");
            Loop.Frame(Frame);
            Find();
            foreach (var engine in _all.OfType<AITrainLocomotiveBehaviour>()) CheckSpeed(engine);
            CheckDistances();
        }
    }

    /// <summary>Watches the traffic for a long time, in fewer and longer frames.</summary>
    public void For(float seconds)
    {
        for (float time = 0; time < seconds; time += LongFrame)
        {
            Loop.Frame(LongFrame);
            Find();
            CheckDistances();
        }
    }

    void Find()
    {
        _all.Clear();
        Scenes.GetAll(_all);
        _all.RemoveAll(vehicle => !vehicle.ActiveAndEnabled || !inTheOpen(vehicle.MainPivot.Position));
    }

    void CheckSpeed(AITrainLocomotiveBehaviour engine)
    {
        var at = engine.MainPivot.Position;
        float? speed = _before.TryGetValue(engine, out var before) ? Vector3.Distance(at, before.At) / Frame : null;
        Assert.False(
            speed - before.Speed is > MaxSpeedChange or < -MaxSpeedChange,
            $"{engine.Name} went from {before.Speed} to {speed} m/s at {at}");
        _before[engine] = (at, speed);
    }

    void CheckDistances()
    {
        var outlines = _all.ConvertAll(Outline.Of);
        for (int i = 0; i < _all.Count; i++)
        {
            for (int j = 0; j < i; j++)
            {
                if (_all[i].Transform.Parent != _all[j].Transform.Parent && outlines[i].Touches(outlines[j]))
                    Assert.Fail($"{_all[i].Name} runs into {_all[j].Name} at {_all[i].MainPivot.Position}");
            }
        }
    }

    /// <summary>A vehicle seen from above: its middle, and the vectors from there to its front and to its side.</summary>
    readonly record struct Outline(Vector2 Middle, Vector2 Front, Vector2 Side)
    {
        public static Outline Of(AIVehicleBehaviour vehicle)
        {
            var body = vehicle.MainPivot.Object.GetInChildren<Model>()!;
            var (middle, size) = body.Mesh!.Bounds;
            return new(
                Above(middle), Above(middle + Vector3.UnitZ * (size.Z / 2)) - Above(middle),
                Above(middle + Vector3.UnitX * (size.X / 2)) - Above(middle));

            Vector2 Above(Vector3 place)
            {
                var at = body.Transform.ToWorld(place);
                return new(at.X, at.Z);
            }
        }

        /// <summary>
        /// Whether two vehicles overlap. They do unless a line fits between them that is parallel to a side of one of them.
        /// </summary>
        public bool Touches(Outline other) =>
            Vector2.DistanceSquared(Middle, other.Middle) < 400
            && !IsApart(other, Front) && !IsApart(other, Side) && !IsApart(other, other.Front) && !IsApart(other, other.Side);

        bool IsApart(Outline other, Vector2 way) => MathF.Abs(Vector2.Dot(Middle - other.Middle, way)) > Reach(way) + other.Reach(way);
        float Reach(Vector2 way) => MathF.Abs(Vector2.Dot(Front, way)) + MathF.Abs(Vector2.Dot(Side, way));
    }
}
