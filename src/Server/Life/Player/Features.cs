namespace Hollowmere.Server;

/// <summary>Tells the game which features it has, and from which level on. They are the same for everybody.</summary>
sealed class Features(GameServer server) : Life
{
    readonly IReadOnlyList<FeatureRow> _rows = server.Content.Get<FeatureRow>();

    public override void Begin(Player player, InitialData records) =>
        records["game_features"] = new GameFeaturesSessionData
        {
            Features = [.. _rows.Select(row => new GameFeatureData(row.Name, row.DefinitionId, row.LevelFrom))],
        };

    [Table("server_feature")]
    public sealed class FeatureRow
    {
        [Column("name")] public string Name { get; set; } = "";
        [Column("definition_id")] public int DefinitionId { get; set; }
        [Column("level_from")] public int LevelFrom { get; set; }
    }
}
