namespace Hollowmere.Models;

/// <summary>A picture that greets the player between two dates.</summary>
[Table("splashscreen")]
public sealed class SplashscreenDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("sprite_id")] public string? SpriteIdRaw { get; init; }
    [Column("available_from")] public DateTime AvailableFrom { get; init; }
    [Column("available_to")] public DateTime AvailableTo { get; init; }
    [Column("level_from")] public int LevelFrom { get; init; }

    public int Key => Id;
    public string SpriteId => "splashscreens/" + SpriteIdRaw;

    public bool IsAvailable(DateTime serverTime) => AvailableFrom <= serverTime && serverTime < AvailableTo;
}
