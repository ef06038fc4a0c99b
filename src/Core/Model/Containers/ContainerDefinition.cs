namespace Hollowmere.Models.Containers;

/// <summary>A container, with its possible contents and its look.</summary>
[Table("container")]
public sealed partial class ContainerDefinition : DefinitionBase, ISingleKeyDefinition
{
    int[]? _trainRarityChance;
    int[]? _trainPartRarityChance;
    int[]? _trainPartRarityAmount;
    int[]? _trainRegions;
    int[]? _trainEras;
    int[]? _specificTrains;
    ContainerTypeDefinition? _containerType;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("type")] public int ContainerTypeId { get; init; }

    /// <summary>The power shown for its trains; 0 when it follows from their rarity.</summary>
    [Column("power")] public int Power { get; init; }

    [Column("train_rarity_chance")] public string? TrainRarityChanceRaw { get; init; }
    [Column("train_part_rarity_chance")] public string? TrainPartRarityChanceRaw { get; init; }
    [Column("train_part_rarity_amount")] public string? TrainPartRarityAmountRaw { get; init; }

    /// <summary>0 when it gives no train parts.</summary>
    [Column("train_part_rarity_max_sum_amount")] public int TrainPartMaxSumAmount { get; init; }

    [Column("train_id")] public int TrainId { get; init; }
    [Column("train_region")] public string? TrainRegionsRaw { get; init; }
    [Column("train_era")] public string? TrainErasRaw { get; init; }
    [Column("train_specific")] public string? SpecificTrainsRaw { get; init; }

    public int Key => Id;

    // In percent, by rarity.
    public IReadOnlyList<int> TrainRarityChance => _trainRarityChance ??= Parse(TrainRarityChanceRaw);
    public IReadOnlyList<int> TrainPartRarityChance => _trainPartRarityChance ??= Parse(TrainPartRarityChanceRaw);
    public IReadOnlyList<int> TrainPartRarityAmount => _trainPartRarityAmount ??= Parse(TrainPartRarityAmountRaw);

    // Where its trains come from.
    public IReadOnlyList<int> TrainRegions => _trainRegions ??= Parse(TrainRegionsRaw);
    public IReadOnlyList<int> TrainEras => _trainEras ??= Parse(TrainErasRaw);
    public IReadOnlyList<int> SpecificTrains => _specificTrains ??= Parse(SpecificTrainsRaw);

    public ContainerTypeDefinition ContainerType => _containerType ??= Definitions.Get<ContainerTypeDefinition>(ContainerTypeId);

    public bool HasAnyTrainParts => TrainPartMaxSumAmount != 0;
    public bool HasSpecificTrains => SpecificTrains.Count > 0;
    public bool HasEraTrains => TrainEras.Count > 0;
    public bool HasRegionTrains => TrainRegions.Count > 0;
    public bool HasUniqueTrain => SpecificTrains.Count == 1;
    public bool IsTrainOnlyContainer => TrainPartRarityChance.All(chance => chance == 0);

    public bool IsTrainPartsOnlyContainer =>
        TrainRarityChance.All(chance => chance == 0) && !HasSpecificTrains && !HasEraTrains && !HasRegionTrains;

    static int[] Parse(string? list) => DefinitionUtils.ParseInts(list, ';');
}
