namespace Hollowmere.GameTests;

/// <summary>Looks at every engine that can be seen, frame by frame: none jumps or stops dead, and none touches another train.</summary>
sealed class TrafficWatch(Func<Vector3, bool> inTheOpen)
{
    const float Frame = 1 / 60f;

    /// <summary>Metres between two middles; and metres a second that a speed may change in one frame.</summary>
    const float Touching = 3, Jerk = 2.5f;

    readonly Dictionary<AIVehicleBehaviour, (Vector3 At, float? Speed)> _before = [];
    readonly List<AIVehicleBehaviour> _all = [];

    public void Until(Func<bool> ready, float seconds = 120)
    {
        for (float time = 0; !ready(); time += Frame)
        {
            Assert.True(time < seconds, "In vain: the trains stand.");
            Loop.Frame(Frame);
            if (Clock.Frame % 10 == 0) Thread.Sleep(1);                  // vehicles are loaded beside the game
            Look();
        }
    }

    void Look()
    {
        _all.Clear();
        Scenes.GetAll(_all);
        _all.RemoveAll(vehicle => !vehicle.ActiveAndEnabled || !inTheOpen(vehicle.MainPivot.Position));
        foreach (var engine in _all.OfType<AITrainLocomotiveBehaviour>())
        {
            var at = engine.MainPivot.Position;
            float? speed = _before.TryGetValue(engine, out var before) ? Vector3.Distance(at, before.At) / Frame : null;
            Assert.False(speed - before.Speed is > Jerk or < -Jerk, $"{engine.Name} went from {before.Speed} to {speed} m/s at {at}");
            _before[engine] = (at, speed);
            var touched = _all.Find(other =>
                other.Transform.Parent != engine.Transform.Parent && Vector3.Distance(other.MainPivot.Position, at) < Touching);
            Assert.True(touched == null, $"{engine.Name} runs into {touched?.Name} at {at}");
        }
    }
}
