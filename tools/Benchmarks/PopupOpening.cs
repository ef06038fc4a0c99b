using Engine.Desktop;

namespace Hollowmere.Benchmarks;

/// <summary>Whether the player feels it when a popup opens over the station for the first time.</summary>
public sealed class PopupOpening : Topic
{
    const int OpeningFrames = 30, Objects = 300;
    static readonly string[] HudButtons = ["Jobs", "Trains", "Storage", "Map"];

    public override void Measure()
    {
        using var game = new PlayedGame(new DesktopDevice("Benchmark"));
        double median = PlayedGame.MedianFrame(20);
        foreach (string button in HudButtons)
        {
            Show($"the popup behind \"{button}\"", PlayedGame.Play($"tap \"{button}\"\nwait 0.5").Max(), median);
            PlayedGame.Play("key Escape\nwait 1");
        }
        Show(
            $"a popup of {Objects} objects",
            Math.Max(PlayedGame.Milliseconds(OpenLargePopup), PlayedGame.Frames(OpeningFrames).Max()), median);
    }

    static void Show(string popup, double longest, double median) =>
        Print($"the longest frame while {popup} opens / a median frame", longest / median, 3, $"{longest:N0} ms");

    static void OpenLargePopup()
    {
        var canvas = new SceneObject().Add<Canvas>();
        canvas.Order = 100;
        var all = new List<Transform>();
        while (all.Count < Objects)
            EngineObject.Clone(Assets.Load<SceneObject>("DispatchDemo"), canvas.Transform).GetAllInChildren(all, inactive: true);
        PlayedGame.Frame();
    }
}
