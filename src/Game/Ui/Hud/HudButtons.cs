namespace Hollowmere.Ui;

/// <summary>Adds the buttons of the HUD that are templates of their own to the column of activities.</summary>
public sealed class HudButtons : OrvelKestraBehavior<PresentationContext>
{
    [Wire] UiRect _buttonsParent = null!;
    [Wire] GuestPlayHudButton _guestPlayButton = null!;
    [Wire] EventHubHudButton _eventHubButton = null!;

    protected override void WhenStarted()
    {
        Context.Pool.Retrieve(_guestPlayButton, _buttonsParent);
        Context.Pool.Retrieve(_eventHubButton, _buttonsParent);
    }
}
