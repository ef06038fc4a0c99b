namespace Hollowmere.Benchmarks;

/// <summary>What the processor does for a frame of the full station: all but the drawing itself, which is the graphics chip's.</summary>
public sealed class WorldFrame : Topic
{
    /// <summary>Timed together, since some work is done only now and then; and for so long that all code has been optimised.</summary>
    const int Frames = 64, Seconds = 4;

    readonly HeadlessGame _game = Headless.Start(Path.Combine(AppContext.BaseDirectory, "content"));
    readonly Camera _camera = new SceneObject("Camera").Add<Camera>();

    public override void Measure()
    {
        (_camera.Transform.Position, _camera.Transform.Euler) = (new(131.4f, 79.8f, 89.4f), new(31, -123, 0));
        double empty = Best();
        EngineObject.Clone(Assets.Load<SceneObject>("StationTown"));
        double full = Best();
        Print("a frame of the station without its drawing / of an empty scene", full / empty, 5, $"{full:N1} µs against {empty:N1}");
    }

    public override void Dispose()
    {
        _game.Dispose();
        base.Dispose();
    }

    static double Best()
    {
        double best = double.MaxValue;
        for (double end = Clock.Real + Seconds; Clock.Real < end;) best = Math.Min(best, Time(Run).TotalMicroseconds / Frames);
        return best;
    }

    static void Run()
    {
        for (int i = 0; i < Frames; i++) Loop.Frame(1 / 60f);
    }
}
