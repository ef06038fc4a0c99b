namespace Hollowmere.World;

/// <summary>A show that the player sets off himself, by a button over it, once each time that he comes by.</summary>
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

    /// <summary>Whoever may still set it off is offered it anew when he comes back.</summary>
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
