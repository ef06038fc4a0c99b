using System.Diagnostics;
using System.Reflection;

namespace Hollowmere.Play;

/// <summary>Runs the game as a process, in a folder of its own. After a failure, the folder is kept, with the pictures in it.</summary>
sealed class GameRun(Display display)
{
    /// <summary>The game's program. The environment variable can name that of another build.</summary>
    static readonly string Game = System.Environment.GetEnvironmentVariable("HOLLOWMERE_GAME")
        ?? typeof(GameRun).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(attribute => attribute.Key == "Game").Value!;

    public string Folder { get; } = Directory.CreateTempSubdirectory("hollowmere-").FullName;
    public string Data => Path.Combine(Folder, "data");

    /// <summary>
    /// The game's environment variables. A game that ends within a minute or two gains nothing from code that the runtime optimizes while
    /// it runs.
    /// </summary>
    public Dictionary<string, string?> Environment { get; } = new()
    {
        ["DISPLAY"] = display.Name,
        ["LP_NUM_THREADS"] = "2",
        ["DOTNET_TieredPGO"] = "0",
        ["DOTNET_TC_CallCountingDelayMs"] = "2710",                      // hexadecimal: optimizes after 10 seconds without new code
        ["DOTNET_MultiCoreJitNoProfileGather"] = "1",                    // the profile would be written after the folder was deleted
        ["DOTNET_EnableWriteXorExecute"] = "0",
        ["DOTNET_ThreadPool_UnfairSemaphoreSpinLimit"] = "0",            // waiting workers leave their cores to the other games
    };

    /// <summary>Runs the game to its end. Returns its exit code and what it wrote to the error stream.</summary>
    public async Task<(int Code, string Said)> Start(params string[] options)
    {
        using var game = Begin(["--data", Data, .. options]);
        using var watchdog = new Watchdog(game);
        string said = await game.StandardError.ReadToEndAsync(CancellationToken.None);
        await game.WaitForExitAsync(CancellationToken.None);
        return (game.ExitCode, said);
    }

    public Process Begin(params string[] options)
    {
        string[] command = Path.GetExtension(Game) == ".dll" ? ["dotnet", Game] : [Game];
        var start = new ProcessStartInfo(command[0], [.. command[1..], .. options])
        {
            RedirectStandardInput = true, RedirectStandardError = true, WorkingDirectory = Folder,
        };
        foreach (var (name, value) in Environment) start.Environment[name] = value;
        return Process.Start(start)!;
    }

#pragma warning disable RS0030                                           // this project knows nothing of the engine
    public void Write(string file, string text) => File.WriteAllText(Path.Combine(Folder, file), text);
#pragma warning restore RS0030

    public void Clean() => Directory.Delete(Folder, recursive: true);
}
