/*
 * Starts a clip and a set of particles together, and relies on the clip player of the animated
 * object to report the clip's end, which can stop the particles.
 */
namespace Hollowmere.World;

/// <summary>Plays a clip on an object together with particles. Either may be missing.</summary>
public sealed class SimpleAnimationHandler : Behaviour
{
    /// <summary>Whether the animation begins each time the object is shown.</summary>
    [Wire] public bool RestartOnEnable { get; private set; }
    [Wire] public bool StopParticlesOnAnimationEnd { get; private set; }

    [Wire] public SceneObject? AnimatedObject { get; private set; }
    [Wire] public Motion? AnimationClip { get; private set; }
    [Wire] public List<Particles> Particles { get; private set; } = [];

    public bool IsAnimating => AnimatedObject.IsAnimating();

    public void PlayAnimation()
    {
        AnimatedObject?.Animate(AnimationClip, OnAnimationEnd);
        // Comes after Animate, which calls OnAnimationEnd at once for a missing or empty clip, so
        // the particles still start in that case.
        Particles.Restart();
    }

    public void StopAnimation()
    {
        AnimatedObject?.OverwriteDefaultAnimationValues(AnimationClip);
        // Also drops the pending callback, so OnAnimationEnd doesn't run and the particles are
        // stopped here whatever StopParticlesOnAnimationEnd says.
        AnimatedObject?.CancelAnimation();
        Particles.Stop();
    }

    public void RestartAnimation()
    {
        StopAnimation();
        PlayAnimation();
    }

    protected override void WhenEnabled()
    {
        if (RestartOnEnable) RestartAnimation();
    }

    void OnAnimationEnd()
    {
        if (StopParticlesOnAnimationEnd) Particles.Stop();
    }
}
