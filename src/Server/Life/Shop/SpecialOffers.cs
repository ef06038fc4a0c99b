using Hollowmere.Backend;
using Hollowmere.Models.Player;
using Hollowmere.Models.Shop;
using SQLite;

namespace Hollowmere.Server;

/// <summary>A special offer that comes with a level. Those of events and seasons are sent by them.</summary>
[Table("server_offer")]
sealed class OfferRow
{
    [Column("offer_special_id")] public int OfferId { get; set; }
    [Column("level_from")] public int LevelFrom { get; set; }
    [Column("hours")] public int Hours { get; set; }
}

sealed class SpecialOffers(GameServer server) : Life
{
    readonly IReadOnlyList<OfferRow> _offers = server.Content.Get<OfferRow>();

    /// <summary>All packs of an offer, from now until its end. It takes the place of an earlier round of the same offer.</summary>
    public static SpecialOfferReceivedData Make(Player player, int offerId, DateTime end) => new()
    {
        SpecialOffer = new()
        {
            DefinitionId = offerId,
            AvailableFrom = player.Time - 2 * Player.Blur,              // the game's clock may be behind
            ExpiresAt = end,
            SpecialOfferPacks =
            [
                .. player.Server.Definitions.Get<OfferSpecialDefinition>(offerId).OfferSpecialPackIds
                    .Select(pack => new SpecialOfferPackSessionData(pack, 0)),
            ],
        },
    };

    public override void Begin(Player player, InitialData records) =>
        (records.GetValueOrDefault("shop") as ShopSessionData)?.SpecialOffers?.RemoveAll(offer => offer.ExpiresAt <= player.Time);

    public override void Tend(Player player)
    {
        int level = player.Model.Get<PlayerModel>().Level;
        foreach (var row in _offers)
        {
            string note = $"offer.{row.OfferId}";
            if (level < row.LevelFrom || player.Notes[note] != 0) continue;
            player.Notes.PutOff(note, player.Time.AddHours(row.Hours));
            player.Send(Make(player, row.OfferId, player.Time.AddHours(row.Hours)));
        }
    }
}
