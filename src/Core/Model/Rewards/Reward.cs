namespace Hollowmere.Models;

/// <summary>
/// A list of items that are granted together. Copies share the same list, so it must not be changed once the reward is built.
/// </summary>
[JsonConverter(typeof(RewardConverter)), MappedData]
public partial struct Reward : IReadOnlyList<Item>
{
    public static readonly Reward Empty;

    static readonly List<Item> NoItems = [];

    Dictionary<string, string>? _metadata;

    public Reward(IEnumerable<Article> articles) : this(articles.Select(article => (Item)article)) { }

    public Reward(IReadOnlyList<Reward> rewards)
    {
        Items = new List<Item>(rewards.Sum(reward => reward.Count));
        foreach (var reward in rewards) Items.AddRange(reward.List);
    }

    public Reward(IEnumerable<Item> items) => Items = [.. items];

    /// <summary>Creates a reward with one item; an empty one if the item has no category.</summary>
    public Reward(Item item) => Items = item.Id == ItemCategory.None ? null : [item];

    Reward(List<Item>? items) => Items = items;

    public List<Item>? Items { get; set; }

    public readonly int Count => Items?.Count ?? 0;
    public readonly Item this[int index] => List[index];

    readonly List<Item> List => Items ?? NoItems;

    /// <summary>Takes the list as it is, without a copy.</summary>
    public static Reward Of(List<Item> items) => new(items);

    public readonly bool IsEmpty() => Count == 0;

    public readonly bool HasItem(ItemCategory category, int value)
    {
        foreach (var item in List)
            if (item.Id == category && item.Value == value) return true;
        return false;
    }

    public readonly bool HasItems(ItemCategory category)
    {
        foreach (var item in List)
            if (item.Id == category) return true;
        return false;
    }

    public readonly bool HasItemsExcept(ItemCategory category)
    {
        foreach (var item in List)
            if (item.Id != category) return true;
        return false;
    }

    public readonly bool HasOnlyItems(ItemCategory category) => Items is not null && !HasItemsExcept(category);

    /// <summary>The first item of the category, or none.</summary>
    public readonly Item? First(ItemCategory category)
    {
        foreach (var item in List)
            if (item.Id == category) return item;
        return null;
    }

    public readonly List<Item>.Enumerator GetEnumerator() => List.GetEnumerator();
    readonly IEnumerator<Item> IEnumerable<Item>.GetEnumerator() => List.GetEnumerator();
    readonly IEnumerator IEnumerable.GetEnumerator() => List.GetEnumerator();
}
