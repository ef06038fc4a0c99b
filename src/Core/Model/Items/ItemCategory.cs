/*
 * Tells how an Item's Value is to be read: None makes the item invalid, and only Article items
 * convert to a non-empty Article.
 */
namespace Definitions;

/// <summary>What a reward can hold.</summary>
public enum ItemCategory
{
    None = 0,
    Container = 1,
    CityBuilding = 2,
    TemporaryDispatcher = 3,
    Train = 4,
    DestinationMultiplier = 5,
    UnlockedContent = 6,
    EventDispatcher = 7,
    Article = 8,
    GenerateJob = 9,
    FulfillMilestone = 10,
    Commodity = 11,
    Boost = 12,
    RewardPool = 13,
    GuildReward = 14,
    EventBoost = 15,
    Consumable = 16,
    EndlessDispatcher = 17,
    EndlessBoost = 18,
}
