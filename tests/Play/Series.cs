using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Hollowmere.Play;

/// <summary>
/// Processes that play one script after another, each as a game with its own window, server and folder. That saves time, since a short game
/// mostly consists of the start of its process. A process in which a script has failed is not used again.
/// </summary>
public sealed class Series(Display display) : IDisposable
{
    const string Ended = "ENDED ";

    readonly ConcurrentBag<Process> _free = [];

    /// <summary>
    /// Limits each process to two cores: with so many processes at a time, none gains from work that other cores could do in advance.
    /// </summary>
    readonly GameRun _home = new(display) { Environment = { ["DOTNET_PROCESSOR_COUNT"] = "2" } };

    /// <summary>Plays a script. Returns the exit code of the game and what it wrote to the error stream.</summary>
    internal async Task<(int Code, string Said)> Play(GameRun run, params string[] options)
    {
        var program = _free.TryTake(out var free) ? free : _home.Begin("--series");
        using var watchdog = new Watchdog(program);
        await program.StandardInput.WriteLineAsync(string.Join('\t', [run.Folder, "--data", run.Data, .. options]));
        var (code, said) = await Hear(program);
        if (code == 0) _free.Add(program); else End(program);
        return (code, said);
    }

    static async Task<(int Code, string Said)> Hear(Process program)
    {
        var said = new StringBuilder();
        while (await program.StandardError.ReadLineAsync(CancellationToken.None) is { } line)
        {
            if (line.StartsWith(Ended, StringComparison.Ordinal))
                return (int.Parse(line[Ended.Length..], CultureInfo.InvariantCulture), said.ToString());
            said.AppendLine(line);
        }
        await program.WaitForExitAsync(CancellationToken.None);
        return (1, $"{said}The program ended in the midst of the game, with code {program.ExitCode}.");
    }

    static void End(Process program)
    {
        program.StandardInput.Close();
        program.WaitForExit();
        program.Dispose();
    }

    public void Dispose()
    {
        foreach (var program in _free) End(program);
        _home.Clean();
    }
}
