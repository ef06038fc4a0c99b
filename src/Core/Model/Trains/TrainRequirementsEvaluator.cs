namespace Hollowmere.Models.Trains;

public static class TrainRequirementsEvaluator
{
    /// <summary>
    /// Whether a train meets all requirements. Of several rarities, one is enough. Requirements of an unknown type are ignored.
    /// </summary>
    public static bool IsMatch(IReadOnlyList<JobRequirementData> requirements, TrainData train, bool useBoosts, IGameModelContext context)
    {
        bool asksForRarity = false, hasRarity = false;
        foreach (var requirement in requirements)
        {
            if (requirement.Type == TrainRequirement.Rarity)
            {
                asksForRarity = true;
                hasRarity |= requirement.Value == train.Definition.RarityId;
            }
            else if (!Holds(requirement, train, useBoosts, context)) return false;
        }
        return hasRarity || !asksForRarity;
    }

    static bool Holds(JobRequirementData requirement, TrainData train, bool useBoosts, IGameModelContext context)
    {
        var definition = train.Definition;
        int value = requirement.Value;
        return requirement.Type switch
        {
            TrainRequirement.Region => RegionOf(train) == (value == TrainRequirement.EventRegion ? CurrentRegion(context) : value),
            TrainRequirement.RelativeRegion => RegionOf(train) == Math.Max(CurrentRegion(context) + value, 1),
            TrainRequirement.LastRegions => train.Region >= CurrentRegion(context) - value,
            TrainRequirement.Era => value == definition.EraId,
            TrainRequirement.TrainId => value == definition.Id,
            TrainRequirement.ContentCategory => value == definition.ContentCategoryId,
            TrainRequirement.Event => definition.ContentCategoryId == ContentCategory.Event && value == definition.ContentId,
            TrainRequirement.Power => PowerOf(train, useBoosts, context) >= value,
            _ => true
        };
    }

    static int RegionOf(TrainData train) => train.Region == 0 ? train.Definition.Region : train.Region;
    static int CurrentRegion(IGameModelContext context) => context.GetReadOnly<IPlayerModel>().Region?.Ordering ?? 0;

    static int PowerOf(TrainData train, bool useBoosts, IGameModelContext context)
    {
        var calculator = context.GetReadOnly<ITrainModel>().StatCalculator;
        return useBoosts ? calculator.GetBoostedPower(train) : calculator.GetPower(train);
    }
}
