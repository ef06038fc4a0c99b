namespace Hollowmere.World;

/// <summary>Activates one group of train managers during the first lessons, and another one after them.</summary>
public sealed class StationManagementSwitcher : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>The parents of the managers. Both are inactive at first.</summary>
    [Wire] SceneObject _tutorialManagement = null!, _mainLoopManagement = null!;

    /// <summary>
    /// Only switches while the station is shown. If the lessons end elsewhere, their managers stay active until the player is back, because
    /// the others would miss a train that is sent in the meantime.
    /// </summary>
    protected override void WhenEnabled()
    {
        if (_mainLoopManagement.Active) return;
        RegisterEvent<UnlockedContentEvents.OnUnlockClaimed>(_ => Switch());
        Switch();
    }

    void Switch()
    {
        if (_mainLoopManagement.Active) return;
        if (Context.InStationReworkTutorial())
        {
            _tutorialManagement.Active = true;
            return;
        }
        Destroy(_tutorialManagement);
        _mainLoopManagement.Active = true;
    }
}
