namespace Hollowmere.Server;

/// <summary>Sends the quest map of each region that is open to the player.</summary>
sealed class QuestMaps(GameServer server) : Life
{
    readonly List<RegionDefinition> _regions = server.Definitions.Get<RegionDefinition>()!.FindAll(region => region.HasMap);
    readonly ILookup<string, SpotRow> _spots = server.Content.Get<SpotRow>().ToLookup(row => row.MapId);

    public override void Replenish(Player player)
    {
        int level = player.Model.Get<PlayerModel>().Level;
        foreach (var region in _regions)
            if (region.LevelFrom <= level && _spots.Contains(region.MapId) && player.Model.Get<MapModel>().Get(region.MapId) is null)
                player.Send(new MapChangedData
                {
                    Map = new() { Id = region.MapId, Spots = [.. _spots[region.MapId].Select(spot => spot.Make())] },
                });
    }

    [Table("server_map_spot")]
    internal sealed class SpotRow : DefinitionBase
    {
        [Column("map_id")] public string MapId { get; set; } = "";
        [Column("spot_id")] public int SpotId { get; set; }
        [Column("x")] public int X { get; set; }
        [Column("y")] public int Y { get; set; }
        [Column("connections")] public string Connections { get; set; } = "";
        [Column("quests")] public string Quests { get; set; } = "";
        [Column("reward")] public string Reward { get; set; } = "";

        public Reward Pays => Parser.DeserializeObject<Reward>(Reward);

        public SpotSessionData Make() => new()
        {
            SpotId = SpotId,
            Position = new(X, Y),
            Connections = [.. DefinitionUtils.ParseInts(Connections, ';')],
            Content = new SpotContentEnvelope<QuestSpotContent>
            {
                Category = SpotCategory.Quest,
                Data = new()
                {
                    JobLocationIds = [.. DefinitionUtils.ParseInts(Quests, ';')],
                    Reward = Pays,
                },
            },
        };
    }
}
