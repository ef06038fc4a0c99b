/*
 * Divides the longest frame during the opening of a crowded popup by a median frame of the station
 * before it.
 */
namespace Hollowmere.Benchmarks;

/// <summary>Measures whether the player notices a delay when a popup with very many objects opens over the station.</summary>
public sealed class PopupOpening : Topic
{
    const int OpeningFrames = 30, Objects = 300;

    public override void Measure()
    {
        using var game = new PlayedGame(PlayedGame.Window());
        double median = PlayedGame.MedianFrame(20);
        // Arguments run from left to right: the popup opens first, timed together with its first
        // frame, and 30 more frames follow. The median above must be taken earlier, while the
        // popup is not there.
        double longest = Math.Max(PlayedGame.Milliseconds(OpenLargePopup), PlayedGame.Frames(OpeningFrames).Max());
        Print($"the longest frame while a popup of {Objects} objects opens / a median frame", longest / median, 3, $"{longest:N0} ms");
    }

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
