namespace Hollowmere.Models.Factories;

[Table("factory")]
public sealed class FactoryDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("name_loca_key")] public string? NameLocaKey { get; init; }

    /// <summary>The player level at which the factory can be acquired.</summary>
    [Column("level_from")] public int LevelFrom { get; init; }

    [Column("starting_slot_count")] public int StartingSlotCount { get; init; }
    [Column("max_slot_count")] public int MaxSlotCount { get; init; }
    [Column("asset_name")] public string? AssetNameRaw { get; init; }
    [Column("type_id")] public int ContentCategory { get; init; }
    [Column("background_color")] public string? BackgroundColorsRaw { get; init; }

    /// <summary>The unlock without which the factory takes no orders; 0 for none.</summary>
    [Column("unlocked_by")] public int UnlockedBy { get; init; }

    [Column("sprite_id")] public string? SpriteIdRaw { get; init; }
    [Column("bottom_background_sprite_id")] public string? BottomBackgroundSpriteIdRaw { get; init; }
    [Column("top_background_sprite_id")] public string? TopBackgroundSpriteIdRaw { get; init; }

    public int Key => Id;
    public string AssetName => "factory/" + AssetNameRaw?.ToLowerInvariant();
    public string SpriteId => SpriteIdRaw?.ToLowerInvariant() ?? "";
    public string BottomBackgroundSpriteId => "factory/" + BottomBackgroundSpriteIdRaw;
    public string TopBackgroundSpriteId => "factory/" + TopBackgroundSpriteIdRaw;

    public IReadOnlyList<Color> BackgroundColors =>
        field ??= Array.ConvertAll(DefinitionUtils.ParseStrings(BackgroundColorsRaw, ';'), ColorUtils.FromHexStringOrWhite);

    /// <summary>The products by their priority, then by the level that unlocks them.</summary>
    public IReadOnlyList<ProductDefinition> Products => field ??=
        [.. ReadProducts().OrderByDescending(product => product.Priority).ThenBy(product => GetUnlockLevel(product.Id))];

    /// <summary>How each product is made, the highest level first.</summary>
    public IReadOnlyDictionary<int, List<ProductLevelDefinition>> ProductLevels => field ??= ReadProductLevels();

    public ProductDefinition? GetProduct(int articleId) => Products.FirstOrDefault(product => product.Id == articleId);

    /// <summary>Returns how the product is made at this player level, or null if it is still locked.</summary>
    public ProductLevelDefinition? GetProductForLevel(int productId, int level) =>
        ProductLevels.GetValueOrDefault(productId)?.Find(row => row.LevelFrom <= level);

    /// <summary>Returns the improvement of a product that comes at exactly this level, or null.</summary>
    public ProductLevelDefinition? GetUpgradedProductAtLevel(int productId, int level) =>
        ProductLevels.GetValueOrDefault(productId)?.SkipLast(1).FirstOrDefault(row => row.LevelFrom == level);

    public int GetUnlockLevel(int productId) =>
        ProductLevels.GetValueOrDefault(productId) is [.., var first] ? first.LevelFrom : int.MaxValue;

    List<ProductDefinition> ReadProducts()
    {
        var id = Id;
        return Definitions.Get<ProductDefinition>(product => product.FactoryId == id) ?? [];
    }

    Dictionary<int, List<ProductLevelDefinition>> ReadProductLevels()
    {
        var rows = (Definitions.Get<ProductLevelDefinition>() ?? []).ToLookup(row => row.ProductId);
        return ReadProducts().ToDictionary(
            product => product.Id, product => rows[product.Id].OrderByDescending(row => row.LevelFrom).ToList());
    }
}
