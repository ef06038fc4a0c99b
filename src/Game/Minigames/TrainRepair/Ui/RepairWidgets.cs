namespace Hollowmere.Minigames.TrainRepair;

/// <summary>The mechanic Garrick, with his text and the button by which the player answers.</summary>
public sealed class MechanicView : Behaviour
{
    [Wire] CanvasGroup _said = null!;
    [Wire] CrossFader _before = null!;
    [Wire] Text _words = null!;
    [Wire] ButtonBehaviour _answerButton = null!;
    [Wire] MotionGraph _graphController = null!;

    public void Say(string textKey, string answerKey, Action onAnswer)
    {
        bool comes = !ScreenPartFader.IsShown(Object);
        if (!comes) _before.Replace(_said);
        ScreenPartFader.Show(Object, true);
        _words.Value = textKey.Translate();
        _answerButton.Init(onAnswer).SetContent(answerKey.Translate(), spriteId: null);
        if (comes) _graphController.Send("OnCharMechanicIN3");
    }

    public void Leave() => ScreenPartFader.Show(Object, false);
}

/// <summary>A few words that rise from a point and disappear.</summary>
public sealed class FadingText : Behaviour
{
    [Wire] Text _text = null!;
    [Wire] MotionGraph _graphController = null!;
    [Wire] float _lifetime = 5;

    public static FadingText Factory(string text, Transform parent)
    {
        var created = Clone(Assets.Load<FadingText>("RepairFadingText"), parent);
        created._text.Value = text;
        created._graphController.Send("OnFadingText");
        Destroy(created.Object, created._lifetime);
        return created;
    }
}

/// <summary>A button that reports when it is pressed and when it is released.</summary>
public sealed class HoldButton : Behaviour, IPointerDown, IPointerUp
{
    Action<bool>? _holdAction;

    public void SetOnHoldListener(Action<bool> holdAction) => _holdAction = holdAction;

    public void OnPointerDown(PointerEvent e) => _holdAction?.Invoke(true);
    public void OnPointerUp(PointerEvent e) => _holdAction?.Invoke(false);
}
