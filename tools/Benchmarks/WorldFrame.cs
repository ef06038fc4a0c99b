namespace Hollowmere.Benchmarks;

/// <summary>What the processor does for a frame of the full station: all but the drawing itself, which is the graphics chip's.</summary>
public sealed class WorldFrame : Topic
{
    const int Frames = 5000;

    readonly HeadlessGame _game = Headless.Start(Path.Combine(AppContext.BaseDirectory, "content"));
    readonly Camera _camera = new SceneObject("Camera").Add<Camera>();

    public override void Measure()
    {
        (_camera.Transform.Position, _camera.Transform.Euler) = (new(131.4f, 79.8f, 89.4f), new(31, -123, 0));
        double empty = Best();
        EngineObject.Clone(Assets.Load<SceneObject>("StationTown"));
        double full = Best();
        Print("a frame of the station without its drawing / of an empty scene", full / empty, 5, $"{full:N0} µs");
    }

    public override void Dispose()
    {
        _game.Dispose();
        base.Dispose();
    }

    static double Best() => Enumerable.Range(0, Frames).Min(static _ => Time(static () => Loop.Frame(1 / 60f)).TotalMicroseconds);
}
