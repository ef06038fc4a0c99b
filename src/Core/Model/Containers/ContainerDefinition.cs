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

    /// <summary>The power that is shown for the container's trains; 0 if it follows from their rarity.</summary>
    [Column("power")] public int Power { get; init; }

    [Column("train_rarity_chance")] public string? TrainRarityChanceRaw { get; init; }
    [Column("train_part_rarity_chance")] public string? TrainPartRarityChanceRaw { get; init; }
    [Column("train_part_rarity_amount")] public string? TrainPartRarityAmountRaw { get; init; }

    /// <summary>
    /// The total worth of the train parts, before it is scaled by the player's region; 0 if the container gives no parts.
    /// </summary>
    [Column("train_part_rarity_max_sum_amount")] public int TrainPartMaxSumAmount { get; init; }

    /// <summary>The train that is shown instead of the container; 0 if its contents are a surprise.</summary>
    [Column("train_id")] public int TrainId { get; init; }

    [Column("train_region")] public string? TrainRegionsRaw { get; init; }
    [Column("train_era")] public string? TrainErasRaw { get; init; }
    [Column("train_specific")] public string? SpecificTrainsRaw { get; init; }

    public int Key => Id;

    // By rarity: the chances of a train and of parts, in percent, and what one part is worth.
    public IReadOnlyList<int> TrainRarityChance => _trainRarityChance ??= Parse(TrainRarityChanceRaw);
    public IReadOnlyList<int> TrainPartRarityChance => _trainPartRarityChance ??= Parse(TrainPartRarityChanceRaw);
    public IReadOnlyList<int> TrainPartRarityAmount => _trainPartRarityAmount ??= Parse(TrainPartRarityAmountRaw);

    // These lists restrict which trains the container can give.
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
