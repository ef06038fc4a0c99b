using Engine.Desktop;
using Hollowmere.Presentation;

namespace Hollowmere.Benchmarks;

/// <summary>Whether a restart leaves anything of the last game behind: the whole game in its window, with the real server.</summary>
public sealed class Restarts : Topic
{
    const int Count = 20, FramesOfPlay = 10;
    const double Mark = 1.05;

    readonly string _data = Directory.CreateTempSubdirectory("hollowmere-").FullName;
    readonly LocalServer _server;
    readonly Host _host;

    public Restarts()
    {
        string program = Path.GetDirectoryName(Start.Game)!;
        _server = new(Path.Combine(program, "game-server", "GameServer.dll"), _data);
        _host = new(new DesktopDevice("Benchmark"), Path.Combine(program, "content")) { DataFolder = _data };
        _host.Get<GameServer>().Find = _server.Find;
    }

    public override void Measure()
    {
        Scenes.Load("AppScene");
        PlayFrom(null);
        Restart();
        var first = Memory();
        for (int i = 1; i < Count; i++) Restart();
        var last = Memory();
        Print($"objects in memory after {Count} restarts / after the first", (double)last.Objects / first.Objects, Mark, $"{last.Objects >> 10:N0} KB");
        Print($"memory of the process after {Count} restarts / after the first", (double)last.Process / first.Process, Mark, $"{last.Process >> 10:N0} KB");
    }

    public override void Dispose()
    {
        _host.Dispose();
        _server.Dispose();
        Directory.Delete(_data, recursive: true);
        base.Dispose();
    }

    static HollowmereApplication? Running()
    {
        List<ApplicationContextComponent> all = [];
        Scenes.GetAll(all);
        return all.FirstOrDefault()?.Application;
    }

    static void Restart()
    {
        var before = Running()!;
        before.Restart();
        PlayFrom(before);
    }

    /// <summary>Until the next game has stood at its station for a moment.</summary>
    static void PlayFrom(HollowmereApplication? before)
    {
        while (Running() is not { } now || now == before || !now.GetContext<MainContext>().AccountRestoreFinished) Frame();
        for (int i = 0; i < FramesOfPlay || !Canvas.AllPainted; i++) Frame();
    }

    static void Frame()
    {
        Loop.Frame(1 / 60f);
        Host.Current.MachineDevice.Present();
    }

    static (long Objects, long Process) Memory()
    {
        long objects = GC.GetTotalMemory(forceFullCollection: true);
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        return (objects, Environment.WorkingSet);
    }
}
