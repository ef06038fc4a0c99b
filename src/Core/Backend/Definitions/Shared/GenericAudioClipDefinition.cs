namespace Definitions;

/// <summary>The clip behind a sound name that the code uses.</summary>
[Table("generic_audio")]
public sealed class GenericAudioClipDefinition : DefinitionBase, IStringKeyDefinition
{
    [PrimaryKey, Column("key")] public string Key { get; init; } = "";
    [Column("audio_clip_id")] public string? FileName { get; init; }
}
