namespace Hollowmere.Ui;

/// <summary>One short message that rises over everything and fades.</summary>
public sealed class FloatingNotificationTextBehaviour : Behaviour
{
    const float Rise = 100, FadingShare = 0.35f;

    [Wire] Text _text = null!;
    [Wire] CanvasGroup _canvasGroup = null!;

    double _startAt, _dieAt;

    public float NormalizedLifetime => _dieAt > _startAt ? (float)Math.Clamp((Clock.Now - _startAt) / (_dieAt - _startAt), 0, 1) : 0;

    /// <summary>In place of the one that is seen.</summary>
    public void ShowText(string text, float duration)
    {
        Object.Active = true;
        _text.Value = text;
        (_startAt, _dieAt) = (Clock.Now, Clock.Now + duration);
        Transform.SiblingIndex = int.MaxValue;
    }

    protected override void WhenCreated() => FloatingNotificationTextProvider.RegisterBehaviour(this);

    protected override void EveryFrame()
    {
        if (Clock.Now >= _dieAt)
        {
            Object.Active = false;
            return;
        }
        float life = NormalizedLifetime;
        _canvasGroup.Alpha = Math.Min(1, (1 - life) / FadingShare);
        _canvasGroup.Object.Rect!.AnchoredPosition = new(0, Rise * life);
    }
}

/// <summary>Says something to the player from anywhere.</summary>
public static class FloatingNotificationTextProvider
{
    public static void RegisterBehaviour(FloatingNotificationTextBehaviour behaviour) => Host.Current.Get<Active>().Behaviour = behaviour;

    public static void ShowText(string text, float duration = 2)
    {
        var behaviour = Host.Current.Get<Active>().Behaviour;
        if (behaviour.Alive()) behaviour.ShowText(text, duration);
        else Log.Error("There is no FloatingNotificationText assigned");
    }

    sealed class Active
    {
        public FloatingNotificationTextBehaviour? Behaviour { get; set; }
    }
}

/// <summary>Beside a button: says why it does nothing when it is disabled.</summary>
public sealed class DisabledButtonCallback : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    [Wire] string _floatingTextLocaToShow = "";

    public void OnPointerClick(PointerEvent e)
    {
        if (Get<Button>() is { Interactable: false })
            FloatingNotificationTextProvider.ShowText(_floatingTextLocaToShow.Translate());
    }
}
