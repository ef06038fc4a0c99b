using Newtonsoft.Json.Linq;

namespace Hollowmere.Benchmarks;

/// <summary>A player file for a rich player with a train at each platform, while others are under way.</summary>
sealed class Traffic : IDisposable
{
    const int AllPlatforms = 42;                                         // the level that lays the last track

    /// <param name="trains">How many are under way.</param>
    /// <param name="untilArrival">How long each of them will still be under way, by its number.</param>
    public Traffic(int trains, Func<int, TimeSpan> untilArrival)
    {
        var player = JObject.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "veteran.json")));
        player["player"]!["PlayerLevel"] = AllPlatforms;
        var all = (JArray)player["trains"]!["Trains"]!;
        for (int i = 0; i < trains; i++)
        {
            all.Add(JObject.FromObject(new
            {
                InstanceId = 1000 + i, DefinitionId = 101, Level = 1, Region = 1,
                Route = new
                {
                    RouteType = "destination", DefinitionId = 132, DepartureTime = PlayedGame.Begins,
                    ArrivalTime = PlayedGame.Begins + untilArrival(i)
                },
                TrainLoad = new { Article = new { Id = 101, Amount = 20 } },
            }));
        }
        File.WriteAllText(Player, player.ToString());
    }

    public string Player { get; } = Path.GetTempFileName();

    public void Dispose() => File.Delete(Player);
}
