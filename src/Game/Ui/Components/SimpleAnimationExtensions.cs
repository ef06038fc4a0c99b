namespace Hollowmere.Ui;

/// <summary>Plays a clip once on any object.</summary>
public static class SimpleAnimationExtensions
{
    /// <param name="gameObject">The object; without it, or without a clip, the end is told at once.</param>
    /// <param name="clip">In place of the one that plays, whose end nobody hears then.</param>
    /// <param name="onComplete">Called at the end.</param>
    public static void Animate(this SceneObject? gameObject, Motion? clip, Action? onComplete = null)
    {
        if (!gameObject.Alive() || clip == null)
        {
            Log.Warning("Warning! Trying to animate null gameObject or clip", "SimpleAnimation");
            onComplete?.Invoke();
            return;
        }
        var player = PlayerOf(gameObject);
        player.Stop();
        player.Finished.Clear();
        player.Finished.Add(_ =>
        {
            player.Finished.Clear();
            onComplete?.Invoke();
        });
        player.Add(clip, clip.Name);
        player.Play(clip.Name);
    }

    /// <summary>The object looks as it does when the clip begins.</summary>
    public static void OverwriteDefaultAnimationValues(this SceneObject gameObject, Motion clip) => PlayerOf(gameObject).Sample(clip);

    /// <summary>The clip plays on; its end is not told.</summary>
    public static void CancelAnimationCallback(this SceneObject gameObject) => PlayerOf(gameObject).Finished.Clear();

    public static void CancelAnimation(this SceneObject gameObject)
    {
        gameObject.CancelAnimationCallback();
        PlayerOf(gameObject).Stop();
    }

    public static bool IsAnimating(this SceneObject? gameObject) => gameObject.Alive() && gameObject.Get<ClipPlayer>()?.Playing == true;

    static ClipPlayer PlayerOf(SceneObject o)
    {
        if (o.Get<ClipPlayer>() is { } known) return known;
        var player = o.Add<ClipPlayer>();
        player.Automatic = false;
        return player;
    }
}
