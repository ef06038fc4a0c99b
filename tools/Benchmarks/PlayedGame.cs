using Engine.Desktop;
using Hollowmere.Presentation;

namespace Hollowmere.Benchmarks;

/// <summary>The whole game with its server, at the station of a player who has no lessons left.</summary>
sealed class PlayedGame : IDisposable
{
    /// <summary>
    /// The date at which the game begins by its test clock. So it has the same offers and events on whatever day it is measured.
    /// </summary>
    public static readonly DateTime Begins = new(2026, 12, 26, 16, 30, 0, DateTimeKind.Utc);

    static readonly string Folder = Path.GetDirectoryName(Start.Game)!;

    readonly string _data = Directory.CreateTempSubdirectory("hollowmere-").FullName;
    readonly LocalServer _server;
    readonly Host _host;

    /// <param name="player">A file with the state of the player; null for a new player.</param>
    public PlayedGame(IDevice device, string? player = null)
    {
        string[] options = ["--skip-tutorial", "--test-clock", .. player == null ? [] : new[] { $"--player={player}" }];
        _server = new(LocalServer.In(Folder), _data, options);
        _host = new(device, Path.Combine(Folder, "content")) { DataFolder = _data };
        _host.Get<ServerLink>().Find = _server.Find;
        UiScreensBehaviour.OpensJourneys = false;                      // the popups of journeys would cover what is measured
        Scenes.Load("AppScene");
        Play("until HudPanel 100000\nwait 3");
        device.TargetFps = 0;
    }

    /// <summary>Returns the device of the game: a window, but none in a trial, since the processor may have to draw it.</summary>
    public static IDevice Window(int width = 1280, int height = 720) =>
        Topic.IsTrial ? new HeadlessDevice() : new DesktopDevice("Benchmark", width, height);

    public static void Frame()
    {
        Loop.Frame(1 / 60f);
        Host.Current.MachineDevice.Present();
    }

    /// <summary>Runs a frame that lasts as long as on the screen of a player.</summary>
    public static void SteadyFrame()
    {
        double end = Clock.Real + 1 / 60.0;
        Frame();
        while (Clock.Real < end) Host.Current.Loop.Idle(TimeSpan.FromSeconds(Math.Max(0, end - Clock.Real)));
    }

    /// <summary>Plays a script, and returns how many milliseconds each frame took. All frames are drawn.</summary>
    public static List<double> Play(string steps, Action? frame = null)
    {
        var script = PlayScript.Begin(steps);
        Host.Current.MachineDevice.Unattended = false;
        var frames = new List<double>();
        while (!script.Done) frames.Add(Milliseconds(frame ?? Frame));
        EngineObject.Destroy(script.Object);
        Frame();
        return script.Problem == "" ? frames : throw new InvalidOperationException(script.Problem);
    }

    public static List<double> Frames(int count) => [.. Enumerable.Range(0, count).Select(static _ => Milliseconds(Frame))];

    /// <summary>Returns the median time of some frames in milliseconds, from the best of several rounds.</summary>
    public static double MedianFrame(int frames) =>
        Topic.IsTrial ? Median(Frames(3)) : Enumerable.Range(0, 5).Min(_ => Median(Frames(frames)));

    public static double Median(List<double> frames) => frames.Order().ElementAt(frames.Count / 2);

    public static double Milliseconds(Action work)
    {
        double start = Clock.Real;
        work();
        return (Clock.Real - start) * 1000;
    }

    public void Dispose()
    {
        _host.Dispose();
        _server.Dispose();
        Directory.Delete(_data, recursive: true);
    }
}
