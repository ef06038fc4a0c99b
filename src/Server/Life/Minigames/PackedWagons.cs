/*
 * Runs one wagon packing game per event that names one. Replenish opens a missing game, and for a
 * known one gives the boxes that its cargo progress has earned. Crates come instead from the two
 * hooks set in the constructor, after a wagon's result. Both ways end in Give, which draws the
 * contents by weight and sends them as a gift. The note under LastBox remembers between calls how
 * far boxes were given.
 */
namespace Hollowmere.Server;

/// <summary>Opens wagon packing for its event, and fills the crates and boxes that the player wins there.</summary>
sealed class PackedWagons : Life
{
    /// <summary>Stands for a box of helpers, in place of a crate's id.</summary>
    const int Box = 0;

    /// <summary>
    /// Keyed by the tier's id for crates and by Box for boxes. A key without rows yields an empty
    /// sequence, not an exception.
    /// </summary>
    readonly ILookup<int, ContentRow> _contents;

    public PackedWagons(GameServer server)
    {
        _contents = server.Content.Get<ContentRow>().ToLookup(row => row.WagonRewardId);
        After<NextWagonTrainTrisData>(GiveCrates);
        After<FinishTrainTrisData>(GiveCrates);
    }

    /// <summary>Returns what is in the crates that the player has not opened.</summary>
    public override IEnumerable<Item> RemoveEvent(Player player, InitialData records, EventDefinition gone)
    {
        var games = records.Of<TrainTrisesSessionData>()?.Traintrises;
        // A missing record gives null, which also fails the test for more than 0, so nothing is
        // touched unless a game was really removed.
        if (gone.TrainTrisId == 0 || games?.RemoveAll(data => data.DefinitionId == gone.TrainTrisId) is not > 0) return [];
        // Without this, a later game with the same id would count its boxes from the old progress.
        player.Notes[LastBox(gone.TrainTrisId)] = 0;
        var gifts = records.Of<GiftsSessionData>()?.Gifts ?? [];
        var closed = gifts.FindAll(gift =>
            gift is { Type: GiftCategory.TrainTrisWagon or GiftCategory.TrainTrisProgress, ClaimedAt: null });
        gifts.RemoveAll(closed.Contains);
        return closed.SelectMany(gift => gift.Reward);
    }

    public override void Replenish(Player player)
    {
        foreach (int id in player.Events().Select(data => data.Definition.TrainTrisId).Where(id => id != 0))
        {
            if (player.Model.Get<TrainTrisModel>().Get(id) is { } data) GiveBoxes(player, data);
            else Open(player, player.Model.Definitions.Get<TrainTrisDefinition>(id));
        }
    }

    static string LastBox(int id) => $"cargo of the last box of {id}";

    static void Open(Player player, TrainTrisDefinition game)
    {
        player.GiveFirstTickets(game.Price);
        player.Send(new NewTrainTrisReceivedData { TraintrisData = new() { DefinitionId = game.Id } });
    }

    void GiveCrates(Player player, TrainTrisWagonResult wagon)
    {
        var data = player.Model.Get<TrainTrisModel>().Get(wagon.DefinitionId)!;
        // One score can reach several tiers, and each gives its own crate.
        foreach (var tier in data.Definition.Reached(wagon.Score))
        {
            var about =
                new TrainTrisGiftMetadata { Stage = data.Progress, Progress = tier.ScoreFrom, TraintrisWagonRewardDefinition = tier.Id };
            Give(player, GiftCategory.TrainTrisWagon, tier.Id,
                new GiftMetadataEnvelope<TrainTrisGiftMetadata> { Category = about.Category, Data = about });
        }
    }

    void GiveBoxes(Player player, TrainTrisData data)
    {
        // Catches up on several boxes at once: if NextBoxAt answers 10, 20 and then 30, a progress
        // of 25 gives two boxes and leaves the note at 20.
        while (data.Definition.NextBoxAt((int)player.Notes[LastBox(data.Id)]) is { } next && next <= data.CargoProgress)
        {
            // Must move on before the next round, or the loop would find the same box again.
            player.Notes[LastBox(data.Id)] = next;
            Give(player, GiftCategory.TrainTrisProgress, Box, about: null);
        }
    }

    void Give(Player player, int type, int contents, GiftMetadataEnvelope? about)
    {
        // When nothing can be drawn, no gift is sent, but a box still counts as given.
        if (Draw.One(player.Chance["wagon packing"], [.. _contents[contents]], row => row.Weight) is not { } drawn) return;
        var added = Grants.Wrap(player, drawn.Reward);
        (added.Gift.Type, added.Gift.Metadata) = (type, about);
        player.Send(added);
    }

    [Table("server_traintris_content")]
    sealed class ContentRow : DefinitionBase
    {
        [Column("wagon_reward_id")] public int WagonRewardId { get; set; }
        [Column("weight")] public int Weight { get; set; }
        [Column("reward")] public string RewardRaw { get; set; } = "";

        public Reward Reward => Parser.DeserializeObject<Reward>(RewardRaw);
    }
}
