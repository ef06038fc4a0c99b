namespace Definitions;

/// <summary>The upgrade steps of a train: those of its rarity, region and reference category.</summary>
public static partial class DefinitionExtensions
{
    public static TrainUpgradeDefinition? GetCurrentTrainUpgrade(this GameDefinitions definitions, TrainData train) =>
        definitions.GetTrainUpgrade(train, train.Level);

    public static TrainUpgradeDefinition? GetTrainUpgrade(this GameDefinitions definitions, TrainData train, int level) =>
        definitions.UpgradesOf(train).FirstOrDefault(step => step.Level == level);

    /// <summary>Returns the upgrades up to the train's current level.</summary>
    public static List<TrainUpgradeDefinition> GetUsedTrainUpgrades(this GameDefinitions definitions, TrainData train) =>
        [.. definitions.UpgradesOf(train).Where(step => step.Level <= train.Level)];

    static IEnumerable<TrainUpgradeDefinition> UpgradesOf(this GameDefinitions definitions, TrainData train) =>
        definitions.FindTrainUpgrades(train.Definition.RarityId, train.Region, train.Definition.ContentCategory.ReferenceCategoryId);
}
