namespace Hollowmere.Models.Containers;

/// <summary>What a container's trains have in common.</summary>
public sealed partial class ContainerDefinition
{
    const int Certain = 100;

    bool? _areSameRarity;
    bool? _areSameRegion;

    public bool AreSameRarity => _areSameRarity ??= CheckSameRarity();
    public bool AlwaysHoldsLegend => !HasSpecificTrains && TrainRarityChance is [_, _, _, Certain];
    public bool AreSameRegion => _areSameRegion ??= CheckSameRegion();

    /// <summary>The power to show, and the highest power of the specific train (0 when there is none).</summary>
    public (int Power, int MaxPower) GetPower()
    {
        if (!AreSameRarity) return (Power, 0);

        var firstLevel = Definitions.Get<TrainLevelDefinition>(1);
        if (!HasSpecificTrains)
            return (
                Power != 0 ? Power : firstLevel.GetPowerByRarity(TrainRarityChance.TakeWhile(chance => chance != Certain).Count() + 1), 0);

        var train = Definitions.Get<TrainDefinition>(SpecificTrains[0]);
        return (Power != 0 ? Power : firstLevel.GetPowerByRarity(train.RarityId), train.MaxPower());
    }

    public bool TryGetUniqueTrain(out int trainDefinitionId, out int power)
    {
        (trainDefinitionId, power) = HasUniqueTrain ? (SpecificTrains[0], GetPower().Power) : (0, 0);
        return HasUniqueTrain;
    }

    bool CheckSameRarity() => HasSpecificTrains ? AreSame(train => train.RarityId) : TrainRarityChance.Contains(Certain);

    bool CheckSameRegion()
    {
        if (HasRegionTrains) return TrainRegions.All(region => region == TrainRegions[0]);
        return !HasSpecificTrains || AreSame(train => train.Region);
    }

    bool AreSame(Func<TrainDefinition, int> quality) =>
        SpecificTrains.Select(Definitions.Find<TrainDefinition>).OfType<TrainDefinition>().Select(quality).Distinct().Count() <= 1;
}
