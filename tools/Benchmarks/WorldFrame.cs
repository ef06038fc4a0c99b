using Engine.Desktop;

namespace Hollowmere.Benchmarks;

/// <summary>
/// What the processor does for a frame of the station, where a graphics chip draws it. Here there may be no such chip, so the
/// game is timed without a window, up to its lists of what to draw, and the frame of an empty window is added.
/// </summary>
public sealed class WorldFrame : Topic
{
    public override void Measure()
    {
        double empty = EmptyScene(), station = Station();
        Print(
            "a frame of the station but for its drawing / of an empty scene in a window",
            (empty + station) / empty, 5, $"{station * 1000:N0} µs more than {empty * 1000:N0}");
    }

    static double EmptyScene()
    {
        using var host = new Host(new DesktopDevice("Benchmark") { TargetFps = 0 }, Path.Combine(AppContext.BaseDirectory, "content"));
        new SceneObject("Camera").Add<Camera>();
        return PlayedGame.MedianFrame(100);
    }

    static double Station()
    {
        using var game = new PlayedGame(new HeadlessDevice());
        return PlayedGame.MedianFrame(3000);
    }
}
