/*
 * Prepares a treasure hunt when it departs and clears it away with its event. Replenish looks for
 * departed hunts and hands them to SetOut, which sends the map from LayOut, a market, the
 * contracts and at last the hunt itself, now standing on its first spot. LayOut keeps positions
 * and ways but deals the spots anew within each column, and ContentOf gives each spot what it
 * holds. RemoveEvent works on the stored records instead and returns a reward that is still due.
 */
namespace Hollowmere.Server;

/// <summary>Creates the map of each treasure hunt that sets out. The ways never change, but the spots of a column swap places.</summary>
sealed class Hunts(GameServer server) : Life
{
    readonly IReadOnlyList<HuntRow> _hunts = server.Content.Get<HuntRow>();
    readonly ILookup<string, QuestMaps.SpotRow> _spots = server.Content.Get<QuestMaps.SpotRow>().ToLookup(row => row.MapId);
    readonly ContractRows _contracts = new(server);

    public override IEnumerable<Item> RemoveEvent(Player player, InitialData records, EventDefinition gone)
    {
        if (_hunts.FirstOrDefault(row => row.Id == gone.TreasureHuntId) is not { } hunt) return [];
        // Must be read into a list before the map is removed, because the last spot is looked up
        // there.
        List<Item> unopened = [.. Unopened(records, hunt)];
        records.Of<MapsSessionData>()?.Maps?.RemoveAll(map => map.Id == hunt.MapId);
        records.Of<MarketsSessionData>()?.Markets?.RemoveAll(market => market.Id == hunt.Market);
        records.Of<ContractsSessionData>()?.Contracts.RemoveAll(one => one.ContractListId == hunt.ListId);
        return unopened;
    }

    /// <summary>
    /// Returns the reward of the spot that the hunt has reached last, if it is still due: the game can end between the move there and the
    /// reward.
    /// </summary>
    IEnumerable<Item> Unopened(InitialData records, HuntRow row)
    {
        var hunt = records.Of<TreasureHuntsSessionData>()?.TreasureHunts.Find(one => one.DefinitionId == row.Id);
        var spots = records.Of<MapsSessionData>()?.Maps?.Find(map => map.Id == row.MapId)?.Spots;
        // A missing hunt, map or spot ends here as well as a resolved spot, so the hunt is known
        // to exist below.
        if (spots?.Find(spot => spot.SpotId == hunt?.CurrentSpotId) is not { IsResolved: false } last) return [];
        // A reward spot pays its own content. Any other spot pays for the consumed commodities
        // that belong to it; those without a definition are dropped.
        return last.Content?.Content is RewardSpotContent find
            ? find.Reward
            : (hunt!.ConsumedCommodities ?? []).Select(server.Definitions.Find<CommodityDefinition>).OfType<CommodityDefinition>()
                .Where(commodity => commodity.MapSpotId == last.SpotId).SelectMany(commodity => commodity.Reward);
    }

    public override void Replenish(Player player)
    {
        // SetOut replaces the departed state with a real spot, so a hunt gets its map once per
        // departure.
        foreach (var row in _hunts)
            if (player.Model.Get<TreasureHuntModel>().Get(row.Id) is { CurrentSpotId: TreasureHuntData.Departed } hunt)
                SetOut(player, row, hunt.Export());
    }

    void SetOut(Player player, HuntRow row, TreasureHuntSessionData hunt)
    {
        var spots = LayOut(player, row);
        // The leftmost spot, which is the one that LayOut marks as resolved.
        int start = spots.MinBy(spot => spot.Position.X)!.SpotId;
        player.Send(new MapChangedData { Map = new() { Id = row.MapId, Spots = spots } });
        player.Send(server.Life.OfType<NewOffers>().Single().New(player, row.Market));
        // Each contract is sent before the next is drawn, so that Draw can avoid those the list
        // already holds. If none fits, the spot is left without one.
        foreach (var content in spots.Select(spot => spot.Content?.Content).OfType<ContractSpotContent>())
            if (_contracts.Draw(player, content.Id, player.Model.Get<PlayerModel>().Level) is { } contract)
                player.Send(new NewContractReceivedData { Contract = contract.Make(content.Id, player.Time - 2 * Player.Blur) });
        (hunt.MapId, hunt.CurrentSpotId, hunt.VisitedSpots) = (row.MapId, start, [start]);
        // Comes after the map because it refers to the map and its start spot.
        player.Send(new TreasureHuntChangeData { TreasureHunt = hunt });
    }

    List<SpotSessionData> LayOut(Player player, HuntRow hunt)
    {
        var places = _spots[hunt.MapId].OrderBy(place => place.X).ToList();
        // Pairs each place with a spot of the same X, since both sequences are sorted by X and
        // only ties are shuffled. Spots 10, 11, 12 and 13 at X 0, 1, 1 and 2 may swap 11 and 12,
        // but 10 and 13 stay.
        var drawn = places.Zip(places.OrderBy(place => place.X).ThenBy(_ => player.Chance["hunts"].Next()))
            .ToDictionary(pair => pair.First.SpotId, pair => pair.Second);
        // Contract spots take the slots from left to right. The list needs at least as many slots
        // as the map has such spots, or Dequeue throws.
        var slots = new Queue<int>(server.Definitions.Get<ContractListDefinition>(hunt.ListId).Slots.Select(slot => slot.SlotId));
        // Position and ways come from the place, id and content from the spot drawn for it. The
        // ways must be translated too: if 11 and 12 have swapped, a way from 10 to 11 becomes one
        // to 12 and still leads to the same position.
        return places.ConvertAll(place => new SpotSessionData
        {
            SpotId = drawn[place.SpotId].SpotId,
            Position = new(place.X, place.Y),
            Connections = [.. DefinitionUtils.ParseInts(place.Connections, ';').Select(next => drawn[next].SpotId)],
            Content = ContentOf(drawn[place.SpotId], hunt, slots),
            IsResolved = place == places[0],
        });
    }

    /// <summary>
    /// The category belongs to the drawn spot, so content moves along with the id. Categories not
    /// named here have no content.
    /// </summary>
    SpotContentEnvelope? ContentOf(QuestMaps.SpotRow spot, HuntRow hunt, Queue<int> contractSlots)
    {
        string category = server.Definitions.Get<MapSpotDefinition>(spot.SpotId).Category;
        SpotContentEnvelope With<T>(T content) where T : SpotContent => new SpotContentEnvelope<T> { Category = category, Data = content };
        return category switch
        {
            SpotCategory.Reward => With(new RewardSpotContent { Reward = spot.Pays }),
            SpotCategory.Market => With(new MarketSpotContent { MarketId = hunt.Market }),
            SpotCategory.Contract or SpotCategory.HardContract =>
                With(new ContractSpotContent { ContractListId = hunt.ListId, ContractSlot = contractSlots.Dequeue() }),
            _ => null,
        };
    }

    [Table("server_hunt")]
    sealed class HuntRow
    {
        [Column("treasure_hunt_id")] public int Id { get; set; }
        [Column("map_id")] public string MapId { get; set; } = "";
        [Column("contract_list_id")] public int ListId { get; set; }
        [Column("market")] public string Market { get; set; } = "";
    }
}
