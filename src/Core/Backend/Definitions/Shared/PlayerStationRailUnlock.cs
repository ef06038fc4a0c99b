namespace Definitions;

/// <summary>How the player's station grows with the player's level.</summary>
[Table("rails_unlock")]
public sealed class PlayerStationRailUnlock : DefinitionBase
{
    [PrimaryKey, Column("level")] public int Level { get; init; }
    [Column("rails_count")] public int RailsCount { get; init; }
    [Column("visuals")] public int Visuals { get; init; }
}
