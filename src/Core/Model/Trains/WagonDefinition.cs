namespace Hollowmere.Models.Trains;

[Table("wagon")]
public sealed class WagonDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }

    /// <summary>The type by which the wagons for a cargo are chosen: each article names the type of wagon that carries it.</summary>
    [Column("type")] public string TypeRaw { get; init; } = "";

    [Column("asset_name")] public string AssetNameRaw { get; init; } = "";

    public int Key => Id;
    public string Type => TypeRaw.ToLowerInvariant();
    public string AssetName => AssetNameRaw.ToLowerInvariant();

    public override string ToString() => $"id={Id} type={Type}";
}

/// <summary>The wagons behind an engine that is shown without cargo.</summary>
[Table("train_set")]
public sealed class TrainSetDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("locomotive_id")] public int LocomotiveId { get; init; }
    [Column("wagon_ids")] public string WagonIdsRaw { get; init; } = "";

    public int Key => LocomotiveId;
    public IReadOnlyList<int> WagonIds => field ??= DefinitionUtils.ParseInts(WagonIdsRaw, ';');
}
