namespace Hollowmere.World;

/// <summary>A sight that tells its story on a click. Its marker is attached to the building itself.</summary>
public sealed class LocationMapQuarrybellBuildingBehaviour : BuildingBaseBehaviour
{
    public bool Interactable { get; set; } = true;

    protected override void WhenEnabled() => Context.Markers.Create<QuarrybellMarker>(Transform, (Action)OnBuildingClick);
    protected override void WhenDisabled() => Context.Markers.Remove(Transform);

    protected override bool IsInteractionPossible() => Interactable;
    protected override void BuildingClickAction() => Context.Popups.Open(new QuarrybellParameters());
}
