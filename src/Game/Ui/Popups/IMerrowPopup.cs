namespace Hollowmere.Ui;

/// <summary>The members of a game popup that can be used without knowing the type of its data.</summary>
public partial interface IMerrowPopup
{
    /// <summary>Whether the player can still move the camera while the popup is open.</summary>
    bool AllowCameraMovement { get; }

    /// <summary>Whether the panels of the screens are hidden while the popup is open.</summary>
    bool DisablesScreenPanels { get; }

    /// <summary>Shows the running boosts of these targets, if the popup has a place for them.</summary>
    void ShowBoostIndicator(params BoostTarget[] targets);
    void HideBoostIndicator();
}
