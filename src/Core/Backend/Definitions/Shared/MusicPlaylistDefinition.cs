namespace Definitions;

[Table("music_playlist")]
public sealed class MusicPlaylistDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("order_id")] public int Id { get; init; }
    [Column("track_name")] public string? TrackName { get; init; }
    [Column("sound_list")] public string? SoundListRaw { get; init; }

    public int Key => Id;
    public IReadOnlyList<string> SoundList => field ??= DefinitionUtils.ParseStrings(SoundListRaw, ';');
}
