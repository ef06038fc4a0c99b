namespace Hollowmere.Ui;

/// <summary>Tells the world and the screens what the open popups prevent.</summary>
public sealed partial class PopupManager
{
    /// <summary>Whether an open popup prevents the player from moving the world.</summary>
    public bool BlocksCamera => GetAll().Any(static popup => popup is not IMerrowPopup { AllowCameraMovement: true });

    /// <summary>Whether an open popup hides the panels of the screens.</summary>
    public bool HidesPanels => GetAll().Any(static popup => popup is IMerrowPopup { DisablesScreenPanels: true });
}
