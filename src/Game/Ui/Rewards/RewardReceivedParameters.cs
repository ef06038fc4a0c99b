namespace Hollowmere.Ui;

/// <summary>Something that the player has got already.</summary>
/// <param name="MainText">The title, ready to be shown.</param>
/// <param name="Reward">What he got.</param>
/// <param name="ApplyBoosts">Whether boosts have raised it.</param>
/// <param name="OnClose">When the popup closes.</param>
[PopupData(PopupIds.RewardReceived)]
public sealed record RewardReceivedParameters(string MainText, Reward Reward, bool ApplyBoosts = false, Action? OnClose = null)
{
    public RewardReceivedParameters(string mainText, IEnumerable<Reward> rewards, bool applyBoosts = false, Action? onClose = null)
        : this(mainText, new Reward([.. rewards]), applyBoosts, onClose) { }

    /// <summary>The player has just read what he gets: it is handed over without another click.</summary>
    public bool PassesBy { get; init; }
}
