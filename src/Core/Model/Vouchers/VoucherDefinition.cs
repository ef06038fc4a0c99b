namespace Hollowmere.Models.Voucher;

/// <summary>A closed box that is bought for an article and opens a market.</summary>
[Table("voucher")]
public sealed class VoucherDefinition : DefinitionBase, ISingleKeyDefinition
{
    Article? _price;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("presentation_data_id")] public int PresentationDataId { get; init; }
    [Column("box_body_sprite_id")] public string? BoxBodySpriteId { get; init; }
    [Column("box_top_sprite_id")] public string? BoxTopSpriteId { get; init; }
    [Column("market_definition_id")] public int MarketDefinitionId { get; init; }
    [Column("price")] public string? PriceRaw { get; init; }

    public int Key => Id;
    public Article Price => _price ??= string.IsNullOrEmpty(PriceRaw) ? Article.Empty : Parser.DeserializeObject<Article>(PriceRaw);
}
