namespace Hollowmere.Ui;

/// <summary>A button with a price. Its action is only called after its strategy has handled the payment.</summary>
public sealed class BuyButtonBehaviour : ButtonBehaviour
{
    [Wire] CountdownBehaviour? _countdown;

    /// <summary>The key of the text before the remaining time; empty for none.</summary>
    [Wire, LocaKey] string _countdownKey = "";
    [Wire, Plays("Enable Disable")] MotionGraph? _videoRivu;

    BuyButtonStrategy? _strategy;

    /// <summary>Whether a click is waiting for the player's answer or for a video. Further clicks are ignored.</summary>
    bool _isLockedByStrategy;

    [Wire]
    public Sprite? VideoSprite { get; private set; }
    public MotionGraph? VideoRivu => _videoRivu;

    public void Init(BuyButtonStrategy strategy, Action? enabledAction, Action? disabledAction = null)
    {
        Init(enabledAction, disabledAction);
        _strategy = strategy;
        strategy.Init(this);
    }

    public override ButtonBehaviour Init(Action? enabledAction, Action? disabledAction = null)
    {
        Clear();
        return base.Init(enabledAction, disabledAction);
    }

    public override void Clear()
    {
        _strategy?.Dispose();
        (_strategy, _isLockedByStrategy) = (null, false);
        base.Clear();
    }

    /// <summary>Shows the remaining time until the player can buy.</summary>
    public void SetContent(DateTime availableFrom, Sprite? icon)
    {
        SetContent(null, icon);
        _countdown.SetActiveSafe(true);
        _countdown?.Init(availableFrom, "0s", _countdownKey == "" ? null : _countdownKey.Translate());
    }

    public override void SetContent(string? text, string? spriteId)
    {
        _countdown.SetActiveSafe(false);
        base.SetContent(text, spriteId);
    }

    public override void SetContent(string? text, Sprite? icon)
    {
        _countdown.SetActiveSafe(false);
        base.SetContent(text, icon);
    }

    protected override void OnClick()
    {
        if (!IsEnabled || _strategy == null)
        {
            base.OnClick();
            return;
        }
        if (_isLockedByStrategy) return;
        _isLockedByStrategy = true;
        var (act, refuse) = (EnabledAction, _strategy.OverrideEnabledState ? DisabledAction : null);
        _strategy.OnButtonClick(success =>                               // the button may sell something else when this is called
        {
            _isLockedByStrategy = false;
            (success ? act : refuse)?.Invoke();
            if (success) PlayAnimation("EnabledClick");
        });
    }

    protected override void OnDisabledClick()
    {
        if (DisabledAction == null) _strategy?.Refuse();
        base.OnDisabledClick();
    }

    protected override void WhenDestroyed() => _strategy?.Dispose();
}
