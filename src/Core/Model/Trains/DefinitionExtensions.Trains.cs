using Hollowmere.Models.Trains;

namespace Definitions;

/// <summary>The upgrade steps of a train: those of its rarity, region and reference category.</summary>
public static partial class DefinitionExtensions
{
    public static TrainUpgradeDefinition? GetCurrentTrainUpgrade(this GameDefinitions definitions, TrainData train) =>
        definitions.GetTrainUpgrade(train, train.Level);

    public static TrainUpgradeDefinition? GetTrainUpgrade(this GameDefinitions definitions, TrainData train, int level)
    {
        var (rarity, region, category) = UpgradeKeysOf(train);
        return definitions.Find<TrainUpgradeDefinition>(step =>
            step.Level == level && step.Rarity == rarity && step.Region == region && step.ContentCategory == category);
    }

    /// <summary>The steps up to its present level.</summary>
    public static List<TrainUpgradeDefinition>? GetUsedTrainUpgrades(this GameDefinitions definitions, TrainData train)
    {
        var (rarity, region, category) = UpgradeKeysOf(train);
        int level = train.Level;
        return definitions.Get<TrainUpgradeDefinition>(step =>
            step.Level <= level && step.Rarity == rarity && step.Region == region && step.ContentCategory == category);
    }

    static (int Rarity, int Region, int Category) UpgradeKeysOf(TrainData train) =>
        (train.Definition.RarityId, train.Region, train.Definition.ContentCategory.ReferenceCategoryId);
}
