using System.Diagnostics;

namespace Hollowmere.Play;

/// <summary>Tests two games that the player has open on one data folder, so that they share a server.</summary>
public sealed class TwoGamesTests(Display display)
{
    /// <summary>
    /// The second game is closed while it still looks for the new server. It may have noticed that the old one is gone, or only that its
    /// key is refused.
    /// </summary>
    [Fact]
    public async Task What_is_played_in_one_game_outlives_the_server_of_the_other()
    {
        var run = new GameRun(display);
        using var first = Begin(run, "--player", Path.Combine(AppContext.BaseDirectory, "Players", "carpenter.json"));
        using var firstWatchdog = new Watchdog(first);
        await Play(run, first, "until HudPanel 90");
        using var second = Begin(run);
        using var secondWatchdog = new Watchdog(second);
        await Play(run, second, "until HudPanel 90", "tap Works", "until MakeButton");

        await Play(run, first, "kill server");
        await Play(run, second, "tap MakeButton");
        await End(second);
        run.Write("again.play", "until HudPanel 90\ntap Works\nsee Making");
        var (code, said) = await run.Start("--play", "again.play");      // finds the first game's server
        Assert.True(code == 0, said);
        await End(first);
        run.Clean();
    }

    static Process Begin(GameRun run, params string[] options)
    {
        var game = run.Begin(["--data", run.Data, "--play", "-", .. options]);
        game.BeginErrorReadLine();
        return game;
    }

    /// <summary>Takes these steps, and waits until a picture shows that all are done.</summary>
    static async Task Play(GameRun run, Process game, params string[] steps)
    {
        string picture = Path.Combine(run.Folder, "done.png");
        foreach (string step in steps.Append("shot done.png")) await game.StandardInput.WriteLineAsync(step);
        while (!File.Exists(picture))
        {
            Assert.False(game.HasExited);
            await Task.Delay(100, TestContext.Current.CancellationToken);
        }
        File.Delete(picture);
    }

    static async Task End(Process game)
    {
        game.StandardInput.Close();
        await game.WaitForExitAsync(TestContext.Current.CancellationToken);
        Assert.Equal(0, game.ExitCode);
    }
}
