/*
 * Keeps the player's shop state: container purchases, offer wall rewards, market ids, and the
 * payments and special offers handled in the other parts of the class. Init fills it from the
 * session data and the definition tables, and Export turns it back into session data. Limits and
 * cooldowns are not stored but worked out on request from the purchase count, the last purchase
 * time and the server time that the caller passes in.
 */
namespace Hollowmere.Models.Shop;

/// <summary>What the player has bought in the shop. When it may be bought again follows from the time of the last purchase.</summary>
[Model("shop")]
public sealed partial class ShopModel : ModelBase<ShopSessionData>, IShopModel
{
    /// <summary>Stands for no limit where a number of purchases is expected.</summary>
    public const int Unlimited = -1;

    readonly Dictionary<int, ContainerOfferSessionData> _containerOffers = [];
    readonly List<OfferWallData> _offerWall = [];

    public int Version { get; private set; }
    public int DailyOfferMinLevel { get; private set; }
    public string? Daily { get; private set; }
    public MarketReferences Gold { get; private set; }

    protected override void Init(ShopSessionData? initialData)
    {
        Version = Context.Definitions.GetSetting("shop", GameSettingKey.Version);
        // Cloned because OfferContainerBought changes these entries in place, which would
        // otherwise alter the loaded data too.
        foreach (var offer in initialData?.OfferContainers ?? []) _containerOffers[offer.DefinitionId] = offer.Clone();
        _offerWall.AddRange(initialData?.OfferWall?.Unclaimed ?? []);
        (Daily, Gold) = (initialData?.DailyOffer?.MarketId, initialData?.GoldShop ?? default);
        // The cast to a nullable int makes Min return null for an empty table instead of throwing,
        // so the level falls back to 0.
        DailyOfferMinLevel = Context.Definitions.Get<OfferDailySlots>()?.Min(row => (int?)row.Level) ?? 0;
        // Session data holds no rewards for payments, so each one is looked up again in the
        // tables. A payment whose pack is not found there is left out.
        ProcessTransactions(initialData?.PaymentData?.Verified ?? []);
        // WrapSpecialOffer returns null for an offer without a definition, and OfType drops those
        // nulls.
        _specialOffers.AddRange((initialData?.SpecialOffers ?? []).Select(WrapSpecialOffer).OfType<SpecialOfferData>());
    }

    /// <summary>
    /// Containers are sorted by id, so the output doesn't depend on the order of the dictionary,
    /// and cloned, so later purchases don't change an export already made.
    /// </summary>
    public override ShopSessionData Export() => new()
    {
        OfferContainers = [.. _containerOffers.Values.OrderBy(offer => offer.DefinitionId).Select(offer => offer.Clone())],
        SpecialOffers = _specialOffers.ConvertAll(offer => offer.Export()),
        PaymentData = new() { Verified = [.. _verifiedPayments.Values.Select(payment => payment.Export())] },
        DailyOffer = new() { MarketId = Daily },
        OfferWall = new() { Unclaimed = [.. _offerWall] },
        GoldShop = Gold,
    };

    public bool IsOfferContainerAvailable(int definitionId, DateTime serverTime, bool includeOnCooldown) =>
        IsOfferContainerAvailable(Context.Definitions.Get<OfferContainerDefinition>(definitionId), serverTime, includeOnCooldown);

    public bool IsOfferContainerAvailable(OfferContainerDefinition offerDefinition, DateTime serverTime, bool includeOnCooldown)
    {
        // Without this check, Unlimited (-1) would count as reached after the first purchase,
        // since 1 >= -1.
        bool isLimited = offerDefinition.AvailabilityCount != Unlimited;
        // A reached limit is final, even when includeOnCooldown is set. With a limit of 3, the
        // third purchase makes the offer unavailable.
        if (isLimited && GetOfferContainerDataById(offerDefinition.Id)?.Count >= offerDefinition.AvailabilityCount) return false;
        return includeOnCooldown || GetContainerCooldown(offerDefinition, serverTime) == TimeSpan.Zero;
    }

    public TimeSpan GetContainerCooldown(OfferContainerDefinition? containerDefinition, DateTime serverTime) =>
        GetOfferContainerAvailableFrom(containerDefinition) is var end && end > serverTime ? end - serverTime : TimeSpan.Zero;

    /// <summary>
    /// The cooldown is in seconds: bought at 10:00 with 3600, the offer is available from 11:00,
    /// and at 10:45 GetContainerCooldown gives 15 minutes. Without a definition, a cooldown or a
    /// purchase, the result is DateTime.MinValue, which leaves no time to wait.
    /// </summary>
    public DateTime GetOfferContainerAvailableFrom(OfferContainerDefinition? definition) =>
        definition is { CooldownDuration: not 0 } && GetOfferContainerDataById(definition.Id) is { } bought
            ? bought.LastBoughtAt.AddSeconds(definition.CooldownDuration)
            : DateTime.MinValue;

    public ContainerOfferSessionData? GetOfferContainerDataById(int definitionId) => _containerOffers.GetValueOrDefault(definitionId);

    /// <summary>
    /// Only records the purchase. It checks neither limit nor cooldown, and takes no price.
    /// </summary>
    public void OfferContainerBought(int definitionId, DateTime serverTime)
    {
        if (GetOfferContainerDataById(definitionId) is not { } offer)
            _containerOffers[definitionId] = offer = new() { DefinitionId = definitionId };
        offer.LastBoughtAt = serverTime;
        offer.Count++;
    }

    public Reward ScaleRewardByPlayerRegion(Reward reward) => Context.ScaleRewardByPlayerRegion(reward);

    public void UpdateDailyMarket(string? dailyMarketId) => Daily = dailyMarketId;

    /// <summary>
    /// Leaves the reward in the list; ClaimOfferWall removes it.
    /// </summary>
    public OfferWallData? GetNextUnclaimedOfferWall() => _offerWall.FirstOrDefault();

    /// <summary>Adds a reward of the offer wall, unless it is known already.</summary>
    public void UpdateOfferWall(OfferWallData earned)
    {
        if (!_offerWall.Contains(earned)) _offerWall.Add(earned);
    }

    /// <summary>Removes and returns the unclaimed reward with this id; null if there is none.</summary>
    public OfferWallData? ClaimOfferWall(string id)
    {
        var earned = _offerWall.Find(data => data.Id == id);
        if (earned is not null) _offerWall.Remove(earned);
        return earned;
    }
}

public sealed class DailyMarketUpdatedData : ICommandData
{
    public string? MarketId { get; set; }
}

[BackendCommand("Shop:DailyOffer:UpdateMarket")]
public sealed class DailyMarketUpdated : BackendCommandBase<GameModelContext, DailyMarketUpdatedData>
{
    /// <summary>
    /// A null market id clears the daily market.
    /// </summary>
    protected override void Execute(DailyMarketUpdatedData data) => Context.Get<ShopModel>().UpdateDailyMarket(data.MarketId);
}
