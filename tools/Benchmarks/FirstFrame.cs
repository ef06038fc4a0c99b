using System.Diagnostics;
using Engine.Desktop;
using Raylib_cs;

namespace Hollowmere.Benchmarks;

/// <summary>How long the player waits for the first picture: from the start of a program to the end of its first frame.</summary>
public sealed class FirstFrame : Topic
{
    public const string Argument = "--first-frame";
    const string Ours = "ours", Theirs = "theirs";

    public override void Measure() =>
        Ratio("start to the first frame of an empty scene / of an empty window", 2, static () => Start(Ours), static () => Start(Theirs));

    /// <summary>Shows a single frame, in the process that the benchmark has started.</summary>
    public static void Show(string kind)
    {
        if (kind == Ours) ShowOurs(); else ShowTheirs();
    }

    static void Start(string kind)
    {
        using var program = Process.Start(Again(Argument, kind))!;
        program.WaitForExit();
        if (program.ExitCode != 0) Environment.Exit(program.ExitCode);   // the program has already printed why: there is no display
    }

    static void ShowOurs()
    {
        using var game = DesktopDevice.Start(Path.Combine(AppContext.BaseDirectory, "content"));
        new SceneObject("Camera").Add<Camera>();
        Loop.Frame(0);
        Host.Current.MachineDevice.Present();
    }

    static void ShowTheirs()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.InitWindow(1280, 720, "Benchmark");
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.SkyBlue);
        Raylib.EndDrawing();
        Raylib.CloseWindow();
    }
}
