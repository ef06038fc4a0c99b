namespace Hollowmere.Ui;

/// <summary>A switch with separate pictures and objects for on and off.</summary>
public sealed class ToggleBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text? _text;
    [Wire] Image? _iconImage;
    [Wire] Sprite? _onSprite, _offSprite;
    [Wire] UiRect? _onState, _offState;
    [Wire] Button _toggleButton = null!;

    /// <summary>The ids of the pictures. They take precedence over the sprites.</summary>
    [Wire] string _onSpriteId = "", _offSpriteId = "";

    Action<bool>? _onToggled;

    public bool State { get; private set; }

    public void Init(Action<bool>? onToggled) => Init(isOn: false, onToggled);
    public void Init(bool isOn, Action<bool>? onToggled) => Init(isOn, "", onToggled);

    public void Init(bool isOn, string label, Action<bool>? onToggled)
    {
        (State, _onToggled) = (isOn, onToggled);
        _text.ShowIfNotEmptySafe(label);
        _toggleButton.SetOnClickListener(() => SetState(!State));
        UpdateVisuals();
    }

    public void TurnOn() => SetState(true);
    public void TurnOff() => SetState(false);

    /// <summary>Sets the state, and invokes the callback even if nothing has changed.</summary>
    public void SetState(bool isOn)
    {
        State = isOn;
        UpdateVisuals();
        _onToggled?.Invoke(isOn);
    }

    public void SetIcon(string spriteId) => SetIcon(spriteId, spriteId);

    public void SetIcon(string onSpriteId, string offSpriteId)
    {
        (_onSpriteId, _offSpriteId) = (onSpriteId, offSpriteId);
        UpdateVisuals();
    }

    void UpdateVisuals()
    {
        _onState.SetActiveSafe(State);
        _offState.SetActiveSafe(!State);
        if (!_iconImage.Alive()) return;
        string id = State ? _onSpriteId : _offSpriteId;
        if (id != "") Context.Assets.LoadSprite(_iconImage, id);
        else _iconImage.Sprite = State ? _onSprite : _offSprite;
    }
}
