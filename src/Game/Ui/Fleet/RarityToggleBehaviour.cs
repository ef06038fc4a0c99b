namespace Hollowmere.Ui;

/// <param name="LabelText">The text that tells how many trains there are.</param>
/// <param name="OnToggled">Called with the rarity, and whether it is on now.</param>
public record struct RarityToggleParameters(int RarityId, string LabelText, Action<int, bool>? OnToggled)
{
    public bool State { get; set; } = true;
    public bool Enabled { get; set; } = true;

    /// <summary>All trains that the toggle stands for; at least one.</summary>
    public required IReadOnlyList<TrainData> Trains { get; init; }

    /// <summary>The parts that these trains become.</summary>
    public Article Parts { get; init; }
}

/// <summary>Chooses all trains of a rarity, or none of them.</summary>
public sealed class RarityToggleBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _rarityText = null!, _nameText = null!;
    [Wire] Text _labelText = null!;
    [Wire] Image _rarityIcon = null!;
    [Wire] FourwayGradient _gradient = null!;
    [Wire] EngineStage _stage = null!;

    /// <summary>Pictures of further kinds of trains, as far as there is room for them.</summary>
    [Wire] List<Image> _others = [];
    [Wire] Image _partsImage = null!;
    [Wire] Text _partsText = null!;
    [Wire] UiRect _chosen = null!;
    [Wire] Sprite? _onSprite, _offSprite;
    [Wire] ButtonBehaviour _toggleButton = null!;

    /// <summary>The whole card, which reacts to clicks as well.</summary>
    [Wire] Button _cardButton = null!;

    bool _state;

    public void Init(RarityToggleParameters parameters)
    {
        _state = parameters.State;
        _labelText.Value = parameters.LabelText;
        var rarity = Context.Definitions.Get<RarityDefinition>(parameters.RarityId);
        _rarityText.Value = rarity.NameLocaKey.Translate();
        Context.Assets.LoadSprite(_rarityIcon, rarity.LargeSpriteId);
        _gradient.SetColors(rarity.BackgroundGradient);
        ShowTrains([.. parameters.Trains.Select(static train => train.Definition).Distinct()]);
        Context.Assets.LoadArticleSprite(_partsImage, parameters.Parts.Id);
        _partsText.Value = $"+{parameters.Parts.Amount:N0}";
        _toggleButton.Init(() => Toggle(parameters));
        _cardButton.SetOnClickListener(() => Toggle(parameters));
        _cardButton.Interactable = parameters.Enabled;
        _toggleButton.SetEnabled(parameters.Enabled);
        ShowState();
    }

    void ShowTrains(List<TrainDefinition> kinds)
    {
        _stage.Init(kinds[0]);
        int more = kinds.Count - 1 - _others.Count;
        string names = string.Join(", ", kinds.Take(1 + _others.Count).Select(static kind => kind.NameLocaKey.Translate()));
        _nameText.Value = more > 0 ? $"{names} +{more}" : names;
        foreach (var (index, image) in _others.Index())
        {
            var kind = kinds.ElementAtOrDefault(index + 1);
            image.SetActive(kind != null);
            if (kind != null) Context.Assets.LoadSprite(image, kind);
        }
    }

    void ShowState()
    {
        _toggleButton.SetStyle(_state ? ButtonStyle.Primary : ButtonStyle.Secondary);
        _toggleButton.SetContent(_state ? _onSprite : _offSprite);
        _chosen.SetActive(_state);
    }

    void Toggle(RarityToggleParameters parameters)
    {
        _state = !_state;
        ShowState();
        parameters.OnToggled?.Invoke(parameters.RarityId, _state);
    }
}
