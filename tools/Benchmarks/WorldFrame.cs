using Engine.Desktop;

namespace Hollowmere.Benchmarks;

/// <summary>
/// Measures what the processor does for a frame of the full city if a graphics chip draws it. There may be no such chip here, so the
/// game is timed without a window, up to its lists of what to draw, and the frame of an empty window is added.
/// </summary>
public sealed class WorldFrame : Topic
{
    public override void Measure()
    {
        double empty = EmptyScene(), city = City(underWay: 0);
        Print(
            "a frame of the full city but for its drawing / of an empty scene in a window",
            (empty + city) / empty, 2, $"{city * 1000:N0} µs more than {empty * 1000:N0}");
        if (IsTrial) return;                                             // the rest would only be the same once more
        double few = City(underWay: 100), many = City(underWay: 1000);
        Print("a frame of the city with 1,000 trains under way / with 100", many / few, 4, $"{many * 1000:N0} µs and {few * 1000:N0}");
    }

    static double EmptyScene()
    {
        using var host = new Host(new DesktopDevice("Benchmark") { TargetFps = 0 }, Path.Combine(AppContext.BaseDirectory, "content"));
        new SceneObject("Camera").Add<Camera>();
        return PlayedGame.MedianFrame(100);
    }

    static double City(int underWay)
    {
        using var traffic = new Traffic(underWay, static _ => TimeSpan.FromHours(8));
        using var game = new PlayedGame(new HeadlessDevice(), traffic.Player);
        return PlayedGame.MedianFrame(2000);
    }
}
