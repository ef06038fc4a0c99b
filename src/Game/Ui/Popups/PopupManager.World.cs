namespace Hollowmere.Ui;

/// <summary>What the world and the screens ask of the popups above them.</summary>
public sealed partial class PopupManager
{
    /// <summary>Whether an open popup keeps the player's hands off the world.</summary>
    public bool HoldsWorld => GetAll().Any(static popup => popup is not IMerrowPopup { AllowCameraMovement: true });

    /// <summary>Whether an open popup wants no panels of the screens beside it.</summary>
    public bool HidesPanels => GetAll().Any(static popup => popup is IMerrowPopup { DisablesScreenPanels: true });
}
