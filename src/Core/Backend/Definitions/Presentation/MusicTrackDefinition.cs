namespace Definitions.Game;

[Table("music_track")]
public sealed class MusicTrackDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("clips")] public string? ClipsRaw { get; init; }
    [Column("include_in_shuffle")] public bool IncludeInShuffle { get; init; }

    public int Key => Id;
    public IReadOnlyList<string> Clips => field ??= DefinitionUtils.ParseStrings(ClipsRaw, ';');
}
