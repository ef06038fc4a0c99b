using Engine.Desktop;

namespace Hollowmere.Benchmarks;

/// <summary>The full station in a window of 1280 by 720, where the processor does the graphics chip's work.</summary>
public sealed class StationFrame : Topic
{
    const double LongestInMilliseconds = 40;
    const int Frames = 100;

    readonly DesktopDevice _device = new("Benchmark") { TargetFps = 0 };
    readonly Host _host;

    public StationFrame()
    {
        _host = new(_device, Path.Combine(AppContext.BaseDirectory, "content"));
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.Transform.Position, camera.Transform.Euler) = (new(131.4f, 79.8f, 89.4f), new(31, -123, 0));
        EngineObject.Clone(Assets.Load<SceneObject>("StationTown"));
    }

    public override void Measure()
    {
        for (int i = 0; i < 5; i++) Frame();
        double best = Enumerable.Range(0, Frames).Min(static _ => Time(Frame).TotalMilliseconds);
        Garbage("a frame of the station", 0, Frame);
        Print("a frame of the station / a 25th of a second", best / LongestInMilliseconds, 1, $"{best:N0} ms");
    }

    public override void Dispose()
    {
        _host.Dispose();
        base.Dispose();
    }

    static void Frame()
    {
        Loop.Frame(1 / 60f);
        Host.Current.MachineDevice.Present();
    }
}
