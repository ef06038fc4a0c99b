namespace Hollowmere.Ui;

/// <summary>Shows what a boost does and, on large cards, for how long, in front of a picture of what the boost improves.</summary>
public sealed class SpecialOfferBoostModule : SpecialOfferPackModule
{
    [Wire] Image? _viewImage;
    [Wire] Text? _valueText, _durationText;
    [Wire] Text _boostText = null!;
    [Wire] BoostDescriptionFormat _format = BoostDescriptionFormat.Long;

    protected override void OnInit()
    {
        var item = Pack.Definition.Reward.FirstOrDefault(static item => item.IsBoost());
        var boost = Context.Definitions.Find<BoostDefinition>(item.Value);
        _boostText.Value = boost?.Format(_format, Context) ?? "";
        _durationText?.Value = boost == null ? "" : item.Id == ItemCategory.EndlessBoost ? "GUI1681".Translate()
            : $"<uppercase>{"GUI1256".Translate($"</uppercase>{TimeSpan.FromSeconds(item.Amount).Format(TimeSpanFormat.HighestOnly)}")}";
        _valueText?.Value = boost?.Format(BoostDescriptionFormat.ValueOnly, Context) ?? "";
        Context.Assets.LoadSprite(_viewImage, boost?.Presentation?.ViewSpriteId);
    }
}

/// <summary>A boost for what trains bring from one place: the place with its good, and how much more they bring.</summary>
public sealed class SpecialOfferDestinationCargoBoostModule : SpecialOfferPackModule
{
    [Wire] Text _valueText = null!, _destinationText = null!, _descriptionText = null!;
    [Wire] Image _cargoImage = null!, _viewImage = null!;

    protected override void OnInit()
    {
        if (Pack.Definition.Reward.First(ItemCategory.EndlessBoost) is not { } item) return;
        var boost = Context.Definitions.Get<BoostDefinition>(item.Value);
        _valueText.Value = boost.Format(BoostDescriptionFormat.ValueOnly, Context);
        int location = boost.AffectedIds.FirstOrDefault();
        var place = Context.Definitions.Find<DestinationDefinition>(one => one.LocationId == location);
        _destinationText.ShowIfNotEmptySafe(place?.NameLocaKey.Translate());
        _descriptionText.SetActive(place != null);
        if (place == null) return;
        _descriptionText.Value = Pack.Definition.DescriptionLocaKey.Translate(place.NameLocaKey.Translate());
        Context.Assets.LoadArticleSprite(_cargoImage, place.ArticleId);
        Context.Assets.LoadSprite(_viewImage, place.PreviewSpriteId);
    }
}

/// <summary>A place that the pack opens before its time: the good that it has, and how long a trip takes.</summary>
public sealed class SpecialOfferDestinationModule : SpecialOfferPackModule
{
    [Wire] Text _destinationText = null!, _travelTimeText = null!;
    [Wire] Image _articleImage = null!, _viewImage = null!;
    [Wire] RewardView _rewards = null!;

    protected override void OnInit()
    {
        if (Context.Definitions.Find<DestinationDefinition>(Offer.Metadata.UnlockedDestinationId) is not { } place) return;
        _destinationText.Value = place.NameLocaKey.Translate();
        _travelTimeText.Value = TimeSpan.FromSeconds(place.GetLevelDefinition(1)!.TravelDuration).Format(TimeSpanFormat.HighestOnly);
        Context.Assets.LoadArticleSprite(_articleImage, place.ArticleId);
        Context.Assets.LoadSprite(_viewImage, place.PreviewSpriteId);
        _rewards.Init(new Reward(Pack.Definition.GetWholeReward(Context).Where(static item => item.Id != ItemCategory.UnlockedContent)));
    }
}

/// <summary>A dispatcher who comes with the pack, and what they bring.</summary>
public sealed class SpecialOfferDispatcherModule : SpecialOfferPackModule
{
    [Wire] Text _dispatcherText = null!, _infoText = null!;
    [Wire] Image _offerImage = null!;
    [Wire] RewardView _rewards = null!;

    protected override void OnInit()
    {
        var reward = Pack.Definition.Reward;
        var hire = reward.First(ItemCategory.EndlessDispatcher) ?? reward.First(ItemCategory.TemporaryDispatcher);
        if (Context.Definitions.Find<TemporaryDispatcherDefinition>(hire?.Value ?? 0) is not { } dispatcher) return;
        _dispatcherText.Value = dispatcher.NameLocaKey.Translate();
        Context.Assets.LoadSprite(_offerImage, dispatcher);
        int forGood = reward.Count(static item => item.Id == ItemCategory.EndlessDispatcher);
        string use = DispatcherOfferView.DescribeUse(dispatcher.ContentCategoryId, Context, forGood > 0);
        _infoText.Value = forGood > 0 ? $"{forGood}x {"GUI1057".Translate()}<br>{use}" : use;
        _rewards.SetActive(reward.Count > forGood);                      // dispatchers who stay for good are in the text above
    }
}

/// <summary>A short sale of train parts: how rare they are. The picture pulses to draw attention.</summary>
public sealed class SpecialOfferPartsFlashModule : SpecialOfferPackModule
{
    [Wire] Text _offerText = null!;
    [Wire, LocaKey] string _locaKey = "";

    /// <summary>The size of the rarity's name, in per cent of the text around it.</summary>
    [Wire] int _rarityTextSize = 100;
    [Wire, Plays("Pulse")] MotionGraph _rivu = null!;

    protected override void OnInit()
    {
        _rivu.StopAndSendEvent("Pulse");
        var parts = Pack.Definition.Reward.FirstOrDefault(static item =>
            item.Id == ItemCategory.Article && ArticlesHelper.IsTrainPart(item.Value));
        _offerText.SetActive(parts.IsValid());
        if (!parts.IsValid()) return;
        var rarity = parts.GetRarity(Context);
        _offerText.Value = _locaKey.Translate(
            rarity.NameLocaKey.Translate().Colorize(rarity.UiLighterColor).Size(_rarityTextSize));
    }
}

/// <summary>The main thing of the pack with its amount in large, and the rest below.</summary>
public sealed class SpecialOfferPrimaryRewardModule : SpecialOfferPackModule
{
    [Wire] Text _amountText = null!;
    [Wire] Image? _primaryImage;
    [Wire] RewardView _rewards = null!;

    /// <summary>The picture and what stands on it. They are higher if nothing follows below.</summary>
    [Wire] List<UiRect> _picture = [];
    [Wire] float _height, _heightAlone;

    protected override void OnInit()
    {
        if (Pack.Definition.GetScaledReward(Context) is not [var first, ..] reward) return;
        _amountText.Value = $"{first.Amount:N0}";
        Context.Assets.LoadSprite(_primaryImage, first);
        _rewards.Init(new Reward(reward.Skip(1)));
        foreach (var part in _picture) part.SetSize(Axis.Vertical, reward.Count > 1 ? _height : _heightAlone);
    }
}

/// <summary>What the pack holds besides goods: the first two things in large, the others small.</summary>
public sealed class SpecialOfferRewardIconsModule : SpecialOfferPackModule
{
    const int PrimaryIconsMaxCount = 2;

    [Wire] UiRect _primaryIconsParent = null!, _secondaryIconsParent = null!;
    [Wire] ItemView _iconPrefab = null!;

    protected override void OnInit()
    {
        foreach (var parent in (UiRect[])[_primaryIconsParent, _secondaryIconsParent]) Context.Pool.ReturnChildren(_iconPrefab, parent);
        var items = Pack.Definition.Reward.Where(static item => item.Id != ItemCategory.Article)
            .GroupBy(static item => (item.Id, item.Value)).Select(static equal => equal.First()).ToList();
        if (items is [{ Amount: > 1, Id: ItemCategory.Container } several]) items.Add(several);
        foreach (var (i, item) in items.Index())
            Context.Pool.Retrieve(_iconPrefab, i < PrimaryIconsMaxCount ? _primaryIconsParent : _secondaryIconsParent)!.Init(item);
        _secondaryIconsParent.SetActive(items.Count > PrimaryIconsMaxCount);
    }
}
