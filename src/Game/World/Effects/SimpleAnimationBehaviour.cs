using System.Diagnostics.CodeAnalysis;

namespace Hollowmere.World;

/// <summary>Plays one clip at a time on its object, and calls back at its end.</summary>
public sealed class SimpleAnimationBehaviour : ClipPlayer
{
    Action? _onComplete;

    /// <summary>Whether a clip is playing whose end will be reported.</summary>
    public bool IsAnimationPlaying { get; private set; }

    public SimpleAnimationBehaviour()
    {
        Automatic = false;
        Finished.Add(_ => OnFinished());
    }

    /// <summary>Plays a clip from its start. The callback of a clip that was playing before is never called.</summary>
    public void PlayAnimation(Motion clip, Action? onComplete)
    {
        Stop();
        (_onComplete, IsAnimationPlaying) = (onComplete, true);
        Add(clip, clip.Name);
        Play(clip.Name);
        Log.Debug($"AnimationSystem has been started. Clip={clip.Name}", nameof(SimpleAnimationBehaviour));
    }

    /// <summary>Lets the clip go on, but doesn't report its end.</summary>
    public void CancelAnimationCallback() => (_onComplete, IsAnimationPlaying) = (null, false);

    public void CancelAnimation()
    {
        Stop();
        CancelAnimationCallback();
    }

    void OnFinished()
    {
        var onComplete = _onComplete;
        CancelAnimationCallback();
        onComplete?.Invoke();
    }
}

/// <summary>Plays clips on objects, and adds a clip player to those that have none.</summary>
public static class SimpleAnimationExtensions
{
    /// <summary>Plays a clip once. If there is nothing to play, <paramref name="onComplete"/> is called at once.</summary>
    public static void Animate(this SceneObject? o, Motion? clip, Action? onComplete = null)
    {
        if (Check(o, clip)) GetPlayer(o).PlayAnimation(clip, onComplete);
        else onComplete?.Invoke();
    }

    /// <summary>Gives the object the pose from the beginning of the clip.</summary>
    public static void OverwriteDefaultAnimationValues(this SceneObject? o, Motion? clip)
    {
        if (Check(o, clip)) GetPlayer(o).Sample(clip);
    }

    public static void CancelAnimationCallback(this SceneObject o) => GetPlayer(o).CancelAnimationCallback();
    public static void CancelAnimation(this SceneObject o) => GetPlayer(o).CancelAnimation();
    public static bool IsAnimating(this SceneObject? o) => o.Alive() && GetPlayer(o).IsAnimationPlaying;

    static SimpleAnimationBehaviour GetPlayer(SceneObject o) => o.GetOrAddComponent<SimpleAnimationBehaviour>();

    static bool Check([NotNullWhen(true)] SceneObject? o, [NotNullWhen(true)] Motion? clip)
    {
        if (!o.Alive() || clip == null) Warn("Warning! Trying to animate null gameObject or clip");
        else if (clip.Length <= 0) Warn("Warning! Trying to animate with empty animation clip");
        else return true;
        return false;
    }

    static void Warn(string message) => Log.Warning(message, "SimpleAnimation");
}
