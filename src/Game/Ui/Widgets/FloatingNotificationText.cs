namespace Hollowmere.Ui;

/// <summary>One short message that rises over everything and fades.</summary>
public sealed class FloatingNotificationTextBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const float Rise = 100, FadingShare = 0.35f;

    /// <summary>
    /// How far a message rises and where it begins, above the window's lower edge. Used if the message would hide the popup that it
    /// explains.
    /// </summary>
    const float LowRise = 24, LowPlace = 48;

    /// <summary>
    /// How old a message may be to stay when a popup opens or closes, since it belongs to the new view, and how long an older one takes to
    /// fade out, in seconds.
    /// </summary>
    const float MaxAgeToStay = 0.1f, FadeTime = 0.12f;

    /// <summary>In characters a second. A long message stays until it can have been read.</summary>
    const float ReadingSpeed = 15;

    [Wire] Text _text = null!;
    [Wire] CanvasGroup _canvasGroup = null!;

    double _startAt, _dieAt;
    bool _isOutdated, _isLow, _explainsClosing;

    public float NormalizedLifetime => _dieAt > _startAt ? (float)Math.Clamp((Clock.Now - _startAt) / (_dieAt - _startAt), 0, 1) : 0;

    /// <summary>Shows a text in place of the previous one.</summary>
    /// <param name="duration">The shortest time for which it is shown, in seconds.</param>
    /// <param name="explainsClosing">
    /// Whether the text says why a popup closes by itself. Popups below it may close a moment later for the same reason; the text then
    /// stays.
    /// </param>
    public void ShowText(string text, float duration, bool explainsClosing)
    {
        Object.Active = true;
        _text.Value = text;
        (_startAt, _dieAt) = (Clock.Now, Clock.Now + MathF.Max(duration, text.Length / ReadingSpeed));
        (_isOutdated, _isLow, _explainsClosing) = (false, false, explainsClosing);
        Transform.SiblingIndex = int.MaxValue;
    }

    protected override void WhenCreated() => FloatingNotificationTextProvider.RegisterBehaviour(this);

    protected override void WhenEnabled()
    {
        RegisterEvent<PopupEvents.OnPopupOpening>(_ =>
        {
            Leave();
            _isLow |= !_isOutdated;
        });
        RegisterEvent<PopupEvents.OnPopupClosing>(_ =>
        {
            if (!_explainsClosing) Leave();
        });
    }

    protected override void EveryFrame()
    {
        if (Clock.Now >= _dieAt || _isOutdated && _canvasGroup.Alpha <= 0)
        {
            Object.Active = false;
            return;
        }
        float life = NormalizedLifetime;
        float step = Clock.Delta / FadeTime, most = Math.Min(1, (1 - life) / FadingShare);
        _canvasGroup.Alpha = Math.Clamp(_canvasGroup.Alpha + (_isOutdated ? -step : step), 0, most);
        _canvasGroup.Object.Rect!.AnchoredPosition =
            new(0, _isLow ? LowPlace + LowRise * life - ((UiRect)Transform.Parent!).Rect.Height / 2 : Rise * life);
    }

    void Leave() => _isOutdated |= Clock.Now - _startAt > MaxAgeToStay;
}

/// <summary>Shows messages to the player from anywhere in the code.</summary>
public static class FloatingNotificationTextProvider
{
    public static void RegisterBehaviour(FloatingNotificationTextBehaviour behaviour) => Host.Current.Get<Active>().Behaviour = behaviour;

    public static void ShowText(string text, float duration = 2, bool explainsClosing = false)
    {
        var behaviour = Host.Current.Get<Active>().Behaviour;
        if (behaviour.Alive()) behaviour.ShowText(text, duration, explainsClosing);
        else Log.Error("There is no FloatingNotificationText assigned");
    }

    sealed class Active
    {
        public FloatingNotificationTextBehaviour? Behaviour { get; set; }
    }
}

/// <summary>Says why a button is disabled when the player clicks it. To be put on the button's object.</summary>
public sealed class DisabledButtonCallback : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    [Wire, LocaKey]
    public string FloatingTextLocaToShow { get; set; } = "";

    /// <summary>What stands for the placeholder of the text, if it has one.</summary>
    public string Argument { get; set; } = "";

    public void OnPointerClick(PointerEvent e)
    {
        if (Get<Button>() is { Interactable: false })
            Context.Notifications.Show(FloatingTextLocaToShow.Translate(Argument));
    }
}
