namespace Hollowmere.Models;

/// <summary>The possible outcomes of a draw. An item's chance is its weight out of <see cref="TotalWeight"/>.</summary>
public readonly struct WeightedReward : IReadOnlyList<Item>
{
    readonly Item[]? _items;

    public WeightedReward(Reward reward) : this((IReadOnlyCollection<Item>)reward) { }

    public WeightedReward(IReadOnlyCollection<Item> items)
    {
        _items = [.. items];
        TotalWeight = _items.Sum(item => item.Weight);
    }

    public int TotalWeight { get; }

    public int Count => _items?.Length ?? 0;
    public Item this[int index] => Items[index];

    Item[] Items => _items ?? [];

    /// <summary>The likeliest first.</summary>
    public void Sort() => Array.Sort(Items, static (a, b) => b.Weight.CompareTo(a.Weight));

    public bool IsEmpty() => Count == 0;
    public bool HasItem(ItemCategory category, int value) => Items.Any(item => item.Id == category && item.Value == value);
    public bool HasItems(ItemCategory category) => Items.Any(item => item.Id == category);
    public bool HasItemsExcept(ItemCategory category) => Items.Any(item => item.Id != category);
    public bool HasOnlyItems(ItemCategory category) => _items is not null && !HasItemsExcept(category);

    /// <summary>The first item of the category, or none.</summary>
    public Item? First(ItemCategory category)
    {
        var index = Array.FindIndex(Items, item => item.Id == category);
        return index < 0 ? null : Items[index];
    }

    public IEnumerator<Item> GetEnumerator() => Items.AsEnumerable().GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public static implicit operator WeightedReward(Reward reward) => new(reward);
}
