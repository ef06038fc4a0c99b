using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using Corvane.Common.AssetProvider;

namespace Hollowmere.GameTests;

public sealed class AssetTests : IDisposable
{
    const int DiskFull = unchecked((int)0x80070070);

    /// <summary>A file whose reading fails as the test wishes.</summary>
    public sealed class Timetable : EngineObject;

    sealed class TimetableKind : AssetKind<Timetable>
    {
        static readonly ConcurrentDictionary<string, ConcurrentQueue<Exception>> Failures = [];

        public override IReadOnlyList<string> Folders => ["timetables"];
        public override IReadOnlyList<string> Extensions => [".txt"];

        protected override Timetable Read(AssetFile file) =>
            FailuresOf(file.Path).TryDequeue(out var failure) ? throw failure : new Timetable();

        /// <summary>
        /// Returns the exceptions with which the next reads of a file fail. Each test has its own file, since a read that outlives its test
        /// would otherwise take the next test's exceptions.
        /// </summary>
        public static ConcurrentQueue<Exception> FailuresOf(string path) => Failures.GetOrAdd(Path.GetFullPath(path), static _ => []);
    }

    readonly ContentFolder _content = new(
        ("timetables/summer.txt", ""), ("world/RegionPrefabs/Valley.xml", "<Object><Object id='Hill' /></Object>"),
        ("world/Fallbacks/prussian_p8.xml", "<Object />"));

    readonly AssetManager _assets = new();
    readonly List<bool> _heard = [];
    bool _isOnline = true;

    public AssetTests() =>
        _assets.AssetProvider.Initialize(new() { MinRetryDelay = 0, RetryCheckInterval = 0, IsOnline = () => _isOnline }, null);

    public void Dispose() => _content.Dispose();

    [Theory]
    [InlineData(HttpStatusCode.ServiceUnavailable, 5, true, true)]
    [InlineData(HttpStatusCode.ServiceUnavailable, 6, true, false)]
    [InlineData(HttpStatusCode.ServiceUnavailable, 1, false, false)]
    [InlineData(HttpStatusCode.NotFound, 1, true, false)]
    public void A_download_that_may_pass_is_tried_five_more_times_when_its_owner_allows(
        HttpStatusCode status, int failures, bool allowed, bool arrives)
    {
        var handle = Load(allowed, Enumerable.Repeat(new HttpRequestException("no", null, status), failures));
        Settle(handle);
        Assert.Equal(arrives ? [false, true] : [false], _heard);
        Assert.Equal(!arrives, handle.IsFailed);
    }

    [Fact]
    public void Without_a_connection_it_waits_until_that_is_back()
    {
        _isOnline = false;
        var handle = Load(allowRetry: true, [new HttpRequestException("no route")]);
        Settle(handle);
        Assert.True(handle.IsFailed);
        _isOnline = true;
        RunUntil(() => _heard.Count == 2);
        Assert.True(handle.IsLoaded);
    }

    [Fact]
    public void A_full_disk_is_cleared_once()
    {
        var first = Load(allowRetry: true, [new IOException("full", DiskFull)]);
        RunUntil(() => _heard.Count == 2);
        first.Release();
        var second = Load(allowRetry: true, [new IOException("full", DiskFull)]);
        Settle(second);
        Assert.Equal([false, true, false], _heard);
    }

    [Fact]
    public void A_released_handle_is_silent_and_an_empty_key_fails_at_once()
    {
        var handle = Load(allowRetry: true, []);
        handle.Release();
        Settle(handle);
        Assert.Empty(_heard);
        Assert.True(_assets.LoadAsset<Timetable>("", one => _heard.Add(one.IsLoaded)).IsFailed);
        Assert.Equal([false], _heard);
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
        Assert.Equal((false, true), (region!.Active, train!.Active));        // a region is only shown when it is complete
        handle.Release();
        _content.Game.Run(0.02f);
        Assert.Equal((1, train), (parent.Count, parent[0].Object));
    }

    [Fact]
    public void No_frame_waits_for_the_vehicles_of_a_train()
    {
        var loop = Host.Current.Loop;
        bool came = false;
        loop.Frame(0.02f);
        _assets.InstantiateWhenIdle("TrainPrefabs/express", new SceneObject("Train").Transform, _ => came = true);
        for (int frame = 0; frame < 100 && !came; frame++)
        {
            loop.Idle(TimeSpan.FromSeconds(1));                          // long, since other tests in this process may use up some of it
            bool before = came;
            loop.Frame(0.02f);
            Assert.Equal(before, came);
        }
        Assert.True(came);
    }

    IAssetHandle<Timetable> Load(bool allowRetry, IEnumerable<Exception> failures)
    {
        var waiting = TimetableKind.FailuresOf(Path.Combine(_content.Path, "timetables", "summer.txt"));
        foreach (var failure in failures) waiting.Enqueue(failure);
        return _assets.LoadAsset<Timetable>("summer", handle =>
        {
            handle.AllowRetry(allowRetry);
            _heard.Add(handle.IsLoaded);
        });
    }

    /// <summary>Runs the game until the handle has not been loading for some frames.</summary>
    void Settle(IBaseHandle handle)
    {
        int quiet = 0;
        RunUntil(() => (quiet = handle.IsLoading ? 0 : quiet + 1) > 10);
    }

    void RunUntil(Func<bool> ready)
    {
        for (long start = Stopwatch.GetTimestamp(); !ready();)
        {
            Assert.True(Stopwatch.GetElapsedTime(start).TotalSeconds < 30);
            _content.Game.Run(0.02f);
        }
    }
}
