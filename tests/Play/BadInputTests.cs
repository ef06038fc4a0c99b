/*
 * Runs the game as a process of its own and judges it by its exit code and error stream. Ends
 * covers what must stop the game: code 1, the expected sentence and no stack trace. Damaged files,
 * in contrast, must only be reported, and the game still plays its script and ends with 0.
 */
namespace Hollowmere.Play;

/// <summary>
/// Tests that the game ends with one sentence if something is missing that it cannot do without, and gets over everything else.
/// </summary>
public sealed class BadInputTests(Display display)
{
    [Theory]
    [InlineData("There is no option --sise", "--sise", "800x600")]
    [InlineData("--size needs a width and a height", "--size", "large")]
    [InlineData("nothing.play", "--play", "nothing.play")]
    [InlineData("The game cannot save in", "--data", "file/folder")]
    [InlineData("The game cannot start without its scene 'Nowhere'", "--scene", "Nowhere")]
    public async Task A_wrong_command_line_is_answered_with_a_sentence(string sentence, params string[] options)
    {
        var game = new GameRun(display);
        // An ordinary file by this name makes "file/folder" impossible to create. GameRun.Start
        // passes its own --data first, so the one from the test has to prevail.
        game.Write("file", "");
        await Ends(game, sentence, options);
    }

    [Theory(Skip = "Needs the switches of X11 and Mesa.", SkipUnless = nameof(OnLinux))]
    [InlineData("DISPLAY", ":59999")]
    [InlineData("MESA_GL_VERSION_OVERRIDE", "2.1")]
    public Task A_machine_that_cannot_show_the_game_is_told_what_it_lacks(string variable, string value) =>
        Ends(new(display) { Environment = { [variable] = value, ["LIBGL_ALWAYS_SOFTWARE"] = "1", ["__GLX_VENDOR_LIBRARY_NAME"] = "mesa" } },
            "It needs a display and a driver for OpenGL 3.3");

    /// <summary>
    /// Xunit finds this by its name through SkipUnless, so it has to stay public and static.
    /// </summary>
    public static bool OnLinux => OperatingSystem.IsLinux();

    [Fact]
    public async Task A_player_whose_small_files_are_all_damaged_comes_to_his_station()
    {
        var game = new GameRun(display);
        game.Write("start.play", "until HudPanel 90");
        Assert.Equal(0, (await game.Start("--play", "start.play")).Code);
        // The first run has filled the folder. GetFiles gives full paths, which Path.Combine in
        // Write leaves as they are; files in subfolders stay intact.
        foreach (string file in Directory.GetFiles(game.Data)) game.Write(file, "?");
        var (code, said) = await game.Start("--play", "start.play");
        Assert.True(code == 0, said);
        Assert.Contains("preferences.json is damaged", said);
        Assert.DoesNotContain("   at ", said);
        game.Clean();
    }

    static async Task Ends(GameRun game, string sentence, params string[] options)
    {
        var (code, said) = await game.Start(options);
        Assert.Equal(1, code);
        Assert.Contains(sentence, said);
        // Lines of a .NET stack trace begin like this.
        Assert.DoesNotContain("   at ", said);
        game.Clean();
    }
}
