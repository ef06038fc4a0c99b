namespace Hollowmere.Ui;

/// <summary>What others ask of a game popup whose data they don't know.</summary>
public partial interface IMerrowPopup
{
    /// <summary>Whether the player's hands still move the world while it is open.</summary>
    bool AllowCameraMovement { get; }

    /// <summary>Whether the panels of the screens stay away while it is open.</summary>
    bool DisablesScreenPanels { get; }

    /// <summary>Shows the running boosts that better these things, if the popup has a place for that.</summary>
    void ShowBoostIndicator(params BoostTarget[] targets);
    void HideBoostIndicator();
}
