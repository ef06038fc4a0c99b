namespace Hollowmere.Ui;

/// <summary>Gives the card of a pass the look of the tier that the player has.</summary>
public sealed class RewardPassVisualsModule : PassModule
{
    [Wire] Text _headerText = null!, _passTypeText = null!;
    [Wire] Image _headerImage = null!;
    [Wire] List<VerticalGradient> _gradients = [];
    [Wire] EventPassSettings _settings = null!;
    [Wire] UiRect _deluxeIcon = null!;

    /// <summary>Shown to players who own every tier that this pass has.</summary>
    [Wire] UiRect _upperPassHolder = null!;

    /// <summary>Shown to players who own the pass without its deluxe tier.</summary>
    [Wire] UiRect _lowerPassHolder = null!;

    /// <summary>The boosts that the deluxe tier has brought.</summary>
    [Wire] RewardView _boosts = null!;

    protected override void Refresh()
    {
        var (type, deluxe) = (PassType, Premium.DeluxeUnlockId(Context));
        string name = Context.Definitions.Get<UnlockedContentDefinition>(Premium.Definition.UnlockedById).NameLocaKey.Translate();
        _headerText.Value = _settings.HeaderLocaKey(type).Translate(name);
        _passTypeText.Value = _settings.PassTypeLocaKey(type).Translate();
        _headerImage.Color = deluxe > 0 ? _settings.HeaderColor(type) : _settings.LegacyHeaderColor;
        var ground = deluxe > 0 ? _settings.BackgroundGradient(type, RewardPassType.Free) : _settings.LegacyBackgroundGradient;
        foreach (var gradient in _gradients) gradient.SetColors(ground.From, ground.To);
        _deluxeIcon.SetActive(type == RewardPassType.Deluxe);
        _lowerPassHolder.SetActive(type == RewardPassType.Premium && deluxe > 0);
        _upperPassHolder.SetActive(type == RewardPassType.Deluxe || (type == RewardPassType.Premium && deluxe < 1));
        _boosts.SetActive(type == RewardPassType.Deluxe);
        if (type == RewardPassType.Deluxe) _boosts.Init(BoostsOf(deluxe));
    }

    Reward BoostsOf(int deluxeUnlock) => new(Context.Definitions.Get<OfferSpecialPackDefinition>()!
        .Find(pack => pack.Reward.HasItem(ItemCategory.UnlockedContent, deluxeUnlock))?.Reward
        .Where(static item => item.IsBoost()) ?? []);
}
