using System.Diagnostics;
using System.Reflection;
using Raylib_cs;

namespace Hollowmere.Benchmarks;

/// <summary>How long the player waits, from the command line to the station.</summary>
public sealed class Start : Topic
{
    const string EmptyWindowOption = "empty-window";
    const string Playable = "step=LoadGameSceneFinished";

    internal static readonly string Game = typeof(Start).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
        .Single(attribute => attribute.Key == "Game").Value!;

    readonly string _data = Directory.CreateTempSubdirectory("hollowmere-").FullName;

    /// <summary>The very first start has no player and no definitions.</summary>
    public override void Measure()
    {
        int players = 0;
        Ratio(
            "the very first start / an empty window", 6,
            () => Run(Playable, Game, "--dev", "--data", Path.Combine(_data, $"{++players}")), ShowEmptyWindow, rounds: 3);
        using (var visit = Process.Start(Game, ["--data", _data, "--shot", Path.Combine(_data, "visit.png")]))
            visit.WaitForExit();
        Ratio(
            "the game until it can be played / an empty window until its first frame", 6,
            () => Run(Playable, Game, "--dev", "--data", _data), ShowEmptyWindow, rounds: 5);
    }

    public override void Dispose()
    {
        Directory.Delete(_data, recursive: true);
        base.Dispose();
    }

    /// <summary>Shows an empty window if this program was started as the reference, and returns whether it was.</summary>
    public static bool IsEmptyWindow(string[] args)
    {
        if (args is not [EmptyWindowOption]) return false;
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.InitWindow(1280, 720, EmptyWindowOption);
        Raylib.BeginDrawing();
        Raylib.EndDrawing();
        Console.Error.WriteLine(EmptyWindowOption);
        Raylib.CloseWindow();
        return true;
    }

    static void ShowEmptyWindow() => Run(EmptyWindowOption, Again(EmptyWindowOption));

    static void Run(string ready, string name, params string[] arguments) => Run(ready, new ProcessStartInfo(name, arguments));

    /// <summary>Runs a program until it says that it is ready.</summary>
    static void Run(string ready, ProcessStartInfo start)
    {
        start.RedirectStandardError = true;
        using var program = Process.Start(start)!;
        while (!(program.StandardError.ReadLine()
            ?? throw new InvalidOperationException($"{start.FileName} ended before it was ready.")).Contains(ready)) { }
        program.Kill();
        program.WaitForExit();
    }
}
