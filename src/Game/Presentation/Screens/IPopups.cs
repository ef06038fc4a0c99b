namespace Hollowmere.Presentation;

/// <summary>What places, cameras and hands ask of the popups above them.</summary>
public interface IPopups
{
    bool IsEmpty();

    /// <summary>Whether an open one keeps the player's hands off the world.</summary>
    bool HoldsWorld { get; }

    /// <summary>Whether an open one wants no panels of the screens beside it.</summary>
    bool HidesPanels { get; }

    /// <summary>False when there is none that could take the key.</summary>
    bool HandleBackButton();

    void CloseAll(bool instant);

    /// <summary>Asks the player before something happens.</summary>
    void Confirm(string header, string description, string button, Action confirmed);

    /// <summary>Greets the player at a place, by keys of texts.</summary>
    void Welcome(string? titleLocaKey, string? textLocaKey);
}

/// <summary>A game without popups.</summary>
sealed class NoPopups : IPopups
{
    public bool HoldsWorld => false;
    public bool HidesPanels => false;
    public bool IsEmpty() => true;
    public bool HandleBackButton() => false;
    public void CloseAll(bool instant) { }
    public void Confirm(string header, string description, string button, Action confirmed) { }
    public void Welcome(string? titleLocaKey, string? textLocaKey) { }
}
