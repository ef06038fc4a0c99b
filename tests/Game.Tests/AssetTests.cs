using System.Diagnostics;
using Hollowmere.Presentation;

namespace Hollowmere.GameTests;

public sealed class AssetTests : IDisposable
{
    /// <summary>A file that cannot be read the first time.</summary>
    public sealed class Timetable : EngineObject;

    sealed class TimetableKind : AssetKind<Timetable>
    {
        public static int Tries { get; set; }

        public override IReadOnlyList<string> Folders => ["timetables"];
        public override IReadOnlyList<string> Endings => [".txt"];

        protected override Timetable Read(AssetFile file) => ++Tries > 1 ? new Timetable() : throw new IOException("The disk is busy.");
    }

    readonly string _content = Directory.CreateTempSubdirectory("hollowmere-").FullName;
    readonly HeadlessGame _game;
    readonly AssetManager _assets = new();

    public AssetTests()
    {
        Write("timetables/summer.txt", "");
        Write("world/RegionPrefabs/Valley.xml", "<Object><Object id='Hill' /></Object>");
        Write("world/Fallbacks/prussian_p8.xml", "<Object />");
        _game = Headless.Start(_content);
    }

    public void Dispose()
    {
        _game.Dispose();
        Directory.Delete(_content, recursive: true);
    }

    [Fact]
    public void A_failed_load_is_tried_again_when_its_owner_allows()
    {
        var heard = new List<bool>();
        var handle = _assets.LoadAsset<Timetable>("summer", one =>
        {
            one.AllowRetry(true);
            heard.Add(one.IsLoaded);
        });
        RunUntil(() => handle.IsLoaded);
        RunUntil(() => heard.Count == 2);
        Assert.Equal([false, true], heard);
    }

    [Fact]
    public void A_template_comes_to_its_parent_and_goes_with_its_handle()
    {
        var parent = new SceneObject("Map").Transform;
        SceneObject? region = null, train = null, ship = parent.Object;
        var handle = _assets.LoadRegion("Valley", parent, found => region = found);
        _assets.InstantiateAsset("TrainPrefabs/express", parent, found => train = found);
        _assets.InstantiateAsset("ShipPrefabs/ferry", parent, found => ship = found);
        RunUntil(() => region != null && train != null && ship == null);
        Assert.Equal((false, true), (region!.Active, train!.Active));        // a region is shown when all of it stands
        handle.Release();
        _game.Run(0.02f);
        Assert.Equal((1, train), (parent.Count, parent[0].Object));
    }

    void RunUntil(Func<bool> ready)
    {
        for (long start = Stopwatch.GetTimestamp(); !ready(); Thread.Sleep(1))
        {
            Assert.True(Stopwatch.GetElapsedTime(start).TotalSeconds < 10);
            _game.Run(0.02f);
        }
    }

    void Write(string file, string text)
    {
        string path = Path.Combine(_content, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
