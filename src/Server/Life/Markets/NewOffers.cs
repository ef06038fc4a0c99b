namespace Hollowmere.Server;

/// <summary>
/// Renews the offers of the markets, at the same hours for everybody. A market stays as it is until the game asks for the next offers, so
/// that it does not change while the player looks at it.
/// </summary>
sealed class NewOffers : Life
{
    const string GoldWorth = "gold_worth";

    readonly IReadOnlyList<MarketRow> _markets;
    readonly HashSet<int> _ofEvents;
    readonly ILookup<string, MarketOfferRow> _offers;

    public NewOffers(GameServer server)
    {
        _markets = server.Content.Get<MarketRow>();
        _ofEvents = [.. server.Definitions.Get<EventDefinition>()!.Select(timed => timed.MarketId)];
        _offers = server.Content.Get<MarketOfferRow>().ToLookup(row => row.Market);
        After<RefreshMarketData>((player, command) => Renew(player, command.MarketId));
        After<LuckyWheelRefreshData>((player, command) =>
            Renew(player, player.Model.Get<LuckyWheelModel>().Get(command.LuckyWheelDefinitionId)?.MarketId));
    }

    public override void Replenish(Player player)
    {
        var markets = player.Model.Get<MarketModel>();
        foreach (var market in _markets.Where(market => IsOpen(player, market)))
            if (markets.GetById(market.Id) is not { } known || IsOutgrown(player, market))
                player.Send(New(player, market));
            else if (market.Refresh == 0 && known.Offers.Count < Fitting(player, market).DistinctBy(row => row.Slot).Count())
                player.Send(Extended(player, market, known));
    }

    /// <summary>Returns the market with additional offers. The old ones keep what was bought of them.</summary>
    MarketChangedData Extended(Player player, MarketRow market, MarketData known)
    {
        var extended = New(player, market);
        foreach (var offer in extended.Market!.Offers)
            if (known.GetOffer(offer.Slot) is { } before)
                (offer.LastPurchasedAt, offer.PurchasedCount) = (before.LastPurchasedAt, before.PurchasedCount);
        return extended;
    }

    /// <summary>Creates a market that only exists on demand.</summary>
    public MarketChangedData New(Player player, string id) => New(player, _markets.Single(row => row.Id == id));

    bool IsOpen(Player player, MarketRow market) => !market.IsOnDemand
        && (!_ofEvents.Contains(market.DefinitionId) || player.OpenEvents().Exists(timed => timed.MarketId == market.Id));

    /// <summary>Whether gold is worth less in the player's new region, so that the market that sells it must be renewed.</summary>
    static bool IsOutgrown(Player player, MarketRow market)
    {
        if (market.Id != player.Model.Get<ShopModel>().Gold.MarketId) return false;
        int worth = player.Model.Get<PlayerModel>().Region?.GoldCoefficient ?? 1;
        if (player.Notes[GoldWorth] == worth) return false;
        player.Notes[GoldWorth] = worth;
        return true;
    }

    /// <summary>Adjusts the gold and the parts in the prices and rewards of the shop's own markets to the player's region.</summary>
    static MarketOfferSessionData Scale(Player player, MarketRow market, MarketOfferSessionData offer)
    {
        var shop = player.Model.Get<ShopModel>();
        if (market.Id != shop.Gold.MarketId && market.Id != shop.Daily) return offer;
        offer.Reward = shop.ScaleRewardByPlayerRegion(offer.Reward);
        offer.Prices = [.. shop.ScaleRewardByPlayerRegion(new Reward(offer.Prices!)).Select(price => (Article)price)];
        return offer;
    }

    void Renew(Player player, string? id)
    {
        if (_markets.FirstOrDefault(row => row.Id == id) is { } market
            && player.Model.Get<MarketModel>().GetById(id)?.HasExpired(player.Time + Player.Blur) == true)
            player.Send(New(player, market));
    }

    MarketChangedData New(Player player, MarketRow market) => new()
    {
        Market = new()
        {
            Id = market.Id,
            DefinitionId = market.DefinitionId,
            ExpiresAt = market.Refresh == 0 ? default
                : (player.Time.ToUnix() / market.Refresh * market.Refresh + market.Refresh).FromUnix(),
            Offers = Offers(player, market),
        },
    };

    IEnumerable<MarketOfferRow> Fitting(Player player, MarketRow market)
    {
        int level = player.Model.Get<PlayerModel>().Level;
        return _offers[market.Id].Where(row => row.LevelFrom <= level && level <= row.LevelTo && !player.Model.OwnsPermanently(row.Sold));
    }

    List<MarketOfferSessionData> Offers(Player player, MarketRow market)
    {
        var left = Fitting(player, market).ToList();
        var offers = new List<MarketOfferSessionData>();
        for (int slot = 1; left.Count > 0 && (market.Slots == 0 || slot <= market.Slots); slot++)
        {
            var fitting = left.FindAll(row => row.Slot == slot);
            if (fitting.Count == 0) fitting = left.FindAll(row => row.Slot == 0);
            if (Draw.One(player.Chance["markets"], fitting, row => row.Weight) is not { } offer)
            {
                if (left.TrueForAll(row => row.Slot < slot)) break;
                continue;
            }
            left.Remove(offer);
            offers.Add(Scale(player, market, offer.Make(slot)));
        }
        return offers;
    }
}
