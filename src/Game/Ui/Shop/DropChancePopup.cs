using Hollowmere.Models;

namespace Hollowmere.Ui;

[PopupData(PopupIds.DropChance)]
public readonly record struct DropChanceParameters(WeightedReward WeightedReward);
