namespace Definitions.Game;

/// <summary>What one character says, and on which side of the screen.</summary>
[Table("dialogue_step")]
public sealed class DialogueStepDefinition : DefinitionBase
{
    Color? _nameplateColor;

    [Column("dialogue_id")] public int DialogueId { get; init; }
    [Column("step")] public int Step { get; init; }
    [Column("position")] public int Position { get; init; }
    [Column("contractor_id")] public int ContractorId { get; init; }
    [Column("nameplate_color")] public string? NameplateColorRaw { get; init; }
    [Column("text_loca_key")] public string? TextLocaKey { get; init; }

    /// <summary>A picture of what the character speaks about.</summary>
    [Column("sprite_id")] public string? SpriteId { get; init; }

    public Color NameplateColor => _nameplateColor ??= ColorUtils.FromHexStringOrWhite(NameplateColorRaw);
}
