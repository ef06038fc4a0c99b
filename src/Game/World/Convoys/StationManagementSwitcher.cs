namespace Hollowmere.World;

/// <summary>Lets other managers bring trains to the station during the first lessons than after them.</summary>
public sealed class StationManagementSwitcher : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>The parents of the managers. Both are inactive at first.</summary>
    [Wire] SceneObject _tutorialManagement = null!, _mainLoopManagement = null!;

    /// <summary>
    /// If the lessons end while the station isn't shown, their managers go on until it is: the others can't take note of a train that is
    /// sent meanwhile.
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
