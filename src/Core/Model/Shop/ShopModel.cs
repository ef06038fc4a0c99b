using Definitions;
using Hollowmere.Backend;

namespace Hollowmere.Models.Shop;

public interface IShopModel : IReadOnlyModel
{
    int Version { get; }

    /// <summary>The market of the daily offers; null when there is none.</summary>
    string? Daily { get; }

    MarketReferences Gold { get; }

    bool IsOfferContainerAvailable(int definitionId, DateTime serverTime, bool includeOnCooldown);

    /// <summary>Zero when the player need not wait.</summary>
    TimeSpan GetContainerCooldown(OfferContainerDefinition? containerDefinition, DateTime serverTime);

    /// <summary>The smallest date for an offer without cooldown or one that was never bought.</summary>
    DateTime GetOfferContainerAvailableFrom(OfferContainerDefinition? definition);

    /// <summary>Null when there is none.</summary>
    OfferWallData? GetNextUnclaimedOfferWall();
}

/// <summary>What the player has bought in the shop. When it may be bought again follows from the time of the last purchase.</summary>
[Model("shop")]
public sealed class ShopModel : ModelBase<ShopSessionData>, IShopModel
{
    const int Unlimited = -1;

    readonly Dictionary<int, ContainerOfferSessionData> _containerOffers = [];
    readonly List<OfferWallData> _offerWall = [];

    public int Version { get; private set; }
    public string? Daily { get; private set; }
    public MarketReferences Gold { get; private set; }

    protected override void Init(ShopSessionData? initialData)
    {
        Version = Context.Definitions.GetSetting("shop", GameSettingKey.Version);
        foreach (var offer in initialData?.OfferContainers ?? []) _containerOffers[offer.DefinitionId] = offer.Clone();
        _offerWall.AddRange(initialData?.OfferWall?.Unclaimed ?? []);
        (Daily, Gold) = (initialData?.DailyOffer?.MarketId, initialData?.GoldShop ?? default);
    }

    public override ShopSessionData Export() => new()
    {
        OfferContainers = [.. _containerOffers.Values.OrderBy(offer => offer.DefinitionId).Select(offer => offer.Clone())],
        DailyOffer = new() { MarketId = Daily },
        OfferWall = new() { Unclaimed = [.. _offerWall] },
        GoldShop = Gold,
    };

    public bool IsOfferContainerAvailable(int definitionId, DateTime serverTime, bool includeOnCooldown) =>
        IsOfferContainerAvailable(Context.Definitions.Get<OfferContainerDefinition>(definitionId), serverTime, includeOnCooldown);

    public bool IsOfferContainerAvailable(OfferContainerDefinition offerDefinition, DateTime serverTime, bool includeOnCooldown)
    {
        bool isLimited = offerDefinition.AvailabilityCount != Unlimited;
        if (isLimited && GetOfferContainerDataById(offerDefinition.Id)?.Count >= offerDefinition.AvailabilityCount) return false;
        return includeOnCooldown || GetContainerCooldown(offerDefinition, serverTime) == TimeSpan.Zero;
    }

    public TimeSpan GetContainerCooldown(OfferContainerDefinition? containerDefinition, DateTime serverTime) =>
        GetOfferContainerAvailableFrom(containerDefinition) is var end && end > serverTime ? end - serverTime : TimeSpan.Zero;

    public DateTime GetOfferContainerAvailableFrom(OfferContainerDefinition? definition) =>
        definition is { CooldownDuration: not 0 } && GetOfferContainerDataById(definition.Id) is { } bought
            ? bought.LastBoughtAt.AddSeconds(definition.CooldownDuration)
            : DateTime.MinValue;

    public ContainerOfferSessionData? GetOfferContainerDataById(int definitionId) => _containerOffers.GetValueOrDefault(definitionId);

    public void OfferContainerBought(int definitionId, DateTime serverTime)
    {
        if (GetOfferContainerDataById(definitionId) is not { } offer)
            _containerOffers[definitionId] = offer = new() { DefinitionId = definitionId };
        offer.LastBoughtAt = serverTime;
        offer.Count++;
    }

    public void UpdateDailyMarket(string? dailyMarketId) => Daily = dailyMarketId;

    public OfferWallData? GetNextUnclaimedOfferWall() => _offerWall.FirstOrDefault();

    /// <summary>What is known already is not counted twice.</summary>
    public void UpdateOfferWall(OfferWallData earned)
    {
        if (!_offerWall.Contains(earned)) _offerWall.Add(earned);
    }

    /// <summary>Null when nothing waits under that id.</summary>
    public OfferWallData? ClaimOfferWall(string id)
    {
        var earned = _offerWall.Find(data => data.Id == id);
        if (earned is not null) _offerWall.Remove(earned);
        return earned;
    }
}

public static class ShopEvents
{
    public readonly record struct OnOfferContainerBought(int OfferId) : IEvent;
}

public sealed class DailyMarketUpdatedData : ICommandData
{
    public string? MarketId { get; set; }
}

[BackendCommand("Shop:DailyOffer:UpdateMarket")]
public sealed class DailyMarketUpdated : BackendCommandBase<GameModelContext, DailyMarketUpdatedData>
{
    protected override void Execute(DailyMarketUpdatedData data) => Context.Get<ShopModel>().UpdateDailyMarket(data.MarketId);
}
