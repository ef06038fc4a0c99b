namespace Hollowmere.Ui;

/// <summary>For what may have to be fetched first: then it fades in when it comes, and otherwise it is simply there.</summary>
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
    /// <summary>Until then nothing of it is seen or takes a click.</summary>
    public static void ShowWhenHere(this Component part, bool isHere) => part.GetOrAddComponent<Arrival>().Show(isHere);
}
