namespace Hollowmere.World;

/// <summary>Brings the engine of a special offer, with wagons that hint at what else is in the offer.</summary>
public sealed class SpecialOfferTrainSpawner : OfferTrainSpawner
{
    protected override string EnabledKey => GameSettingKey.SpawnTrain;
    protected override (string Key, TimeSpan Default) Cooldown => (GameSettingKey.TrainSpawnCooldown, TimeSpan.FromHours(4));
    protected override string StorageKey => StorageKeys.SpecialOfferPromoSpawnTimes;
    protected override ConvoyInteraction Interaction => ConvoyInteraction.SpecialOfferPromo;

    /// <summary>Whether the offer's train may come. It doesn't if the player has already bought that train.</summary>
    public static bool IsSuitable(SpecialOfferData offer, PresentationContext context) => offer.IsSuitablePromoOffer(context.GameModel)
        && !offer.Packs.Any(pack => pack.PurchaseCount > 0 && pack.Definition.Reward.FindTrain(context) != null)
        && context.Shop.GetShownPacks(offer).Any();

    /// <summary>Returns the engine's own wagons; if it has none, some for each article of the reward.</summary>
    public static IReadOnlyList<string> SelectWagons(
        TrainDefinition definition, Reward reward, PresentationContext context, int wagonsPerArticle = 1)
    {
        var own = TrainWagonSelector.SelectSetWagonAssets(new TrainData(-1, definition), context);
        if (own.Count > 0) return own;
        int each = context.Definitions.GetSetting(Settings, GameSettingKey.WagonCount).Get(wagonsPerArticle);
        var overrides = context.Definitions.GetSetting(Settings, GameSettingKey.ArticleWagonOverride).Get<List<ArticleWagonPair>>([]);
        return
        [
            .. reward.Where(static item => item.Id == ItemCategory.Article).Reverse()
                .SelectMany(item => Enumerable.Repeat(WagonOf(item.Value), each)),
        ];

        string WagonOf(int article) =>
            context.Definitions.Find<WagonDefinition>(overrides.FindLast(pair => pair.ArticleId == article)?.WagonId ?? 0)?.AssetName
            ?? TrainWagonSelector.SelectWagonAsset(article, context);
    }

    protected override bool IsSuitable(SpecialOfferData offer) => IsSuitable(offer, Context);

    protected override IReadOnlyList<string> SelectWagons(TrainDefinition definition, SpecialOfferData offer) =>
        SelectWagons(definition, offer.Packs[0].Definition.Reward, Context);

    /// <summary>Decides which wagon stands for an article. Articles without such a pair get any wagon that can carry them.</summary>
    public sealed record ArticleWagonPair(int ArticleId, int WagonId);
}

/// <summary>Brings the engine that the pass of an event contains.</summary>
public sealed class PassOfferTrainSpawner : OfferTrainSpawner
{
    protected override string EnabledKey => GameSettingKey.SpawnPassTrain;
    protected override (string Key, TimeSpan Default) Cooldown => (GameSettingKey.PassTrainSpawnCooldown, TimeSpan.FromDays(1));
    protected override string StorageKey => StorageKeys.PassPromoSpawnTimes;
    protected override ConvoyInteraction Interaction => ConvoyInteraction.PassOfferPromo;

    /// <summary>Whether the pass's train may come.</summary>
    public static bool IsSuitable(SpecialOfferData offer, PresentationContext context) =>
        offer.IsSuitablePassPromoOffer(context.GameModel) && context.Shop.GetShownPacks(offer).Any();

    /// <summary>Returns the engine's own wagons; if it has none, those that the settings list.</summary>
    public static IReadOnlyList<string> SelectWagons(TrainDefinition definition, PresentationContext context)
    {
        var own = TrainWagonSelector.SelectSetWagonAssets(new TrainData(-1, definition), context);
        string listed = context.Definitions.GetSetting(Settings, GameSettingKey.PassTrainWagons).Get("");
        return own.Count > 0 ? own
            : [.. DefinitionUtils.ParseInts(listed, ';').Select(id => context.Definitions.Find<WagonDefinition>(id)?.AssetName).OfType<string>()];
    }

    protected override bool IsSuitable(SpecialOfferData offer) => IsSuitable(offer, Context);

    protected override IReadOnlyList<string> SelectWagons(TrainDefinition definition, SpecialOfferData offer) =>
        SelectWagons(definition, Context);
}
