using System.Diagnostics;
using System.Runtime.InteropServices;
using Engine.Desktop;
using Hollowmere.Presentation;

namespace Hollowmere.Benchmarks;

/// <summary>
/// Measures whether a restart leaves anything of the last game in memory, with the whole game in its window and the real server.
/// </summary>
public sealed partial class Restarts : Topic
{
    public const string Argument = "--restarts";
    const int FramesOfPlay = 10;
    const double AtMost = 1.05;
    static readonly int Count = IsTrial ? 2 : 20;

    /// <summary>
    /// Runs in a process of its own, where the memory of other topics cannot hide a leak. It compiles each method only once, since the
    /// better versions that the runtime makes over the first minutes would look like something that a restart leaves behind.
    /// </summary>
    public override void Measure()
    {
        var start = Again(Argument);
        start.Environment["DOTNET_TieredCompilation"] = "0";
        using var program = Process.Start(start)!;
        WaitFor(program);
    }

    /// <summary>Restarts the game again and again, in the process that the benchmark has started.</summary>
    public static void Play()
    {
        string data = Directory.CreateTempSubdirectory("hollowmere-").FullName, program = Path.GetDirectoryName(Start.Game)!;
        using (var server = new LocalServer(LocalServer.In(program), data))
        using (var host = new Host(new DesktopDevice("Benchmark"), Path.Combine(program, "content")) { DataFolder = data })
        {
            host.Get<ServerLink>().Find = server.Find;
            Compare();
        }
        Directory.Delete(data, recursive: true);
    }

    static void Compare()
    {
        Scenes.Load("AppScene");
        PlayFrom(null);
        Restart();
        var first = Memory();
        for (int i = 1; i < Count; i++) Restart();
        var last = Memory();
        Print(
            $"objects in memory after {Count} restarts / after the first",
            (double)last.Objects / first.Objects, AtMost, $"{last.Objects >> 10:N0} KB");
        Print(
            $"memory of the process after {Count} restarts / after the first",
            (double)last.Process / first.Process, AtMost, $"{last.Process >> 10:N0} KB");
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

    /// <summary>Runs frames until the next game has been at its station for a moment.</summary>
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

    /// <summary>Returns the used memory, without what is free and merely not given back to the system yet.</summary>
    static (long Objects, long Process) Memory()
    {
        long objects = GC.GetTotalMemory(forceFullCollection: true);
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        if (OperatingSystem.IsLinux()) _ = TrimHeap(0);
        return (objects, Environment.WorkingSet);
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int TrimHeap(nuint pad);
}
