/*
 * Takes the player to the station screen after a click on the building or on its marker, which
 * exists while the behaviour is enabled.
 */
namespace Hollowmere.World;

/// <summary>The small station of a region: the way home.</summary>
public sealed class LocalMapStationBuildingBehaviour : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    [Wire]
    public bool Interactable { get; set; } = true;

    public void OnPointerClick(PointerEvent e)
    {
        if (Context.Input.IsWorldObjectSelectable(e)) OnBuildingClicked();
    }

    protected override void WhenEnabled() => Context.Markers.Create<StationMarkerBehavior>(Transform, (Action)OnBuildingClicked);
    protected override void WhenDisabled() => Context.Markers.Remove(Transform);

    void OnBuildingClicked()
    {
        // Checked here and not in OnPointerClick, so that it blocks clicks on the marker too.
        if (Interactable) Context.ScreenNavigator.NavigateToStation(UseTransition.Yes, InterstitialPlacement.EnterStation);
    }
}
