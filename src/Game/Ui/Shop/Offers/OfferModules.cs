namespace Hollowmere.Ui;

public sealed class OfferNameModule : OfferModule
{
    [Wire] Text _nameText = null!;

    /// <summary>Shows the offer's name. An offer without a picture of its own is named after its reward.</summary>
    protected override void OnInit()
    {
        bool isNamed = !string.IsNullOrEmpty(Offer.NameLocaKey) && !string.IsNullOrEmpty(Offer.SpriteId);
        string? name = !isNamed && Offer.Reward is [var first, ..] ? first.GetVisuals(Context).Name : Offer.NameLocaKey;
        _nameText.Value = Context.AppendDebugId(Context.AppendDebugId(name.Translate(), Offer.Id), $"P={Offer.Priority}");
    }
}

/// <summary>Shows how much the offer gives, if the picture alone doesn't say that.</summary>
public sealed class OfferRewardModule : OfferModule
{
    [Wire] RewardView _rewards = null!;

    protected override void OnInit()
    {
        _rewards.SetActive(Offer.Reward.Count > 1 || Offer.Reward.Any(item => !string.IsNullOrEmpty(item.GetVisuals(Context).Description)));
        _rewards.Init(Offer.Reward);
    }
}

public sealed class OfferAvailabilityModule : OfferModule
{
    [Wire] UiRect? _soldOutOverlay;
    [Wire] UiRect _availabilityHolder = null!;
    [Wire] Text _availabilityText = null!;

    protected override void OnInit()
    {
        _soldOutOverlay?.ShowWhenHere(Offer.AvailableCount == 0 || Offer.AvailableTo <= Context.ServerTime);
        _availabilityHolder.SetActive(Offer.AvailableCount > 0 && !Offer.IsChoice);
        _availabilityText.Value = ShopOfferUtils.DescribeLeft(Offer.AvailableCount);
    }
}

/// <summary>
/// Counts down to the end of an offer. It is hidden for the offers of a market: they end together, so their heading shows the time.
/// </summary>
public sealed class OfferExpirationModule : OfferModule
{
    [Wire] CountdownBehaviour _expiration = null!;

    protected override void OnInit() => _expiration.SetActive(Offer is not MarketOffer && _expiration.ShowExpiry(Offer.AvailableTo));
}

public sealed class OfferLevelFromModule : OfferModule
{
    [Wire] UiRect _levelOverlay = null!;
    [Wire] Text _levelFromText = null!;

    protected override void OnInit()
    {
        _levelOverlay.SetActive(Context.GetModel<IPlayerModel>().Level < Offer.LevelFrom);
        _levelFromText.Value = "GUI078".Translate(Offer.LevelFrom);
    }
}

public sealed class OfferRibbonModule : OfferModule
{
    [Wire] OfferRibbon _ribbon = null!;

    /// <summary>
    /// Shows the ribbon, unless its place is taken by the number of offers that are left, or the player still has to wait for the offer.
    /// </summary>
    protected override void OnInit() =>
        _ribbon.Init(Offer.AvailableCount > 0 || Offer.PurchasableAt > Context.ServerTime ? null : Offer.PresentationDefinition);
}

public sealed class OfferBadgeModule : OfferModule
{
    [Wire] ShopOfferPackBadgeElement _valueBadge = null!;

    protected override void OnInit() => _valueBadge.Init(Offer.PresentationDefinition);
}

/// <summary>Where the trains of a container come from, and how strong they are.</summary>
public sealed class OfferTrainModule : OfferModule
{
    [Wire] ContainerRegionBadgeElement _regionBadge = null!;
    [Wire] ContainerPowerBadgeElement _powerBadge = null!;
    [Wire] Text? _contentsText;

    protected override void OnInit()
    {
        var container = Offer.Reward.FindContainer(Context);
        _regionBadge.Init(container);
        _powerBadge.Init(container);
        _contentsText.ShowIfNotEmptySafe(container?.DescribeContents() ?? DescribeArticle());
    }

    string? DescribeArticle() => Offer.Reward is [{ Id: ItemCategory.Article } only]
        && Context.Definitions.Get<ArticleDefinition>(only.Value).DescriptionLocaKey is { Length: > 0 } text
        ? text.Translate()
        : null;
}

/// <summary>
/// Shows the train instead of the container if it is certain which one that holds. The background has the colour of the train's rarity.
/// </summary>
public sealed class OfferUniqueTrainModule : OfferModule
{
    const int Legendary = 4;

    [Wire] Image _offerImage = null!, _backgroundColorImage = null!;
    [Wire] Text _nameText = null!;
    [Wire] TrainEraElement _era = null!;
    [Wire] Button? _previewButton;

    protected override void OnInit()
    {
        _previewButton?.SetOnClickListener(ShowPreview);
        var train = Offer.Reward.FindTrain(Context);
        _era.Init(train);
        _offerImage.Effect = train?.RarityId == Legendary ? UiLook.Shine : UiLook.Plain;
        if (train == null) return;
        Context.Assets.LoadSprite(_offerImage, train);
        _backgroundColorImage.Shade(train.Rarity.UiBackgroundColor);
        _nameText.Value = Context.AppendDebugId(train.NameLocaKey.Translate(), train.Id);
    }

    /// <summary>
    /// Shows the possible contents of a container, what a boost for tickets changes, or the first item of any other offer.
    /// </summary>
    void ShowPreview()
    {
        if (Offer.Reward.HasItems(ItemCategory.Container) || Offer.Reward.Any(item => item.IsTicketBoost(Context))) Offer.ShowPreview();
        else if (Offer.Reward is [var first, ..]) Context.Popups.Open(new RewardVisualizationParameters(first));
    }
}

/// <summary>A building at the level at which it comes, with its people.</summary>
public sealed class OfferBuildingModule : OfferModule
{
    [Wire] Image _offerImage = null!;
    [Wire] PopulationElement _population = null!;

    protected override void OnInit()
    {
        var item = Offer.Reward.First(ItemCategory.CityBuilding);
        _population.Init(item);
        if (item is { } house)
            Context.Assets.LoadSprite(
                _offerImage, Context.Definitions.Get<CityLoopBuildingDefinition>(house.Value).GetSpriteId(house.Amount));
    }
}

/// <summary>Shows what a boost does, and how long it lasts. If the boost is running, the remaining time is shown.</summary>
public sealed class OfferBoostModule : OfferModule
{
    [Wire] Text _nameText = null!, _valueText = null!, _descriptionText = null!, _durationText = null!;
    [Wire] Image _offerImage = null!, _view = null!;
    [Wire] UiRect _activeHolder = null!, _inactiveHolder = null!;
    [Wire] CountdownBehaviour _activeCountdown = null!;

    protected override void OnInit()
    {
        var item = Offer.Reward.FirstOrDefault(static item => item.IsBoost());
        if (Context.Definitions.Find<BoostDefinition>(item.Value) is not { } boost) return;
        Context.Assets.LoadSprite(_offerImage, item, out var visuals);
        (_nameText.Value, _durationText.Value) = (Context.AppendDebugId(visuals.Name.Translate(), boost.Id), visuals.Description ?? "");
        Context.Assets.LoadSprite(_view, boost.Presentation?.ViewSpriteId);
        _valueText.Value = boost.Format(BoostDescriptionFormat.ValueOnly, Context);
        _descriptionText.Value = boost.Format(BoostDescriptionFormat.Long, Context);
        var running = Context.GetModel<IBoostModel>().Get(boost.Id) is { } data && !data.HasExpired(Context.ServerTime) ? data : null;
        _activeHolder.SetActive(running != null);
        _inactiveHolder.SetActive(running == null);
        if (running != null) _activeCountdown.ShowTimeLeft(running);
    }
}
