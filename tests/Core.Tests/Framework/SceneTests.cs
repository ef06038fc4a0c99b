using Corvane.SQLite;
using Utils.Extensions;

namespace Hollowmere.CoreTests;

public sealed class SceneTests : IDisposable
{
    sealed class Railway : CommonApplication
    {
        public Railway() => AddContext<Yard>();
    }

    sealed class Yard : ModuleContext<Railway>
    {
        public override void Init() { }
        public override void Dispose() { }
    }

    sealed class RailwayComponent : ApplicationComponent<Railway>;

    sealed class Wagon : OrvelKestraBehavior<Yard>, IPoolable, IPoolSpawnable
    {
        public string Life { get; private set; } = "";

        public void OnSpawned() => Life += "s";
        public void OnRetrieveFromPool() => Life += "+";
        public void OnReturnToPool() => Life += "-";
        public int Rolled { get; private set; }
        public void Roll() => Rolled++;
        public void Plan(ScheduledUpdate update) => ScheduleOnNextTick(update);
        public void Forget(ScheduledUpdate update) => Unschedule(update);
    }

    readonly record struct Whistled : IEvent;

    sealed class Listener : OrvelKestraBehavior<Yard>
    {
        public List<string> Heard { get; } = [];

        protected override void WhenCreated() => RegisterEvent<Whistled>(HearAlways);
        protected override void WhenEnabled()
        {
            RegisterEvent<Whistled>(Hear);
            ScheduleOnNextTick(Tick);
        }

        void HearAlways(Whistled e) => Heard.Add("always");
        void Hear(Whistled e) => Heard.Add("enabled");
        void Tick() => Heard.Add("tick");
    }

    readonly string _content = Directory.CreateTempSubdirectory("hollowmere-").FullName;
    readonly HeadlessGame _game;

    public SceneTests() => _game = Headless.Start(_content);

    public void Dispose()
    {
        _game.Dispose();
        Directory.Delete(_content, recursive: true);
    }

    static Wagon Template(string name = "Wagon") => new SceneObject(name).Add<Wagon>();

    [Fact]
    public void The_application_lives_as_long_as_its_object()
    {
        var root = new SceneObject("Application").Add<RailwayComponent>();
        var wagon = Template();
        Assert.Same(root, root.Application!.Root);
        Assert.Same(root.Application, wagon.Context.CommonApplication);
        int calls = 0;
        ScheduledUpdate count = () => calls++, forgotten = () => calls += 100;
        wagon.Plan(count);
        wagon.Plan(forgotten);
        wagon.Forget(forgotten);
        var scrapped = Template();
        EngineObject.Destroy(scrapped.Object);
        _game.Run(0.02f);                                                // the object exists until the frame ends
        scrapped.Plan(scrapped.Roll);
        _game.Run(0.1f);
        Assert.Equal((1, 0), (calls, scrapped.Rolled));
        EngineObject.Destroy(root.Object);
        _game.Run(0.02f);
        Assert.Null(wagon.Context.Scheduler);
        wagon.Forget(count);                                             // does no harm, though there is no scheduler any more
    }

    [Fact]
    public void What_a_view_has_begun_ends_with_it()
    {
        var root = new SceneObject("Application").Add<RailwayComponent>();
        var listener = new SceneObject("Listener").Add<Listener>();
        void Whistle() => root.Application!.EventAggregator.Trigger(new Whistled());
        Whistle();
        listener.Object.Active = false;
        Whistle();
        _game.Run(0.1f);
        Assert.Equal(["always", "enabled", "always"], listener.Heard);
        listener.Object.Active = true;
        while (!listener.Heard.Contains("tick")) _game.Run(0.02f);
        Whistle();
        Assert.Equal(["always", "enabled"], listener.Heard[^2..]);
        EngineObject.Destroy(listener.Object);
        _game.Run(0.02f);
        listener.Heard.Clear();
        Whistle();
        Assert.Empty(listener.Heard);
    }

    [Fact]
    public void A_pool_hands_the_same_copy_out_again()
    {
        var (pool, template, place) = (new GameObjectPool(), Template(), new SceneObject("Place").Transform);
        var wagon = pool.Retrieve(template, place)!;
        Assert.Equal((place, true, "s+"), (wagon.Transform.Parent, wagon.Object.ActiveInTree, wagon.Life));
        pool.Return(wagon, template);
        Assert.False(wagon.Object.ActiveInTree);
        Assert.Same(wagon, pool.Retrieve(template, place));
        Assert.Equal("s+-+", wagon.Life);
        pool.Return(wagon, template);
        EngineObject.Destroy(wagon.Object);
        _game.Run(0.02f);
        Assert.NotSame(wagon, pool.Retrieve(template, place));
    }

    [Fact]
    public void Returning_children_takes_only_those_of_the_template()
    {
        var (pool, template, other, place) = (new GameObjectPool(), Template(), Template("Other"), new SceneObject("Place").Transform);
        var mine = pool.Retrieve(template, place)!;
        var others = pool.Retrieve(other, place)!;
        var marked = new SceneObject("Marked", place).Add<Wagon>();
        marked.Object.Add<PoolIgnoreMarker>();
        var stranger = new SceneObject("Stranger", place).Add<Wagon>();
        pool.ReturnChildren(template, place);
        _game.Run(0.02f);
        Assert.Equal([others, marked], place.GetChildren<Wagon>());
        Assert.True(mine.Alive());
        Assert.False(stranger.Alive());
    }

    [Fact]
    public void Copies_are_made_ahead_one_a_frame()
    {
        var (pool, template) = (new GameObjectPool(), Template());
        pool.EnsureInstances(template, 3, asyncSpawn: true);
        Assert.Equal(2, Count());
        _game.Run(0.1f);
        Assert.Equal(4, Count());
        pool.EnsureInstances(template, 5, asyncSpawn: false);
        Assert.Equal(6, Count());

        static int Count() => Scenes.FindAll<Wagon>(inactive: true).Count;
    }

    [Fact]
    public void The_shared_pool_takes_back_what_is_active_below_a_place()
    {
        var (template, place) = (Template(), new SceneObject("Place").Transform);
        var first = ObjectPool.RetrieveInstanceFromPool(place, template);
        var hidden = ObjectPool.RetrieveInstanceFromPool(place, template);
        hidden.SetActive(false);
        ObjectPool.ReturnChildrenInstancesToPool(place, template);
        Assert.Equal([hidden], place.GetChildren<Wagon>());
        Assert.Same(first, ObjectPool.RetrieveInstanceFromPool(place, template));
    }

    [Fact]
    public void Objects_are_found_by_name_and_path()
    {
        var root = new SceneObject("Root").Transform;
        var left = new SceneObject("Left", root).Transform;
        var deep = new SceneObject("Goal", left).Transform;
        var near = new SceneObject("Goal", root).Transform;
        Assert.Equal((near, deep), (root.DeepFind("Goal"), root.DeepFindAlt("Goal")));
        Assert.Equal(("Root", "/Root", "/Root/Left/Goal"), (root.Path(), root.GetPath(), deep.Path()));
        Assert.Equal(("/Left", "/Root/Left/Goal"), (left.GetRelativePath(root), deep.GetRelativePath(root)));
        List<string> paths = [];
        root.GetAllChildrenPaths(paths, "");
        Assert.Equal(["Left", "Left/Goal", "Goal"], paths);
        left.Object.Active = false;
        Assert.Equal(1, root.GetFirstActiveChildIndex());
    }

    [Theory]
    [InlineData(DateTimeKind.Utc)]
    [InlineData(DateTimeKind.Unspecified)]
    public void A_remembered_time_is_not_moved_by_the_zone_of_the_machine(DateTimeKind kind)
    {
        var time = new DateTime(2026, 5, 1, 12, 0, 7, kind);
        PlayerPrefsExt.SetDateTime("seen", time.AddMilliseconds(900));
        Assert.Equal(("2026-05-01T12:00:07Z", time), (PlayerPrefsExt.GetString("seen", ""), PlayerPrefsExt.GetDateTime("seen", default)));
        PlayerPrefsExt.SetString("seen", "yesterday");
        Assert.Equal(DateTime.MaxValue, PlayerPrefsExt.GetDateTime("seen", DateTime.MaxValue));
    }

    [Fact]
    public void A_shipped_database_replaces_the_installed_one_only_by_force()
    {
        string[] installed = [Install("first", force: false), Install("second", force: false), Install("third", force: true)];
        Assert.Equal(["first", "first", "third"], installed);

        string Install(string shipped, bool force)
        {
            File.WriteAllText(Path.Combine(_content, "shipped.sqlite"), shipped);
            _ = new SQLiteDBUpdater("shipped.sqlite", force);
            return File.ReadAllText(SQLiteDBUpdater.GetPersistentPath("shipped.sqlite"));
        }
    }

    [Fact]
    public void The_build_is_known_from_its_settings()
    {
        string settings = Path.Combine(_content, "settings");
        Directory.CreateDirectory(settings);
        File.WriteAllText(
            Path.Combine(settings, "RuntimeData.xml"), """<RuntimeDataAsset configKey="dev" buildNumber="7" isDevelopment="true" />""");
        Assert.Equal(("dev", "7", true), (RuntimeData.ConfigKey, RuntimeData.BuildNumber, RuntimeData.IsDevelopment));
        Assert.Null(RuntimeData.GetRuntimeDataObject<RuntimeDataObject>());
    }

    [Fact]
    public void A_build_without_settings_has_no_key_and_no_project()
    {
        Assert.Equal("", RuntimeData.ConfigKey);
        Assert.Equal(
            "Resource \"RuntimeData\" is missing!", Assert.Throws<InvalidOperationException>(() => RuntimeData.ProjectCode).Message);
    }
}
