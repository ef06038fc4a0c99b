namespace Hollowmere.Models.Trains;

[Table("era")]
public sealed class EraDefinition : DefinitionBase, ISingleKeyDefinition
{
    GenericAudioClip? _trainRideSound;
    GenericAudioClip? _trainHornSound;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("name_loca_key")] public string NameLocaKey { get; init; } = "";
    [Column("sprite_id")] public string SpriteId { get; init; } = "";
    [Column("train_ride_sound")] public string TrainRideSoundRaw { get; init; } = "";
    [Column("train_horn_sound")] public string TrainHornSoundRaw { get; init; } = "";

    public int Key => Id;
    public GenericAudioClip TrainRideSound => _trainRideSound ??= Parse(TrainRideSoundRaw, GenericAudioClip.train_steam);
    public GenericAudioClip TrainHornSound => _trainHornSound ??= Parse(TrainHornSoundRaw, GenericAudioClip.horn_steam);

    static GenericAudioClip Parse(string name, GenericAudioClip fallback) =>
        Enum.TryParse(name, ignoreCase: true, out GenericAudioClip clip) ? clip : fallback;
}
