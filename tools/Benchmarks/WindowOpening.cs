namespace Hollowmere.Benchmarks;

/// <summary>
/// Measures how soon the main popups answer a click at 60 frames a second, and prints a table with the first opening and the second. The
/// game has no window here, so that workers have no more time between two frames than on a machine with a graphics chip.
/// </summary>
public sealed class WindowOpening : PublishedTopic
{
    const int MostFrames = 9, MostMilliseconds = 16;
    static readonly string[] Buttons =
    [
        "MainButtons/Map", "MainButtons/Jobs", "MainButtons/Tasks", "MainButtons/City", "MainButtons/Trains", "MainButtons/Depot",
        "MainButtons/Works", "MainButtons/Storage", "MainButtons/Guild", "MainButtons/Shop", "Profile", "LiveButtons/EventHubHudButton", "Settings",
    ];

    protected override void Play()
    {
        using var game = new PlayedGame(new HeadlessDevice(), Path.Combine(AppContext.BaseDirectory, "veteran.json"));
        PlayedGame.Play("wait 5", PlayedGame.SteadyFrame);
        if (!IsTrial) Console.WriteLine($"  {"frames until",-14}{"first change",16}{"window",16}{"last picture",16}{"worst frame, ms",18}");
        foreach (string button in IsTrial ? Buttons[..1] : Buttons)
        {
            ClickResponse first = Open(button), second = Open(button);
            if (IsTrial) continue;
            Console.WriteLine(
                $"  {button.Split('/')[^1],-14}{Cell(first.FirstChange, second.FirstChange, 1),16}"
                + $"{Cell(first.Complete, second.Complete, MostFrames),16}{Cell(first.LastPicture, second.LastPicture, MostFrames),16}"
                + $"{Cell(first.SlowestFrameTime.TotalMilliseconds, second.SlowestFrameTime.TotalMilliseconds, MostMilliseconds),18}");
        }
    }

    static string Cell(double first, double second, double atMost) =>
        $"{(Math.Max(first, second) > atMost ? "! " : "")}{first:0} / {second:0}";

    static ClickResponse Open(string button)
    {
        using var watch = new ClickMonitor();
        PlayedGame.Play($"tap HudPanel/{button}\nwait 1", PlayedGame.SteadyFrame);
        PlayedGame.Play("key Escape\nwait 1", PlayedGame.SteadyFrame);
        return watch.Answers[0];
    }
}
