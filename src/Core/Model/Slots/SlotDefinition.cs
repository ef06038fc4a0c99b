namespace Hollowmere.Models.Slots;

[Table("slot")]
public sealed class SlotDefinition : DefinitionBase
{
    Article _price;

    /// <summary>The slot's number within its list.</summary>
    [Column("id")] public int Id { get; init; }
    [Column("slot_list_id")] public int SlotListId { get; init; }
    [Column("price")] public string? PriceRaw { get; init; }

    public Article Price
    {
        get
        {
            if (!_price.IsValid() && !string.IsNullOrEmpty(PriceRaw)) _price = Parser.DeserializeObject<Article>(PriceRaw);
            return _price;
        }
    }
}
