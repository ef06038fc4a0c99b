namespace Hollowmere.Models;

/// <summary>One thing that a reward grants. What <see cref="Value"/> identifies depends on the category.</summary>
[MappedData]
public readonly record struct Item(ItemCategory Id, int Value, int Amount, int Weight)
{
    public static readonly Item Empty;

    public Item(Item item, int amount, int weight) : this(item.Id, item.Value, amount, weight) { }

    public Item WithAmount(int amount) => new(Id, Value, amount, 0);
    public bool IsValid() => Id != ItemCategory.None && Value > 0;

    public override string ToString() => $"{Amount}x {Id}/{Value}";

    /// <summary>Ignores the weight, which says how often an item is drawn, not what it is.</summary>
    public bool Equals(Item other) => Id == other.Id && Value == other.Value && Amount == other.Amount;
    public override int GetHashCode() => unchecked(((((int)Id * 397) ^ Value) * 397) ^ Amount);

    public static implicit operator Item(Article article) => new(ItemCategory.Article, article.Id, article.Amount, 0);

    public static implicit operator Article(Item item) =>
        item.Id == ItemCategory.Article ? new Article(item.Value, item.Amount) : Article.Empty;

    public static Item operator +(Item a, Item b) => a.Id == b.Id && a.Value == b.Value
        ? a.WithAmount(a.Amount + b.Amount)
        : throw new InvalidOperationException("You can't add ItemVO with different ItemType or Value");

    public static Item operator *(Item item, int multiplier) => item.WithAmount(item.Amount * multiplier);
}
