namespace Hollowmere.Server;

[Table("server_guild")]
sealed class SimulatedGuild
{
    [Column("id")] public int Number { get; set; }
    [Column("name")] public string Name { get; set; } = "";
    [Column("description")] public string Description { get; set; } = "";

    [Column("type")] public int Type { get; set; }
    [Column("language")] public int Language { get; set; }
    [Column("level_from")] public int LevelFrom { get; set; }
    [Column("image_sprite_id")] public string ImageSpriteId { get; set; } = "";
    [Column("style_sprite_id")] public string StyleSpriteId { get; set; } = "";
    [Column("base_color")] public int BaseColorId { get; set; }
    [Column("style_color")] public int StyleColorId { get; set; }

    /// <summary>The id on the wire.</summary>
    public string Id => IdOf(Number);

    /// <summary>The first one leads.</summary>
    [Ignore] public IReadOnlyList<SimulatedPlayer> Members { get; set; } = [];

    public static string IdOf(int number) => $"guild-{number}";
}
