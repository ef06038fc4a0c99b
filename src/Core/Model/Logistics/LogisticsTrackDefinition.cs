namespace Hollowmere.Models.Logistics;

/// <summary>A line that keeps delivering one article with the trains that are assigned to it.</summary>
[Table("logistics_track")]
public sealed class LogisticsTrackDefinition : DefinitionBase, ISingleKeyDefinition
{
    Color? _backgroundColor;
    Article _price;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("article_id")] public int ArticleId { get; init; }
    [Column("level_from")] public int LevelFrom { get; init; }

    /// <summary>Tracks with a higher priority are listed first.</summary>
    [Column("priority")] public int Priority { get; init; }

    /// <summary>Duration of one run, in seconds.</summary>
    [Column("duration")] public int Duration { get; init; }

    [Column("slot_list_id")] public int SlotListId { get; init; }
    [Column("unlocked_by")] public int UnlockedBy { get; init; }
    [Column("background_color")] public string BackgroundColorRaw { get; init; } = "";
    [Column("price")] public string PriceRaw { get; init; } = "";

    public int Key => Id;
    public bool HasCustomUnlock => UnlockedBy > 0;
    public Color BackgroundColor => _backgroundColor ??= ColorUtils.FromHexStringOrWhite(BackgroundColorRaw);

    public Article Price
    {
        get
        {
            if (!_price.IsValid()) _price = Parser.DeserializeObject<Article>(PriceRaw);
            return _price;
        }
    }

    /// <summary>The slots, sorted by number.</summary>
    public IReadOnlyList<LogisticsTrackSlotDefinition> Slots => field ??= FindSlots();

    public LogisticsTrackSlotDefinition? this[int slot] => Slots.FirstOrDefault(row => row.Slot == slot);
    public ArticleDefinition? Article => field ??= Definitions.Find<ArticleDefinition>(ArticleId);

    List<LogisticsTrackSlotDefinition> FindSlots()
    {
        int id = Id;
        return [.. (Definitions.Get<LogisticsTrackSlotDefinition>(row => row.TrackId == id) ?? []).OrderBy(row => row.Slot)];
    }
}

[Table("logistics_track_slot")]
public sealed class LogisticsTrackSlotDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("logistics_track_id")] public int TrackId { get; init; }
    [Column("slot")] public int Slot { get; init; }
    [Column("requirements")] public string RequirementsRaw { get; init; } = "";

    public int Key => Id;
    public IReadOnlyList<JobRequirementData> Requirements =>
        field ??= Parser.DeserializeObject<List<JobRequirementData>>(RequirementsRaw) ?? [];
}
