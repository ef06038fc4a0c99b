namespace Hollowmere.Models.Prestige;

public static class PrestigeCategory
{
    public const string LAST_LEVEL = "last_level";
    public const string AD_HOC = "ad_hoc";
}

[Table("prestige_setup")]
public sealed class PrestigeDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("level_from")] public int LevelFrom { get; init; }
    [Column("milestone_ids")] public string? MilestoneIdsRaw { get; init; }

    /// <summary>One of <see cref="PrestigeCategory"/>.</summary>
    [Column("type")] public string PrestigeType { get; init; } = "";

    [Column("presentation_data_id")] public int PresentationDataId { get; init; }

    public int Key => Id;
    public IReadOnlyList<int> MilestoneIds => field ??= DefinitionUtils.ParseInts(MilestoneIdsRaw, ';');
    public PresentationDataDefinition PresentationData => field ??= Definitions.Get<PresentationDataDefinition>(PresentationDataId);
}
