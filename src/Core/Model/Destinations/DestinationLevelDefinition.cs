namespace Hollowmere.Models.Destinations;

/// <summary>A destination at one level. The price and the player level are required to reach it.</summary>
[Table("destination_level")]
public sealed class DestinationLevelDefinition : DefinitionBase, IPreviewSpriteDefinition
{
    [Column("destination_id")] public int Id { get; init; }
    [Column("level")] public int Level { get; init; }
    [Column("travel_duration")] public int TravelDuration { get; init; }
    [Column("multiplier")] public int Multiplier { get; init; }

    /// <summary>How long the limit for trains counts before it is refreshed, in seconds.</summary>
    [Column("refresh_time")] public int RefreshTime { get; init; }

    [Column("sprite_id")] public string SpriteId { get; init; } = "";
    [Column("level_from")] public int LevelFrom { get; init; }
    [Column("price")] public string PriceRaw { get; init; } = "";

    /// <summary>Null for a level that is not sold.</summary>
    public IReadOnlyList<Article>? Price =>
        field ??= PriceRaw.Length == 0 ? null : Parser.DeserializeObject<List<Article>>(PriceRaw);

    public DestinationLevelDefinition? Next => field ??= FindNext();
    public string PreviewSpriteId => "destination/" + SpriteId;

    DestinationLevelDefinition? FindNext()
    {
        int id = Id, level = Level + 1;
        return Definitions.Find<DestinationLevelDefinition>(row => row.Id == id && row.Level == level);
    }
}
