namespace Hollowmere.Models;

/// <summary>Examines the contents of rewards.</summary>
public static class RewardUtils
{
    public static RewardContent GetContent(Reward reward)
    {
        var content = RewardContent.None;
        foreach (var item in reward) content |= FlagOf(item.Id);
        return content;
    }

    public static RewardContent FlagOf(ItemCategory category) =>
        category is >= ItemCategory.Container and <= ItemCategory.EndlessBoost
            ? (RewardContent)(1 << ((int)category - 1))
            : RewardContent.None;

    public static bool IsFirstItemOfType(Reward reward, ItemCategory category) => !reward.IsEmpty() && reward[0].Id == category;

    public static void Get(Reward reward, ItemCategory category, ICollection<int> values)
    {
        foreach (var item in reward)
            if (item.Id == category) values.Add(item.Value);
    }

    /// <summary>Returns the distinct containers of a reward; null if it has none.</summary>
    public static List<ContainerDefinition>? GetUniqueContainers(Reward reward, IDefinitions definitions) =>
        reward.HasItems(ItemCategory.Container)
            ? [.. reward.Where(item => item.Id == ItemCategory.Container).Distinct()
                .Select(item => definitions.Get<ContainerDefinition>(item.Value))]
            : null;

    public static void Get(Reward reward, ItemCategory category, ICollection<Item> items)
    {
        foreach (var item in reward)
            if (item.Id == category) items.Add(item);
    }
}
