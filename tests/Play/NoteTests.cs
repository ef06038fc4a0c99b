namespace Hollowmere.Play;

/// <summary>What the desktop tells a player who has turned to something else.</summary>
public sealed class NoteTests(Display display)
{
    public static bool OnLinux => OperatingSystem.IsLinux();

    [Fact(Skip = "Only free desktops have this program.", SkipUnless = nameof(OnLinux))]
    public async Task A_player_who_stays_away_is_reminded_and_one_who_is_back_is_not()
    {
        var game = new GameRun(display);
        game.Write("notify-send", "#!/bin/sh\necho \"$@\" >> \"$NOTES\"\n");
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(Path.Combine(game.Folder, "notify-send"), UnixFileMode.UserRead | UnixFileMode.UserExecute);
        string notes = Path.Combine(game.Folder, "notes");
        (game.Environment["NOTES"], game.Environment["PATH"]) = (notes, $"{game.Folder}:{Environment.GetEnvironmentVariable("PATH")}");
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
        string note = Assert.Single(await File.ReadAllLinesAsync(notes, TestContext.Current.CancellationToken));
        Assert.StartsWith("--app-name=Hollowmere -- ", note);
        game.Clean();
    }
}
