namespace Hollowmere.Server;

/// <summary>A special offer that comes with a level, or every so many days. The offers of events and seasons are not among these.</summary>
[Table("server_offer")]
sealed class OfferRow
{
    [Column("offer_special_id")] public int OfferId { get; set; }
    [Column("level_from")] public int LevelFrom { get; set; }
    [Column("level_to")] public int LevelTo { get; set; }
    [Column("hours")] public int Hours { get; set; }

    /// <summary>0 for an offer that comes once.</summary>
    [Column("every_days")] public int EveryDays { get; set; }

    [Column("day")] public int Day { get; set; }

    /// <summary>For an offer that welcomes the player back: after how many days of absence. 0 for all others.</summary>
    [Column("away_days")] public int AwayDays { get; set; }

    /// <summary>Returns the end of the round that has begun last. It may be over.</summary>
    public DateTime EndOfRound(DateTime time)
    {
        int daysSince = ((time - DateTime.UnixEpoch).Days - Day) % EveryDays;
        return time.Date.AddDays(-daysSince).AddHours(Hours);
    }
}

sealed class SpecialOffers : Life
{
    const string LastDay = "offer.last_day", DaysAway = "offer.days_away", LongestPause = "offer.longest_pause";

    readonly GameServer _server;
    readonly IReadOnlyList<OfferRow> _offers;

    public SpecialOffers(GameServer server)
    {
        (_server, _offers) = (server, server.Content.Get<OfferRow>());
        After<GameWakeUpInputData>(static (player, _) => EndPause(player));
    }

    /// <summary>
    /// Creates an offer with all its packs, from now until its end. It replaces an earlier round of the same offer. Trains of a lucky box
    /// that the player already has count as bought.
    /// </summary>
    public static SpecialOfferReceivedData Make(Player player, int offerId, DateTime end) => new()
    {
        SpecialOffer = new()
        {
            DefinitionId = offerId,
            AvailableFrom = player.Time - 2 * Player.Blur,              // in the past, since the game's clock may be behind
            ExpiresAt = end,
            SpecialOfferPacks =
            [
                .. player.Server.Definitions.Get<OfferSpecialDefinition>(offerId).OfferSpecialPackIds
                    .Select(pack => new SpecialOfferPackSessionData(pack, Boxes.Fill(player, pack))),
            ],
        },
    };

    public override void Begin(Player player, InitialData records)
    {
        var ended = records.Of<ShopSessionData>()?.SpecialOffers?.FindAll(offer => offer.ExpiresAt <= player.Time) ?? [];
        foreach (var offer in ended) KeepPrizes(player, records, offer);
        records.Of<ShopSessionData>()?.SpecialOffers?.RemoveAll(ended.Contains);
        if (!player.IsAway) EndPause(player);
    }

    public override void Replenish(Player player)
    {
        int level = player.Model.Get<PlayerModel>().Level;
        foreach (var row in _offers.Where(row => row.LevelFrom <= level && level <= row.LevelTo))
        {
            var end = row.EveryDays == 0 ? player.Time.AddHours(row.Hours) : row.EndOfRound(player.Time);
            var offer = _server.Definitions.Get<OfferSpecialDefinition>(row.OfferId);
            if (!IsDue(player, row, end) || IsUnpaid(player, row.OfferId) || !player.Model.IsUseful(offer) || IsOverpriced(player, offer))
                continue;
            player.Notes.Postpone(SentUntil(row), end);
            player.Send(Make(player, row.OfferId, HasLaterPacks(row) ? player.Time.AddHours(row.Hours) : end));
        }
        RefillBoxes(player);
        if (player.Notes[DaysAway] != 0) player.Notes[DaysAway] = 0;
        if (!player.IsAway) NoteDay(player);
    }

    static void EndPause(Player player)
    {
        NoteDay(player);
        player.Notes[DaysAway] = Math.Max(player.Notes[DaysAway], player.Notes[LongestPause]);
        player.Notes[LongestPause] = 0;
    }

    /// <summary>Sends offers again whose lucky box holds a train that the player has won elsewhere: it sells only what they lack.</summary>
    static void RefillBoxes(Player player)
    {
        var offers = new List<SpecialOfferData>();
        player.Model.Get<ShopModel>().GetSpecialOffers(offers, offer =>
            offer.IsAvailable(player.Time) && offer.Packs.Any(pack => pack.IsAvailable && Boxes.HoldsOwned(player, pack.DefinitionId)));
        foreach (var offer in offers)
        {
            var refilled = Make(player, offer.Definition.Id, offer.ExpiresAt);
            refilled.SpecialOffer.Presented = offer.Presented;
            player.Send(refilled);
        }
    }

    void KeepPrizes(Player player, InitialData records, SpecialOfferSessionData offer)
    {
        var region = _server.Definitions.RegionAt(records.Of<PlayerSessionData>()?.PlayerLevel ?? 1);
        UnclaimedRewards.Keep(
            player, records, region.Scale(PrizesOf(offer)), new LeftoverGiftMetadata { SpecialOfferId = offer.DefinitionId });
    }

    /// <summary>
    /// Whether the player still has prizes in the last round of this offer. If the machine slept until the next round began, the game still
    /// has the last round; the prizes are paid when the game next starts.
    /// </summary>
    bool IsUnpaid(Player player, int offer) =>
        player.Model.Get<ShopModel>().Export().SpecialOffers?.Find(held => held.DefinitionId == offer) is { } last
            && !PrizesOf(last).IsEmpty();

    /// <summary>Returns the rewards of free packs that the player has not taken, but has earned by buying the packs before them.</summary>
    Reward PrizesOf(SpecialOfferSessionData offer)
    {
        bool IsBought(int id) => offer.SpecialOfferPacks.Exists(pack => pack.DefinitionId == id && pack.PurchaseCount > 0);

        var packs = offer.SpecialOfferPacks.Select(pack => _server.Definitions.Find<OfferSpecialPackDefinition>(pack.DefinitionId))
            .OfType<OfferSpecialPackDefinition>().ToList();
        var paid = packs.FindAll(pack => IsBought(pack.Id) && (pack.InAppPurchaseId != 0 || pack.Price.IsArticle()));
        var prizes = packs.FindAll(pack => pack.InAppPurchaseId == 0 && pack.Price.IsFree() && !IsBought(pack.Id)
            && paid.Exists(before => before.Id == pack.RequiredPackId));
        return new([.. prizes.Select(static pack => pack.Reward)]);
    }

    /// <summary>Whether the offer brings a dispatcher for good who costs more than the next regular one.</summary>
    bool IsOverpriced(Player player, OfferSpecialDefinition offer) =>
        _server.Definitions.Get<OfferSpecialPackDefinition>(offer.OfferSpecialPackIds[0]) is var pack
        && pack.Reward.First(ItemCategory.EndlessDispatcher) != null
        && player.Model.Get<DispatcherModel>().IsCheaperForGood(ContentCategory.Regular, pack.Price);

    /// <summary>Whether some packs come later. The offer's time then begins when the player gets it, not with the round.</summary>
    bool HasLaterPacks(OfferRow row) => _server.Definitions.Get<OfferSpecialDefinition>(row.OfferId).OfferSpecialPackIds
        .Select(_server.Definitions.Get<OfferSpecialPackDefinition>)
        .Any(static pack => pack.FilterType == OfferSpecialPackDefinition.OpportunityFilter.Type || pack.DelayBeforePurchase > 0);

    /// <summary>
    /// Notes that the player is here today, and how long they were away. A game that wakes up may send something before it restarts, so the
    /// absence is kept for that start.
    /// </summary>
    static void NoteDay(Player player)
    {
        long last = player.Notes[LastDay], today = Today(player);
        if (last == today) return;
        if (last != 0) player.Notes[LongestPause] = Math.Max(player.Notes[LongestPause], today - last);
        player.Notes[LastDay] = today;
    }

    static bool IsDue(Player player, OfferRow row, DateTime end) => row switch
    {
        { AwayDays: > 0 } => player.Notes[DaysAway] >= row.AwayDays,
        { EveryDays: > 0 } => end > player.Time && player.Notes[SentUntil(row)] < end.ToUnix(),
        _ => player.Notes[SentUntil(row)] == 0,
    };

    static string SentUntil(OfferRow row) => $"offer.{row.OfferId}";
    static int Today(Player player) => (player.Time - DateTime.UnixEpoch).Days;
}
