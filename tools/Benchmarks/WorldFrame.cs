using Engine.Desktop;
using Newtonsoft.Json.Linq;

namespace Hollowmere.Benchmarks;

/// <summary>
/// What the processor does for a frame of the full city, where a graphics chip draws it. Here there may be no such chip, so the
/// game is timed without a window, up to its lists of what to draw, and the frame of an empty window is added.
/// </summary>
public sealed class WorldFrame : Topic
{
    const int AllPlatforms = 42;                                         // the level that lays the last track

    readonly string _player = Path.GetTempFileName();

    public override void Measure()
    {
        double empty = EmptyScene(), city = City(underWay: 0);
        Print(
            "a frame of the full city but for its drawing / of an empty scene in a window",
            (empty + city) / empty, 2, $"{city * 1000:N0} µs more than {empty * 1000:N0}");
        double few = City(underWay: 100), many = City(underWay: 1000);
        Print("a frame of the city with 1,000 trains under way / with 100", many / few, 4, $"{many * 1000:N0} µs and {few * 1000:N0}");
    }

    public override void Dispose()
    {
        File.Delete(_player);
        base.Dispose();
    }

    static double EmptyScene()
    {
        using var host = new Host(new DesktopDevice("Benchmark") { TargetFps = 0 }, Path.Combine(AppContext.BaseDirectory, "content"));
        new SceneObject("Camera").Add<Camera>();
        return PlayedGame.MedianFrame(100);
    }

    /// <summary>A train stands at each platform, and others pass.</summary>
    double City(int underWay)
    {
        var player = JObject.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "veteran.json")));
        player["player"]!["PlayerLevel"] = AllPlatforms;
        var trains = (JArray)player["trains"]!["Trains"]!;
        var now = DateTime.UtcNow;
        for (int i = 0; i < underWay; i++)
        {
            trains.Add(JObject.FromObject(new
            {
                InstanceId = 1000 + i, DefinitionId = 101, Level = 1, Region = 1,
                Route = new { RouteType = "destination", DefinitionId = 132, DepartureTime = now, ArrivalTime = now.AddHours(8) },
                TrainLoad = new { Article = new { Id = 101, Amount = 20 } },
            }));
        }
        File.WriteAllText(_player, player.ToString());
        using var game = new PlayedGame(new HeadlessDevice(), _player);
        return PlayedGame.MedianFrame(2000);
    }
}
