namespace Hollowmere.Ui;

/// <param name="RarityId">The rarity.</param>
/// <param name="LabelText">Beside its name.</param>
/// <param name="OnToggled">Hears the rarity and whether it is on now.</param>
public record struct RarityToggleParameters(int RarityId, string LabelText, Action<int, bool>? OnToggled)
{
    public bool State { get; set; } = true;
    public bool Enabled { get; set; } = true;

    /// <summary>One of the trains that it stands for, in place of the rarity's sign.</summary>
    public TrainDefinition? Train { get; init; }
}

/// <summary>Chooses a rarity of trains, or not.</summary>
public sealed class RarityToggleBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _rarityText = null!, _labelText = null!;
    [Wire] Image _rarityIcon = null!;
    [Wire] Sprite? _onSprite, _offSprite;
    [Wire] FourwayGradient? _gradient;
    [Wire] ButtonBehaviour _toggleButton = null!;

    /// <summary>Its whole card answers too.</summary>
    [Wire] Button _cardButton = null!;

    bool _state;

    public void Init(RarityToggleParameters parameters)
    {
        _state = parameters.State;
        _labelText.Value = parameters.LabelText;
        var rarity = Context.Definitions.Get<RarityDefinition>(parameters.RarityId);
        _rarityText.Value = rarity.NameLocaKey.Translate();
        if (parameters.Train == null) Context.Assets.LoadSprite(_rarityIcon, rarity.LargeSpriteId);
        else Context.Assets.LoadSprite(_rarityIcon, parameters.Train);
        var colors = rarity.BackgroundGradient;
        _gradient?.SetColors(colors.TopLeft, colors.TopRight, colors.BottomLeft, colors.BottomRight);
        _toggleButton.Init(() => Toggle(parameters));
        _cardButton.SetOnClickListener(() => Toggle(parameters));
        _cardButton.Interactable = parameters.Enabled;
        _toggleButton.SetEnabled(parameters.Enabled);
        _toggleButton.SetContent(parameters.Enabled ? Mark : null);
    }

    Sprite? Mark => _state ? _onSprite : _offSprite;

    void Toggle(RarityToggleParameters parameters)
    {
        _state = !_state;
        _toggleButton.SetContent(Mark);
        parameters.OnToggled?.Invoke(parameters.RarityId, _state);
    }
}
