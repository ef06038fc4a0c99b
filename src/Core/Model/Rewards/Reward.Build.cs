namespace Hollowmere.Models;

/// <summary>Creates new rewards from existing ones. The metadata is not copied.</summary>
public partial struct Reward
{
    public readonly Reward Multiply(int value) => Convert(this, item => item * value);

    /// <summary>Other items than articles stay as they are.</summary>
    public readonly Reward MultiplyArticles(decimal multiplier) => Convert(this, item => item.Id == ItemCategory.Article
        ? item.WithAmount((int)MathF.Floor((float)(item.Amount * multiplier)))
        : item);

    public readonly Reward Merge(Reward otherReward) =>
        IsEmpty() && otherReward.IsEmpty() ? Empty : new Reward([this, otherReward]);

    /// <summary>
    /// Combines equal containers, reward pools, buildings, multipliers and articles into one item each. They come after the items that are
    /// never combined.
    /// </summary>
    public readonly Reward Normalize()
    {
        if (IsEmpty()) return Empty;

        var items = new List<Item>(Count);
        var combined = new Dictionary<(ItemCategory, int), int>();
        foreach (var item in List)
            if (AmountToCombine(item) is { } amount)
                combined[(item.Id, item.Value)] = combined.GetValueOrDefault((item.Id, item.Value)) + amount;
            else
                items.Add(item);

        foreach (var ((category, value), amount) in combined) items.Add(new Item(category, value, amount, 0));
        return new Reward(items);
    }

    /// <summary>Replaces every item.</summary>
    internal static Reward Convert(Reward reward, Func<Item, Item> conversion)
    {
        if (reward.IsEmpty()) return Empty;

        var items = new List<Item>(reward.Count);
        foreach (var item in reward) items.Add(conversion(item));
        return new Reward(items);
    }

    static int? AmountToCombine(Item item) => item.Id switch
    {
        ItemCategory.Container or ItemCategory.RewardPool => item.Amount == 0 ? 1 : item.Amount,
        ItemCategory.CityBuilding or ItemCategory.DestinationMultiplier or ItemCategory.Article => item.Amount,
        _ => null,
    };
}
