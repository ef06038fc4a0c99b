using Utils.Extensions.UI;

namespace Corvane.Common.UxLibrary;

/// <summary>Sets up the button on the same object in one call.</summary>
public abstract class BaseButtonComponent : Behaviour, IVisibilityHandler
{
    Action<bool>? _action;

    protected Button Button => field ??= Get<Button>()!;

    public virtual void Show() => this.ActivateObject();
    public virtual void Hide() => this.DeactivateObject();

    protected void Initialize(Action<bool> paramAction)
    {
        _action = paramAction;
        Button.SetOnClickListener(OnButtonClick);
    }

    protected virtual void OnButtonClick() => Run(isEnabled: true);
    protected void Run(bool isEnabled) => _action?.Invoke(isEnabled);
}

/// <summary>A button that can look disabled. It still takes clicks, and tells its callback whether it looked enabled.</summary>
public abstract class BaseExtendedButtonComponent : BaseButtonComponent
{
    [Wire] Sprite? _enabledSprite, _disabledSprite;
    [Wire, Plays($"{RivuEventNames.PLAY_CLICK_ANIMATION} {RivuEventNames.PLAY_DISABLED_ANIMATION}")] MotionGraph? _rivuController;

    bool _isEnabled;

    public void ChangeStateToEnabled() => ChangeState(true, _enabledSprite);
    public void ChangeStateToDisabled() => ChangeState(false, _disabledSprite);

    protected void Initialize(Action<bool> paramAction, bool paramIsEnabled)
    {
        Initialize(paramAction);
        if (paramIsEnabled) ChangeStateToEnabled();
        else ChangeStateToDisabled();
    }

    protected override void OnButtonClick()
    {
        _rivuController.SendEventSafe(_isEnabled ? RivuEventNames.PLAY_CLICK_ANIMATION : RivuEventNames.PLAY_DISABLED_ANIMATION);
        Run(_isEnabled);
    }

    void ChangeState(bool isEnabled, Sprite? look)
    {
        _isEnabled = isEnabled;
        if (look != null) Button.SetSprite(look);
    }
}

/// <summary>A button whose icon is set by code.</summary>
public sealed class IconButtonComponent : BaseExtendedButtonComponent
{
    [Wire] Image _icon = null!;

    public void Initialize(Action<bool> paramAction, Sprite? iconSprite, bool paramIsEnabled = true)
    {
        _icon.Sprite = iconSprite;
        Initialize(paramAction, paramIsEnabled);
    }
}

/// <summary>A button whose caption is set by code.</summary>
public class TextButtonComponent : BaseExtendedButtonComponent
{
    [Wire] Text _text = null!;

    /// <param name="paramAction">Called for each click, with whether the button looked enabled.</param>
    public void Initialize(Action<bool> paramAction, string text, bool paramIsEnabled = true)
    {
        Initialize(paramAction, paramIsEnabled);
        SetText(text);
    }

    public void Initialize(Action<bool> paramAction, int amount, bool paramIsEnabled = true) =>
        Initialize(paramAction, $"{amount}", paramIsEnabled);

    public void SetText(string text) => _text.Value = text;
}

/// <summary>A button whose caption and icon are set by code.</summary>
public sealed class IconTextButtonComponent : TextButtonComponent
{
    [Wire] Image _icon = null!;

    public void Initialize(Action<bool> paramAction, Sprite? iconSprite, string text, bool paramIsEnabled = true)
    {
        _icon.Sprite = iconSprite;
        Initialize(paramAction, text, paramIsEnabled);
    }
}

/// <summary>A button with two amounts, each with an icon.</summary>
public abstract class BaseDoubleIconTextButtonComponent : BaseExtendedButtonComponent
{
    [Wire]
    public BasicIconTextComponent FirstImageText { get; private set; } = null!;
    [Wire]
    public BasicIconTextComponent SecondImageText { get; private set; } = null!;

    public new void Initialize(Action<bool> paramAction, bool paramIsEnabled = true) => base.Initialize(paramAction, paramIsEnabled);
}

/// <summary>A button with a caption and two amounts, each with an icon.</summary>
public sealed class TextDoubleIconTextButtonComponent : BaseDoubleIconTextButtonComponent
{
    [Wire]
    public Text InfoText { get; private set; } = null!;
}
