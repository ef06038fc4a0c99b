namespace Hollowmere.World;

/// <summary>
/// An animation that the player starts by a button over something in the world. It is a timeline, or a clip of one object, together with
/// particles and a sound.
/// </summary>
public class EventBuildingCustomAnimationBehaviour : OrvelKestraBehavior<PresentationContext>, IChecked
{
    [Wire] List<Particles> _particles = [];

    [Wire] public Director? PlayableDirector { get; private set; }
    [Wire] public SceneObject? AnimatedObject { get; private set; }
    [Wire] public Motion? LaunchAnimation { get; private set; }

    /// <summary>The objects that leave with the clip, such as a rocket. They are hidden when the clip has ended.</summary>
    [Wire] public List<SceneObject> ObjectsToHideOnAnimationFinished { get; private set; } = [];
    [Wire] public AudioSource? AudioSource { get; private set; }
    [Wire] public Transform? HudMarkerAnchor { get; private set; }
    [Wire] public Sprite? LaunchButtonSprite { get; private set; }

    public bool HasLaunched { get; private set; }

    /// <summary>Shows the button, unless the player has already pressed it.</summary>
    public void PrepareAnimation()
    {
        if (HudMarkerAnchor != null && !HasLaunched)
            Context.Markers.Create<SimpleMarker>(HudMarkerAnchor)?.Init(new(LaunchButtonSprite, "", OnLaunch));
    }

    public void PlayAnimation()
    {
        AnimatedObject?.Animate(LaunchAnimation, DisableObjects);
        if (PlayableDirector is { Clip: { } timeline }) PlayableDirector.Play(timeline);
        _particles.Restart();
        AudioSource?.Play();
    }

    public void StopAnimation()
    {
        AnimatedObject?.OverwriteDefaultAnimationValues(LaunchAnimation);
        AnimatedObject?.CancelAnimation();
        PlayableDirector?.Stop();
        _particles.Stop();
        AudioSource?.Stop();
    }

    public IEnumerable<Fault> FindFaults()
    {
        if (PlayableDirector == null) yield break;
        if (LaunchAnimation != null) yield return new(Object, "use 'playableDirector' or 'launchAnimation', not both");
        if (ObjectsToHideOnAnimationFinished.Count > 0)
            yield return new(Object, "'objectsToHideOnAnimationFinished' needs 'launchAnimation', not 'playableDirector'");
    }

    /// <summary>Makes everything ready again, so that the player can start the animation on each visit.</summary>
    protected override void WhenEnabled()
    {
        HasLaunched = false;
        ShowObjects(true);
        StopAnimation();
    }

    protected override void WhenDisabled()
    {
        if (HudMarkerAnchor != null) Context.Markers.Remove(HudMarkerAnchor);
    }

    void OnLaunch()
    {
        Context.Markers.Remove(HudMarkerAnchor!);
        HasLaunched = true;
        PlayAnimation();
    }

    void DisableObjects() => ShowObjects(false);

    void ShowObjects(bool value)
    {
        foreach (var one in ObjectsToHideOnAnimationFinished) one.Active = value;
    }
}
