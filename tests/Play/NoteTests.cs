/*
 * Plays scripts in the real game while shell scripts stand in for the desktop's programs and write
 * down how they are called. Replace puts them first in the game's PATH and names the file for
 * their notes, so it has to run before the game starts. The tests then read that file to see which
 * reminders were shown, scheduled or taken back.
 */
namespace Hollowmere.Play;

/// <summary>Tests the notifications that the desktop shows to a player who is not in the game.</summary>
public sealed class NoteTests(Display display)
{
    public static bool OnLinux => OperatingSystem.IsLinux();

    [Fact(Skip = "Only free desktops have this program.", SkipUnless = nameof(OnLinux))]
    public async Task A_player_who_stays_away_is_reminded_and_one_who_is_back_is_not()
    {
        var game = new GameRun(display);
        string notes = Replace(game, "notify-send");
        // Offers --action when asked for help, notes its arguments, and then stays for up to 300
        // seconds so that the game can interrupt it. The sleep runs in the background because a
        // shell handles a trap only after its foreground command, whereas wait is broken off at
        // once. A signal that is ignored when a shell starts cannot be trapped, hence the reset of
        // INT.
        game.Write("notify-send", """
            #!/usr/bin/env -S --default-signal=INT sh
            [ "$1" = --help ] && echo --action && exit
            trap 'echo taken back >> "$NOTES"; exit' INT
            echo "$@" >> "$NOTES"
            sleep 300 > /dev/null 2>&1 & wait
            """);
        game.Write("away.play", """
            until HudPanel 90
            wait 3
            away
            wait 1
            sleep 32h
            wait 7
            back
            sleep 100h
            wait 7
            """);
        var (code, said) = await game.Start("--dev", "--play", "away.play");
        Assert.True(code == 0, said);
        string[] lines = await File.ReadAllLinesAsync(notes, TestContext.Current.CancellationToken);
        // Exactly two lines may be there, in this order. A reminder during the 100 hours after
        // "back" would add a third and fail the test.
        Assert.Collection(lines, static note => Assert.StartsWith("--app-name=Hollowmere --action=default=Hollowmere -- ", note),
            static end => Assert.Equal("taken back", end));
        game.Clean();
    }

    [Fact(Skip = "Only free desktops have these programs.", SkipUnless = nameof(OnLinux))]
    public async Task A_game_that_is_closed_leaves_its_notes_to_the_system_and_takes_them_back_at_its_next_start()
    {
        var game = new GameRun(display);
        string notes = Replace(game, "notify-send", "systemctl");
        game.Write("leave.play", "until HudPanel 90\nwait 3\n");
        // Both runs share one data folder, so the second finds what the first has left.
        foreach (int _ in new[] { 1, 2 })
        {
            var (code, said) = await game.Start("--dev", "--play", "leave.play");
            Assert.True(code == 0, said);
        }
        string[] calls = await File.ReadAllLinesAsync(notes, TestContext.Current.CancellationToken);
        // Each of the two exits schedules a note, but only the second start has something to take
        // back.
        Assert.Equal(2, calls.Count(static call => call.StartsWith("--user --quiet enable --now hollowmere-note-0.timer")));
        Assert.Single(calls, static call => call.StartsWith("--user --quiet disable --now hollowmere-note-"));
        string units = Path.Combine(game.Folder, "systemd", "user");
        // Matches the first digits of a year: the timer is set for a date, whichever it is.
        Assert.Contains(
            "OnCalendar=20",
            await File.ReadAllTextAsync(Path.Combine(units, "hollowmere-note-0.timer"), TestContext.Current.CancellationToken));
        game.Clean();
    }

    /// <summary>
    /// Replaces these programs by scripts that write their arguments to a file, and returns the path of that file. The game's systemd units
    /// stay in its folder; otherwise the tester would get the reminders.
    /// </summary>
    static string Replace(GameRun game, params string[] programs)
    {
        foreach (string program in programs)
        {
            game.Write(program, "#!/bin/sh\necho \"$@\" >> \"$NOTES\"\n");
            if (!OperatingSystem.IsWindows())
                File.SetUnixFileMode(Path.Combine(game.Folder, program), UnixFileMode.UserRead | UnixFileMode.UserExecute);
        }
        // The scripts create this file at their first call; if the game calls none, reading it
        // throws.
        string notes = Path.Combine(game.Folder, "notes");
        game.Environment["XDG_CONFIG_HOME"] = game.Folder;
        (game.Environment["NOTES"], game.Environment["PATH"]) = (notes, $"{game.Folder}:{Environment.GetEnvironmentVariable("PATH")}");
        return notes;
    }
}
