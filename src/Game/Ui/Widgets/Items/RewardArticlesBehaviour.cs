namespace Hollowmere.Ui;

/// <summary>A reward with the amounts that the player will really get. If the reward is doubled, the amounts count up.</summary>
public sealed class RewardArticlesBehaviour : RewardView
{
    /// <summary>How long doubled amounts count up, in seconds.</summary>
    public const float DoublingTime = 0.8f;

    public void Init(Reward reward, RewardOptions options)
    {
        bool isDouble = options.HasFlag(RewardOptions.DoubleReward);
        Init(isDouble ? reward.Multiply(2) : reward);
        if (options.HasFlag(RewardOptions.ApplyBoosts)) Boostify();
        if (!isDouble) return;
        foreach (var element in Elements.OfType<RewardArticleElementBehaviour>()) element.CountDoubled(DoublingTime);
    }
}
