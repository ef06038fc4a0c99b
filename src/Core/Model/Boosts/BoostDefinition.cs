namespace Hollowmere.Models.Boosts;

public enum Operation
{
    Multiplication = 0,
    Addition = 1,
}

[Table("boost")]
public sealed class BoostDefinition : DefinitionBase, ISingleKeyDefinition
{
    HashSet<int>? _affectedIds;
    BoostPresentationDefinition? _presentation;

    [PrimaryKey, Column("id")] public int Id { get; init; }

    /// <summary>One of <see cref="BoostCategory"/>.</summary>
    [Column("category")] public string Category { get; init; } = "";

    /// <summary>The factor of a multiplication, the amount of an addition.</summary>
    [Column("value")] public decimal Value { get; init; }

    [Column("operation")] public Operation Operation { get; init; }
    [Column("presentation_data_id")] public int PresentationDataId { get; init; }
    [Column("affected_ids")] public string? AffectedIdsRaw { get; init; }

    public int Key => Id;
    public IReadOnlySet<int> AffectedIds => _affectedIds ??= [.. DefinitionUtils.ParseInts(AffectedIdsRaw, ';')];
    public BoostPresentationDefinition? Presentation => _presentation ??= Definitions.Find<BoostPresentationDefinition>(PresentationDataId);
}
