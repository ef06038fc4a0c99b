/*
 * Sends a whistle to each place in the table that the player's level allows, that is due and that
 * holds none yet. Collecting one notes the place's next due time under the row's Name, where
 * Replenish looks for it.
 */
namespace Hollowmere.Server;

/// <summary>A whistle waits at each of its places. The next one comes some time after the last was collected.</summary>
sealed class NewWhistles : Life
{
    readonly IReadOnlyList<WhistleRow> _rows;

    public NewWhistles(GameServer server)
    {
        _rows = server.Content.Get<WhistleRow>();
        After<CollectWhistleInput>((player, command) =>
        {
            // With an interval of 3600, a whistle collected at 10:00 makes its place due at 11:00.
            // A place without a row gets no due time.
            if (_rows.FirstOrDefault(row => (row.Category, row.Position) == (command.Category, command.Position)) is { } row)
                player.Notes.Postpone(row.Name, player.Time.AddSeconds(row.Interval));
        });
    }

    public override void Replenish(Player player)
    {
        int level = player.Model.Get<PlayerModel>().Level;
        var waiting = new List<WhistleData>();
        player.Model.Get<WhistleModel>().Get(waiting, null);
        foreach (var row in _rows)
        {
            // Sending notes no due time, so only the look at the waiting whistles prevents a
            // second one at the next call.
            if (row.LevelFrom > level || !player.Notes.IsDue(row.Name)
                || waiting.Exists(whistle => whistle.Place == new WhistleId(row.Category, row.Position))) continue;
            player.Send(new WhistleReceivedData { Whistle = row.Make(player.Time) });
        }
    }

    [Table("server_whistle")]
    sealed class WhistleRow : DefinitionBase
    {
        [Column("category")] public int Category { get; set; }
        [Column("position")] public int Position { get; set; }
        [Column("level_from")] public int LevelFrom { get; set; }
        [Column("interval")] public int Interval { get; set; }
        [Column("reward")] public string Reward { get; set; } = "";
        [Column("for_video")] public bool IsForVideo { get; set; }

        /// <summary>
        /// Also the key of the noted due time: in another form, earlier times would not be found.
        /// </summary>
        public string Name => $"whistle {Category} {Position}";

        public WhistleSessionData Make(DateTime time) => new()
        {
            Category = Category,
            Position = Position,
            CollectableFrom = time,
            Reward = Parser.DeserializeObject<Reward>(Reward),
            IsForVideoReward = IsForVideo,
        };
    }
}
