namespace Hollowmere.Models;

[Table("article")]
public sealed class ArticleDefinition : DefinitionBase, ISingleKeyDefinition, IPreviewSpriteDefinition
{
    FourWayGradientData? _backgroundGradient;
    string? _wagonType;

    [PrimaryKey, Column("id")] public int Id { get; set; }
    [Column("name_loca_key")] public string NameLocaKey { get; set; } = "";

    /// <summary>The name of a single piece, such as "Key"; empty if that is the same.</summary>
    [Column("single_loca_key")] public string SingleLocaKey { get; set; } = "";

    [Column("description_loca_key")] public string DescriptionLocaKey { get; set; } = "";
    [Column("hint_loca_key")] public string HintLocaKey { get; set; } = "";

    /// <summary>The player level that unlocks the article.</summary>
    [Column("level_from")] public int LevelFrom { get; set; }

    /// <summary>One of <see cref="ArticleCategory"/>.</summary>
    [Column("type_id")] public int Category { get; set; }

    [Column("sprite_id")] public string SpriteId { get; set; } = "";
    [Column("wagon_type")] public string WagonTypeRaw { get; set; } = "";

    /// <summary>Gems for one unit; 0 when gems do not buy it.</summary>
    [Column("gem_price")] public decimal GemPrice { get; set; }

    /// <summary>The most gems that a whole required amount costs; below 1 there is no limit.</summary>
    [Column("max_gem_price")] public int MaxGemPrice { get; set; }

    /// <summary>The event to which the article belongs; 0 for all others.</summary>
    [Column("event_id")] public int EventId { get; set; }

    [Column("content_category")] public int ContentCategory { get; set; }
    [Column("background_gradient")] public string BackgroundGradientRaw { get; set; } = "";

    /// <summary>Returns the key of the name beside an amount, as in "1 Key" and "2 Keys".</summary>
    public string GetNameLocaKey(int amount) => amount == 1 && SingleLocaKey != "" ? SingleLocaKey : NameLocaKey;

    public int Key => Id;
    public string PreviewSpriteId => SpriteId;
    public string WagonType => _wagonType ??= WagonTypeRaw.ToLowerInvariant();

    public FourWayGradientData BackgroundGradient => _backgroundGradient ??= BackgroundGradientRaw.Length == 0
        ? FourWayGradientData.Default
        : Parser.DeserializeObject<FourWayGradientData>(BackgroundGradientRaw);
}
