namespace Hollowmere.Models.Trains;

/// <summary>Calculates a train's power, the price of its next levels and what the player gets for dismantling it.</summary>
public sealed class TrainStatCalculator(IGameModelContext context)
{
    readonly TrainLevelDefinition _firstLevelDef = context.Definitions.Get<TrainLevelDefinition>(1);
    readonly float _dismantleReductionCoefficient =
        context.Definitions.GetSetting("train", GameSettingKey.DismantleReductionCoefficient);
    IBoostModel? _boostModel;

    public void PostInit() => _boostModel = context.GetReadOnly<IBoostModel>();

    public int GetPower(TrainData train) => PowerAt(train, train.Level);
    public int GetBasePower(TrainDefinition trainDefinition) => _firstLevelDef.GetPowerByRarity(trainDefinition.RarityId);

    /// <summary>
    /// Returns the power plus the values of the boosts that apply to the train; 0 if the level has no upgrade definition for the train.
    /// </summary>
    public int GetBoostedPower(TrainData sourceTrain, int? levelOverride = null)
    {
        int level = levelOverride ?? sourceTrain.Level;
        if (sourceTrain.GetValidUpgradeDefinition(context.Definitions, level) is null) return 0;
        int power = PowerAt(sourceTrain, level);
        if (_boostModel is null) return power;
        var definition = sourceTrain.Definition;
        return (power
            + Boost(BoostCategory.TrainPower, definition.RarityId)
            + Boost(BoostCategory.TrainPowerEra, definition.EraId)
            + Boost(BoostCategory.TrainPowerSpecific, sourceTrain.DefinitionId)
            + Boost(BoostCategory.TrainPowerContentCategory, definition.ContentCategoryId)).CeilToInt();
    }

    /// <summary>Calculates the total price of the next levels. Returns false, without a price, if there are not that many.</summary>
    public bool TryGetUpgradePrice(TrainData sourceTrain, List<Article> price, int levelCount)
    {
        price.Clear();
        if (sourceTrain.Definition.MaxLevel < sourceTrain.Level + levelCount) return false;
        var sum = new ArticleGroup();
        for (int i = 1; i <= levelCount; i++)
        {
            if (sourceTrain.GetValidUpgradeDefinition(context.Definitions, sourceTrain.Level + i) is not { } step) return false;
            sum.Add(step.Price);
        }
        price.AddRange(sum);
        return true;
    }

    /// <summary>Returns a share of the parts that the train's levels have cost. The gold is lost.</summary>
    public Article[] GetArticlesFromDismantle(TrainData sourceTrain)
    {
        var articles = new ArticleGroup();
        foreach (var step in context.Definitions.GetUsedTrainUpgrades(sourceTrain)) articles.Add(step.Price);
        articles.RemoveAll(Articles.Gold);
        articles.Multiply(_dismantleReductionCoefficient);
        return articles.ToArray();
    }

    int PowerAt(TrainData train, int level) =>
        context.Definitions.Get<TrainLevelDefinition>(level).GetPowerByRarity(train.Definition.RarityId);

    decimal Boost(string category, int affectedId) => _boostModel!.GetSum(category, affectedId, context.ServerTime);
}
