namespace Definitions;

/// <summary>A set of item categories: category n has bit n − 1.</summary>
[Flags]
public enum RewardContent
{
    None = 0,
    Container = 1 << 0,
    CityBuilding = 1 << 1,
    TemporaryDispatcher = 1 << 2,
    Train = 1 << 3,
    DestinationMultiplier = 1 << 4,
    UnlockedContent = 1 << 5,
    EventDispatcher = 1 << 6,
    Article = 1 << 7,
    GenerateJob = 1 << 8,
    FulfillMilestone = 1 << 9,
    Commodity = 1 << 10,
    Boost = 1 << 11,
    RewardPool = 1 << 12,
    GuildReward = 1 << 13,
    EventBoost = 1 << 14,
    Consumable = 1 << 15,
    EndlessDispatcher = 1 << 16,
    EndlessBoost = 1 << 17,
    All = (1 << 18) - 1,
}

public static class ItemUtils
{
    public static bool Contains(RewardContent content, ItemCategory category)
    {
        if (content is RewardContent.None or RewardContent.All) return content is RewardContent.All;
        return category is >= ItemCategory.Container and <= ItemCategory.EndlessBoost && ((int)content & (1 << ((int)category - 1))) != 0;
    }
}
