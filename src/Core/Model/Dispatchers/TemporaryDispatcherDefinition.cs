namespace Hollowmere.Models.Dispatchers;

/// <summary>A dispatcher who is hired for a time and gives one more slot.</summary>
[Table("temporary_dispatcher")]
public sealed class TemporaryDispatcherDefinition : DefinitionBase, ISingleKeyDefinition, IPreviewSpriteDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("content_category")] public int ContentCategoryId { get; init; }
    [Column("name_loca_key")] public string NameLocaKey { get; init; } = "";
    [Column("asset_name")] public string AssetName { get; init; } = "";
    [Column("ordering")] public int Ordering { get; init; }
    [Column("required_dispatcher_ids")] public string RequiredDispatcherIdsRaw { get; init; } = "";

    /// <summary>The dispatchers that have to be active before the shop offers this one.</summary>
    public IReadOnlyCollection<int> RequiredDispatcherIds =>
        field ??= DefinitionUtils.ParseInts(RequiredDispatcherIdsRaw, ';');

    public int Key => Id;
    public string PreviewSpriteId => "dispatcher/" + AssetName;

    public override string ToString() => $"id={Id} name={NameLocaKey}";
}

/// <summary>Sorts dispatchers by their display order, with null last.</summary>
public sealed class TemporaryDispatcherOrderComparer : IComparer<TemporaryDispatcherDefinition?>
{
    public static TemporaryDispatcherOrderComparer Comparer { get; } = new();

    public int Compare(TemporaryDispatcherDefinition? x, TemporaryDispatcherDefinition? y) =>
        (x, y) switch
        {
            (null, null) => 0,
            (null, _) => 1,
            (_, null) => -1,
            _ => x.Ordering.CompareTo(y.Ordering)
        };
}
