namespace Definitions.Game;

/// <summary>A page of help, linked to its neighbours.</summary>
[Table("info")]
public sealed class InfoDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("header_loca_key")] public string? HeaderLocaKey { get; init; }
    [Column("body_loca_keys")] public string? BodyLocaKeysRaw { get; init; }
    [Column("body_sprite_ids")] public string? BodySpritesRaw { get; init; }
    [Column("badge_sprite_ids")] public string? BadgeSpritesRaw { get; init; }
    [Column("next_id")] public int NextId { get; init; }
    [Column("prev_id")] public int PrevId { get; init; }

    public int Key => Id;
    public IReadOnlyList<string> BodyLocaKeys => field ??= DefinitionUtils.ParseStrings(BodyLocaKeysRaw, ';');
    public IReadOnlyList<string> BodySprites => field ??= DefinitionUtils.ParseStrings(BodySpritesRaw, ';');
    public IReadOnlyList<string> BadgeSprites => field ??= DefinitionUtils.ParseStrings(BadgeSpritesRaw?.ToLowerInvariant(), ';');
    public InfoDefinition? Previous => field ??= Definitions.Find<InfoDefinition>(PrevId);
    public InfoDefinition? Next => field ??= Definitions.Find<InfoDefinition>(NextId);

    public bool IsTextOnly() => string.IsNullOrEmpty(BodySpritesRaw) && string.IsNullOrEmpty(BadgeSpritesRaw);
}
