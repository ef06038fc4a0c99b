namespace Hollowmere.Models;

/// <summary>How the articles of a reward change when it is granted. Boosts are applied before doubling.</summary>
[Flags]
public enum RewardOptions
{
    None = 0,
    DoubleReward = 1,
    ApplyBoosts = 2,
    DoubledAndBoosted = DoubleReward | ApplyBoosts,
    All = DoubledAndBoosted,
}
