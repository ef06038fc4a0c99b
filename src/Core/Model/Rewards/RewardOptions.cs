namespace Hollowmere.Models;

/// <summary>What happens to the articles of a reward when it is applied; boosts come first.</summary>
[Flags]
public enum RewardOptions
{
    None = 0,
    DoubleReward = 1,
    ApplyBoosts = 2,
    DoubledAndBoosted = DoubleReward | ApplyBoosts,
    All = DoubledAndBoosted,
}
