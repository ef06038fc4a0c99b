namespace Hollowmere.Ui;

/// <summary>A card for a <see cref="Shelf"/>: its template, its size, and what fills a copy of it.</summary>
public readonly record struct ShelfCard(Component Prefab, Vector2 Size, Action<Component>? Fill)
{
    public static ShelfCard Of<T>(T prefab, Action<T>? fill = null, Vector2? size = null) where T : Component =>
        new(prefab, size ?? prefab.Object.Rect!.SizeDelta, fill == null ? null : card => fill((T)card));
}

/// <summary>Shows cards side by side. Cards that are at most half as high as the shelf are placed in pairs, one above the other.</summary>
public sealed class Shelf : OrvelKestraBehavior<PresentationContext>
{
    const int Rows = 2;

    readonly List<Component> _cards = [], _columns = [];

    [Wire] Column _columnPrefab = null!;

    public IReadOnlyList<Component> Cards => _cards;

    float SmallHeight => Object.Rect!.SizeDelta.Y / Rows;

    /// <summary>Replaces the cards.</summary>
    public void Set(IEnumerable<ShelfCard> cards)
    {
        Clear();
        foreach (var column in Arrange(cards))
        {
            bool isStack = IsSmall(column[0]);
            if (isStack) _columns.Add(Context.Pool.Retrieve(_columnPrefab, Transform)!);
            foreach (var (prefab, _, fill) in column)
            {
                _cards.Add(Context.Pool.Retrieve(prefab, isStack ? _columns[^1].Transform : Transform)!);
                fill?.Invoke(_cards[^1]);
            }
        }
    }

    /// <summary>Returns the cards to the pool. Their opacity is reset, since they may be used next where nothing fades them.</summary>
    public void Clear()
    {
        foreach (var card in _cards)
            if (card.Get<CanvasGroup>() is { } group) (group.Alpha, group.BlocksPointer) = (1, true);
        foreach (var one in _cards.Concat(_columns)) Context.Pool.Return(one);
        _cards.Clear();
        _columns.Clear();
    }

    /// <summary>Returns how wide the shelf would be with these cards, without creating them.</summary>
    public float Measure(IEnumerable<ShelfCard> cards)
    {
        var (row, width) = (Get<Row>()!, 0f);
        foreach (var column in Arrange(cards)) width += column.Max(static card => card.Size.X) + row.Gap;
        return MathF.Max(0, width - row.Gap) + row.Pad.Along(Axis.Horizontal);
    }

    /// <summary>
    /// Divides the cards into columns of one high card or up to two small ones. A small card takes the first free place, also one before a
    /// high card, so that no gap is left there.
    /// </summary>
    List<List<ShelfCard>> Arrange(IEnumerable<ShelfCard> cards)
    {
        List<List<ShelfCard>> columns = [];
        foreach (var card in cards)
        {
            if (IsSmall(card) && columns.Find(column => column.Count < Rows && IsSmall(column[0])) is { } open) open.Add(card);
            else columns.Add([card]);
        }
        return columns;
    }

    bool IsSmall(ShelfCard card) => card.Size.Y <= SmallHeight;
}
