using static Hollowmere.Models.Shop.OfferSpecialPackDefinition;

namespace Hollowmere.Models.Shop;

/// <summary>A special offer that was made to the player. It stays until the game ends, even if it has expired or is sold out.</summary>
public sealed class SpecialOfferData
{
    readonly List<SpecialOfferPack> _packs;

    public SpecialOfferData(SpecialOfferSessionData data, IDefinitions definitions, string platform)
    {
        Definition = definitions.Get<OfferSpecialDefinition>(data.DefinitionId);
        (Presented, AvailableFrom, ExpiresAt, LastPurchasedAt) = (data.Presented, data.AvailableFrom, data.ExpiresAt, data.LastPurchasedAt);
        _packs =
        [
            .. from id in Definition.OfferSpecialPackIds
               from pack in data.SpecialOfferPacks
               where pack.DefinitionId == id
               let definition = definitions.Get<OfferSpecialPackDefinition>(id)
               where definition.FilterType != PlatformFilter.Type
                   || definition.GetFilterValue<PlatformFilter>()?.IsAvailable(platform) == true
               select new SpecialOfferPack(Definition.Id, definition) { PurchaseCount = pack.PurchaseCount },
        ];
        PurchaseCount = _packs.Sum(pack => pack.PurchaseCount);
    }

    public OfferSpecialDefinition Definition { get; }
    public IReadOnlyList<SpecialOfferPack> Packs => _packs;

    /// <summary>Whether the offer was shown to the player.</summary>
    public bool Presented { get; internal set; }

    public DateTime AvailableFrom { get; }
    public DateTime ExpiresAt { get; }

    /// <summary>When any of the packs was last bought.</summary>
    public DateTime LastPurchasedAt { get; private set; }

    public SpecialOfferMetadata Metadata => Definition.Metadata;
    public int PurchaseCount { get; private set; }
    public bool IsJourney => Definition.ShopElement == SpecialOfferShopElement.Journey;

    public bool IsAvailable(DateTime serverTime) => AvailableFrom < serverTime && serverTime < ExpiresAt;
    public bool HasPurchasablePacks() => _packs.Exists(static pack => pack.IsAvailable);
    public bool IsAvailableForPurchase(DateTime serverTime) => IsAvailable(serverTime) && HasPurchasablePacks();

    public SpecialOfferPack? GetPack(int packId) => _packs.Find(pack => pack.DefinitionId == packId);

    /// <summary>Whether the pack that must be bought before this one, if any, was bought.</summary>
    public bool IsUnlocked(SpecialOfferPack pack) =>
        pack.Definition.RequiredPackId == 0 || GetPack(pack.Definition.RequiredPackId)?.PurchaseCount > 0;

    /// <summary>Returns when the pack's delay after the last purchase in the offer ends.</summary>
    public DateTime GetPurchasableAt(SpecialOfferPack pack) => LastPurchasedAt.AddSeconds(pack.Definition.DelayBeforePurchase);

    /// <summary>
    /// Whether the offer ends before the pack's delay, and those of the packs that have to be bought before it, can be over: it can't be
    /// bought any more.
    /// </summary>
    public bool IsMissed(SpecialOfferPack pack, DateTime time) => GetEarliestPurchase(pack, time) >= ExpiresAt;

    public override string ToString() => $"SO group id={Definition.Id} pack_count={_packs.Count} expire_at={ExpiresAt}";

    DateTime GetEarliestPurchase(SpecialOfferPack pack, DateTime time)
    {
        if (IsUnlocked(pack) || GetPack(pack.Definition.RequiredPackId) is not { } before) return GetPurchasableAt(pack);
        var first = GetEarliestPurchase(before, time);
        return (first > time ? first : time).AddSeconds(pack.Definition.DelayBeforePurchase);
    }

    internal void Purchase(int packId, DateTime time)
    {
        LastPurchasedAt = time;
        foreach (var pack in _packs.Where(pack => pack.DefinitionId == packId)) pack.PurchaseCount++;
        PurchaseCount = _packs.Sum(pack => pack.PurchaseCount);
    }

    internal SpecialOfferSessionData Export() => new()
    {
        DefinitionId = Definition.Id,
        AvailableFrom = AvailableFrom,
        ExpiresAt = ExpiresAt,
        LastPurchasedAt = LastPurchasedAt,
        Presented = Presented,
        SpecialOfferPacks = [.. _packs.Select(pack => new SpecialOfferPackSessionData(pack.DefinitionId, pack.PurchaseCount)).Distinct()],
    };
}

public sealed class SpecialOfferPack(int offerId, OfferSpecialPackDefinition definition)
{
    public OfferSpecialPackDefinition Definition { get; } = definition;
    public int PurchaseCount { get; internal set; }
    public ReferenceId ReferenceId { get; } = new(ShopReferenceIdTableName, offerId, definition.Id, definition.InAppPurchaseId);

    public int DefinitionId => Definition.Id;
    public Price Price => IsInApp ? new(ReferenceId) : new(Definition.Price);
    public bool IsInApp => Definition.InAppPurchaseId != 0;

    /// <summary>Whether the pack is not sold out.</summary>
    public bool IsAvailable => Definition.IsAvailable(PurchaseCount);
}
