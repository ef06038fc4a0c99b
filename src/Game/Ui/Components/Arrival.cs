namespace Hollowmere.Ui;

/// <summary>
/// Shows content that may have to be fetched first. It fades in if the player had to wait for it, and is otherwise visible at once.
/// </summary>
public sealed class Arrival : Behaviour
{
    Tween? _coming;
    bool _isAwaited;

    CanvasGroup Group => field ??= this.GetOrAddComponent<CanvasGroup>();

    public void Show(bool isHere)
    {
        if (isHere == !_isAwaited) return;
        _isAwaited = !isHere;
        _coming?.Kill();
        (Group.Alpha, Group.BlocksPointer) = (0, isHere);
        if (isHere) _coming = Group.FadeIn();
    }
}

public static class ArrivalExtensions
{
    /// <summary>Shows a part when its content is there. Until then it is invisible and takes no clicks.</summary>
    public static void ShowWhenHere(this Component part, bool isHere) => part.GetOrAddComponent<Arrival>().Show(isHere);
}
