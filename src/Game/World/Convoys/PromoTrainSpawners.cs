using Definitions;
using Hollowmere.Models.Events;
using Hollowmere.Models.Shop;
using Hollowmere.Models.Trains;
using Hollowmere.Presentation;
using Hollowmere.Ui;

namespace Hollowmere.World;

/// <summary>The engine of a special offer, with wagons that hint at what else is in it.</summary>
public sealed class SpecialOfferTrainSpawner : PromoTrainSpawner
{
    protected override bool IsEnabled => Context.Definitions.GetSetting(Settings, GameSettingKey.SpawnTrain) == 1;
    protected override TimeSpan Cooldown => Context.Definitions.GetSetting(Settings, GameSettingKey.TrainSpawnCooldown).Get(TimeSpan.FromHours(4));
    protected override string StorageKey => StorageKeys.SpecialOfferPromoSpawnTimes;
    protected override ConvoyInteraction Interaction => ConvoyInteraction.SpecialOfferPromo;

    /// <summary>Until its train is bought: the player who has that is not shown it again.</summary>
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

/// <summary>The engine that the pass of an event gives.</summary>
public sealed class PassOfferTrainSpawner : PromoTrainSpawner
{
    protected override bool IsEnabled => Context.Definitions.GetSetting(Settings, GameSettingKey.SpawnPassTrain) == 1;
    protected override TimeSpan Cooldown => Context.Definitions.GetSetting(Settings, GameSettingKey.PassTrainSpawnCooldown).Get(TimeSpan.FromDays(1));
    protected override string StorageKey => StorageKeys.PassPromoSpawnTimes;
    protected override ConvoyInteraction Interaction => ConvoyInteraction.PassOfferPromo;

    protected override bool IsSuitable(SpecialOfferData offer) => offer.IsSuitablePassPromoOffer(Context.GameModel);

    protected override IReadOnlyList<string> SelectWagons(SpecialOfferData offer) =>
    [
        .. DefinitionUtils.ParseInts(Context.Definitions.GetSetting(Settings, GameSettingKey.PassTrainWagons).Get(""), ';')
            .Select(id => Context.Definitions.Find<WagonDefinition>(id)?.AssetName).OfType<string>(),
    ];
}

/// <summary>The train waits until its offer is looked at, bought or over; at most a few minutes, for the platform is the player's.</summary>
abstract class PromoInteractionHandler(string markerSpriteId) : ConvoyInteractionHandler
{
    static readonly TimeSpan LongestStay = TimeSpan.FromMinutes(3);

    DateTime _leavesAt;
    int _purchases;

    protected SpecialOfferData Offer => Convoy.GetData<SpecialOfferData>()!;

    public override void Start()
    {
        (_leavesAt, _purchases) = (Context.ServerTime + LongestStay, Offer.PurchaseCount);
        Convoy.ClickHandler!.SetOnClickOverride(OnTrainClicked);
        Context.Markers.Create<TrainOfferMarker>(Convoy.MarkerParent!)?.Init(markerSpriteId, Offer.ExpiresAt, OnClick);
    }

    public override void Tick()
    {
        if (Context.ServerTime >= _leavesAt || !Offer.IsAvailable(Context.ServerTime) || Offer.PurchaseCount > _purchases) Finish();
    }

    protected abstract void OpenOffer();

    void OnTrainClicked()
    {
        if (Context.Input.IsWorldObjectSelectable()) OnClick();
    }

    void OnClick()
    {
        OpenOffer();
        Finish();
    }
}

sealed class SpecialOfferPromoInteractionHandler() : PromoInteractionHandler("on_sale")
{
    protected override void OpenOffer()
    {
        if (Offer.IsJourney) Context.Popups.Open(new JourneyParameters(Offer.Definition.Id));
        else Context.ScreenNavigator.ToShop(Offer.Definition.Id, null);
    }
}

sealed class PassPromoInteractionHandler() : PromoInteractionHandler("eventpass_ticket")
{
    protected override void OpenOffer()
    {
        if (Context.GetModel<IEventModel>().GetByMilestoneId(Offer.Metadata.UnlockedMilestoneId) is { } timed && timed.Activity.IsValid(Context.ServerTime))
            Context.ScreenNavigator.NavigateToEvent(timed, EventTabs.Rewards);
    }
}
