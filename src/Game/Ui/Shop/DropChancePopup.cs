namespace Hollowmere.Ui;

[PopupData(PopupIds.DropChance)]
public readonly record struct DropChanceParameters(WeightedReward WeightedReward);

/// <summary>What a container may hold, the likeliest first.</summary>
public sealed class DropChancePopup : MerrowPopup<DropChanceParameters>
{
    [Wire] WeightedRewardChancesPanel _chancesPanel = null!;

    protected override void Init()
    {
        Parameters.WeightedReward.Sort();
        _chancesPanel.Init(Parameters.WeightedReward, decimalPlaces: 0);
    }
}
