namespace Hollowmere.Ui;

/// <summary>The card of a train: name, rarity, power, region and era.</summary>
public sealed class TrainStatsBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _nameText = null!, _rarityText = null!, _eraText = null!;
    [Wire] Text? _regionText;
    [Wire] FourwayGradient _rarityGradient = null!;
    [Wire] Image _contentImage = null!;
    [Wire] Image? _eraImage;

    /// <summary>The stars: one for each step of rarity.</summary>
    [Wire] UiRect _stars = null!;
    [Wire] StylizedText? _powerText;
    [Wire] Slider? _powerSlider;

    /// <summary>Returns the region that a kind of train belongs to. For event trains, it is the player's.</summary>
    public static RegionDefinition? GetDefaultRegion(TrainDefinition trainDefinition, PresentationContext context) =>
        trainDefinition.Region == TrainPresenter.EventTrainRegion
            ? context.GetModel<IPlayerModel>().Region
            : context.GetModel<IRegionModel>().GetRegionByOrdering(trainDefinition.Region);

    /// <param name="definition">The kind of train.</param>
    /// <param name="power">The power to show; 0 for that of a new train.</param>
    /// <param name="region">The ordering of a region; 0 for that of the kind of train.</param>
    public void Init(TrainDefinition definition, int power, int region)
    {
        _nameText.Value = Context.AppendDebugId(definition.NameLocaKey.Translate(), definition.Id);
        _rarityText.Value = TrainExtensions.GetLocaKey(definition.RarityId).Translate();
        _rarityGradient.SetColors(definition.Rarity.BackgroundGradient);
        Context.Assets.LoadSprite(_contentImage, definition.ContentCategorySpriteId(Context));
        for (int i = 0; i < _stars.Count; i++) _stars[i].SetActive(i < definition.RarityId);
        var home = region == 0 ? GetDefaultRegion(definition, Context) : Context.GetModel<IRegionModel>().GetRegionByOrdering(region);
        _regionText?.Value = home == null ? "" : $"{home.Ordering} {home.NameLocaKey.Translate()}";
        _eraText.Value = definition.Era.NameLocaKey.Translate();
        Context.Assets.LoadSprite(_eraImage, definition.Era.SpriteId);
        ShowPower(definition, power == 0 ? definition.MinPower() : power);
    }

    void ShowPower(TrainDefinition definition, int power)
    {
        _powerText?.Set($"{power}/{definition.MaxPower()}");
        _powerText?.Boostify(() => definition.IsBoosted(Context));
        _powerSlider?.Value = (float)power / definition.MaxPower();
    }
}
