using Utils.Extensions.UI;

namespace Hollowmere.Ui;

/// <summary>
/// A button with a caption and an icon, in a style of the stylesheet. A click on the disabled button calls another action, which can say
/// why it is disabled.
/// </summary>
public class ButtonBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image? _icon;
    [Wire] Text? _text;
    [Wire] string _styleName = "";
    [Wire] Stylesheet _stylesheet = null!;
    /// <summary>The button's motions; by default, those of its own object.</summary>
    [Wire, Plays("Enable Disable EnabledClick DisabledClick Reset")] MotionGraph? _rivu;
    [Wire, Plays("Enable Disable Reset")] MotionGraph? _stoppableRivu;

    /// <summary>The key of the text that is shown on a click while the button is disabled, unless there is an action for that.</summary>
    [Wire, LocaKey] string _refusal = "";

    Sprite? _enabledSprite, _disabledSprite, _shown;
    int _cameAt;
    Tween? _fading;

    public Action? EnabledAction { get; set; }
    public Action? DisabledAction { get; set; }
    public bool IsEnabled { get; private set; } = true;

    /// <summary>The button component, on the same object or the first one below it.</summary>
    protected Button Button =>
        field ??= Get<Button>() ?? GetInChildren<Button>(inactive: true)
            ?? throw new InvalidOperationException($"{Object.Path} is no button.");

    public ButtonBehaviour Init(string styleName, Action? enabledAction, Action? disabledAction = null)
    {
        SetStyle(styleName);
        return Init(enabledAction, disabledAction);
    }

    /// <summary>Sets the actions, and enables the button.</summary>
    public virtual ButtonBehaviour Init(Action? enabledAction, Action? disabledAction = null)
    {
        (EnabledAction, DisabledAction) = (enabledAction, disabledAction);
        Enable();
        return this;
    }

    public virtual void Clear()
    {
        (EnabledAction, DisabledAction) = (null, null);
        _rivu.StopAndSendEventSafe("Reset");
        _stoppableRivu.StopAndSendEventSafe("Reset");
    }

    /// <summary>Sets the text and the icon. Empty ones are hidden.</summary>
    public virtual void SetContent(string? text, string? spriteId)
    {
        SetText(text);
        if (!_icon.Alive()) return;
        if (!string.IsNullOrEmpty(spriteId)) Context.Assets.LoadSprite(_icon, spriteId);
        _icon.SetActive(!string.IsNullOrEmpty(spriteId));
    }

    public virtual void SetContent(string? text, Sprite? icon)
    {
        SetText(text);
        if (!_icon.Alive()) return;
        _icon.Sprite = icon;
        _icon.SetActive(icon != null);
    }

    public void SetContent(string? text) => SetContent(text, (Sprite?)null);
    public void SetContent(Article price) =>
        SetContent($"{price.Amount:N0}", Context.Definitions.Get<ArticleDefinition>(price.Id).SpriteId);
    public void SetContent(Sprite? icon) => SetContent(null, icon);
    public void ClearContent() => SetContent(null, (Sprite?)null);

    public void SetStyle(string styleName)
    {
        TakeStyle(styleName);
        Wear();
    }

    public void Enable() => Change(enabled: true);
    public void Disable() => Change(enabled: false);
    public void SetEnabled(bool enable) => Change(enable);

    /// <summary>Sets a fixed text size, until the content is set again.</summary>
    public void ForceTextSize(float size)
    {
        if (_text.Alive()) (_text.AutoSize, _text.FontSize) = (false, size);
    }

    /// <summary>Gives the button an id by which lessons find it.</summary>
    public void SetReferencableBehaviour(string id) => Object.GetOrAddComponent<ReferencableBehaviour>().SetCustomReferenceGuid(id);

    Sprite? Look => IsEnabled ? _enabledSprite : _disabledSprite;

    /// <summary>
    /// Whether the player has seen the button before, so that changes are animated. A button that has just appeared changes at once.
    /// </summary>
    bool IsSeen => ActiveAndEnabled && _cameAt != Clock.Frame;

    protected override void WhenCreated()
    {
        Button.SetOnClickListener(OnClick);
        _rivu ??= Button.Get<MotionGraph>();
        if (_enabledSprite == null) TakeStyle(_styleName);
    }

    protected override void WhenEnabled()
    {
        _cameAt = Clock.Frame;
        Wear();
    }

    protected virtual void OnClick()
    {
        if (!IsEnabled)
        {
            OnDisabledClick();
            return;
        }
        EnabledAction?.Invoke();
        PlayAnimation("EnabledClick");
    }

    protected virtual void OnDisabledClick()
    {
        if (DisabledAction != null) DisabledAction();
        else if (_refusal != "") Context.Notifications.ShowTranslated(_refusal);
        PlayAnimation("DisabledClick");
    }

    protected void PlayAnimation(string animationName) => _rivu.SendEventSafe(animationName);

    protected void PlayStoppableAnimation(string animationName)
    {
        _stoppableRivu.StopAndSendEventSafe("Reset");
        _stoppableRivu.SendEventSafe(animationName);
    }

    void Change(bool enabled)
    {
        if (enabled != IsEnabled && IsSeen)
        {
            string change = enabled ? "Enable" : "Disable";
            PlayAnimation(change);
            PlayStoppableAnimation(change);
        }
        IsEnabled = enabled;
        Wear();
    }

    void Wear()
    {
        if (!IsSeen)
        {
            _fading?.Kill();
            Show(Look);
        }
        else if (_fading is not { Playing: true }) Fade();               // a running fade notices the change by itself
    }

    /// <summary>Fades to the current look. If the look changes several times in one frame, only the last change counts.</summary>
    void Fade()
    {
        var (before, look) = (_shown, Look);
        if (look == before) return;
        _fading = Tween.Value(0, 1, CrossFader.FadeTime, share =>
        {
            if (look == Look) Show(share < 1 && (look, before) is (ShapeSprite next, ShapeSprite last) ? next.Over(last, share) : look);
            else
            {
                _fading?.Kill();
                Fade();
            }
        }).On(this);
    }

    void Show(Sprite? look) => Button.SetSprite(_shown = look);

    void TakeStyle(string styleName)
    {
        var style = _stylesheet.GetStyle<ButtonStyle>(styleName);
        (_enabledSprite, _disabledSprite) = (style?.EnabledSprite, style?.DisabledSprite);
    }

    void SetText(string? text)
    {
        if (!_text.Alive()) return;
        (_text.AutoSize, _text.Value) = (true, text ?? "");
        _text.SetActive(!string.IsNullOrEmpty(text));
    }
}
