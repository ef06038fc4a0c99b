namespace Hollowmere.World;

/// <summary>An animation that the player starts with a button over it, once per visit.</summary>
public sealed class EventBuildingCustomAnimationBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Transform _hudMarkerAnchor = null!;
    [Wire] Sprite _launchButtonSprite = null!;
    [Wire, Plays("Launch")] MotionGraph _motions = null!;

    public bool HasLaunched { get; private set; }

    public void PrepareAnimation()
    {
        if (!HasLaunched) Context.Markers.Create<SimpleMarker>(_hudMarkerAnchor)?.Init(new(_launchButtonSprite, "", OnLaunch));
    }

    /// <summary>Resets the animation, so that the player can start it again on the next visit.</summary>
    protected override void WhenDisabled()
    {
        Context.Markers.Remove(_hudMarkerAnchor);
        HasLaunched = false;
    }

    void OnLaunch()
    {
        Context.Markers.Remove(_hudMarkerAnchor);
        HasLaunched = true;
        _motions.StopAndSendEvent("Launch");
    }
}
