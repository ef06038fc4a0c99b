namespace Hollowmere.World;

/// <summary>Brings the engine of a special offer, with wagons that hint at what else is in the offer.</summary>
public sealed class SpecialOfferTrainSpawner : OfferTrainSpawner
{
    protected override bool IsEnabled => Context.Definitions.GetSetting(Settings, GameSettingKey.SpawnTrain) == 1;
    protected override TimeSpan Cooldown =>
        Context.Definitions.GetSetting(Settings, GameSettingKey.TrainSpawnCooldown).Get(TimeSpan.FromHours(4));
    protected override string StorageKey => StorageKeys.SpecialOfferPromoSpawnTimes;
    protected override ConvoyInteraction Interaction => ConvoyInteraction.SpecialOfferPromo;

    /// <summary>Whether the offer's train may come. It doesn't if the player has already bought that train.</summary>
    protected override bool IsSuitable(SpecialOfferData offer) => offer.IsSuitablePromoOffer(Context.GameModel)
        && !offer.Packs.Any(pack => pack.PurchaseCount > 0 && pack.Definition.Reward.FindTrain(Context) != null);

    protected override IReadOnlyList<string> SelectWagons(SpecialOfferData offer)
    {
        int each = Context.Definitions.GetSetting(Settings, GameSettingKey.WagonCount).Get(1);
        var overrides = Context.Definitions.GetSetting(Settings, GameSettingKey.ArticleWagonOverride).Get<List<ArticleWagonPair>>([]);
        return
        [
            .. offer.Packs[0].Definition.Reward.Where(static item => item.Id == ItemCategory.Article).Reverse()
                .SelectMany(item => Enumerable.Repeat(WagonOf(item.Value, overrides), each)),
        ];
    }

    string WagonOf(int article, List<ArticleWagonPair> overrides) =>
        Context.Definitions.Find<WagonDefinition>(overrides.FindLast(pair => pair.ArticleId == article)?.WagonId ?? 0)?.AssetName
        ?? TrainWagonSelector.SelectWagonAsset(article, Context);

    sealed record ArticleWagonPair(int ArticleId, int WagonId);
}

/// <summary>Brings the engine that the pass of an event contains.</summary>
public sealed class PassOfferTrainSpawner : OfferTrainSpawner
{
    protected override bool IsEnabled => Context.Definitions.GetSetting(Settings, GameSettingKey.SpawnPassTrain) == 1;
    protected override TimeSpan Cooldown =>
        Context.Definitions.GetSetting(Settings, GameSettingKey.PassTrainSpawnCooldown).Get(TimeSpan.FromDays(1));
    protected override string StorageKey => StorageKeys.PassPromoSpawnTimes;
    protected override ConvoyInteraction Interaction => ConvoyInteraction.PassOfferPromo;

    protected override bool IsSuitable(SpecialOfferData offer) => offer.IsSuitablePassPromoOffer(Context.GameModel);

    protected override IReadOnlyList<string> SelectWagons(SpecialOfferData offer) =>
    [
        .. DefinitionUtils.ParseInts(Context.Definitions.GetSetting(Settings, GameSettingKey.PassTrainWagons).Get(""), ';')
            .Select(id => Context.Definitions.Find<WagonDefinition>(id)?.AssetName).OfType<string>(),
    ];
}
