/*
 * Holds the content's rows for simulated guilds and their descriptions. Company matches members
 * and descriptions to a guild by its number when it is constructed; until then both are empty and
 * DescriptionIn throws.
 */
namespace Hollowmere.Server;

[Table("server_guild")]
sealed class SimulatedGuild
{
    [Column("id")] public int Number { get; set; }
    [Column("name")] public string Name { get; set; } = "";
    [Column("type")] public int Type { get; set; }
    [Column("language")] public int Language { get; set; }
    [Column("level_from")] public int LevelFrom { get; set; }
    [Column("image_sprite_id")] public string ImageSpriteId { get; set; } = "";
    [Column("style_sprite_id")] public string StyleSpriteId { get; set; } = "";
    [Column("base_color")] public int BaseColorId { get; set; }
    [Column("style_color")] public int StyleColorId { get; set; }

    /// <summary>The id on the wire.</summary>
    public string Id => IdOf(Number);

    /// <summary>The guild's description by language.</summary>
    [Ignore] public IReadOnlyDictionary<string, string> Descriptions { get; set; } = new Dictionary<string, string>();

    /// <summary>The members, the leader first.</summary>
    [Ignore] public IReadOnlyList<SimulatedPlayer> Members { get; set; } = [];

    /// <summary>
    /// A guild that lacks the requested language needs a text in the default one, or the lookup
    /// throws.
    /// </summary>
    public string DescriptionIn(string language) => Descriptions.GetValueOrDefault(language) ?? Descriptions[Companions.DefaultLanguage];

    /// <summary>
    /// SimulatedPlayer builds its guild id here too, so the two match: number 7 gives "guild-7".
    /// </summary>
    public static string IdOf(int number) => $"guild-{number}";
}

/// <summary>
/// Allows one row per guild and language, since Company makes a dictionary of them and a duplicate
/// throws.
/// </summary>
[Table("server_guild_description")]
sealed class GuildDescription
{
    [Column("guild_id")] public int Guild { get; set; }
    [Column("language")] public string Language { get; set; } = "";
    [Column("text")] public string Text { get; set; } = "";
}
