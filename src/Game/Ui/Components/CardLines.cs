namespace Hollowmere.Ui;

/// <summary>
/// Arranges cards in centred lines of about the same length. The number of lines is chosen so that the cards are as large as possible.
/// </summary>
public sealed class CardLines : LayoutGroup
{
    [Wire]
    public float Gap { get; set => Set(ref field, value); }

    /// <summary>The largest scale of the cards, if there are few of them.</summary>
    [Wire]
    public float Largest { get; set => Set(ref field, value); } = 1;

    /// <summary>
    /// The maximum length of a line whose cards are enlarged. This lets a single card be large, without making five cards fill the window.
    /// </summary>
    [Wire]
    public float GrowsTo { get; set => Set(ref field, value); } = float.PositiveInfinity;

    /// <summary>
    /// The smallest scale of the cards, however many lines that takes. Only for the content of a list that scrolls; otherwise 0.
    /// </summary>
    [Wire]
    public float Smallest { get; set => Set(ref field, value); }

    Vector2 Room => (Smallest > 0 ? ((UiRect)Transform.Parent!).Size : Object.Rect!.Size) - Pad.Size;

    public override LayoutSize Measure(Axis axis)
    {
        if (Smallest <= 0 || axis == Axis.Horizontal || Items.Count == 0) return LayoutSize.Fixed(Extent(Divide(1), axis));
        var lines = Choose(out float scale);
        return LayoutSize.Fixed((MathF.Max(Extent(lines, axis) * scale, Room.Y) + Pad.Vertical) / scale);
    }

    public override void Place(Axis axis)
    {
        if (Object.Rect is not { } own || Items.Count == 0) return;
        var lines = Choose(out float scale);
        Transform.LocalScale = new(scale);
        float top = (own.Size.Y - Pad.Vertical / scale - Extent(lines, Axis.Vertical)) / 2 + Pad.Top / scale;
        foreach (var line in lines)
        {
            float left = (own.Size.X - Length(line)) / 2, height = line.Max(static card => SizeOf(card, Axis.Vertical));
            foreach (var card in line)
            {
                Put(card, Axis.Horizontal, left, SizeOf(card, Axis.Horizontal));    // repeated in the vertical pass, which knows the height
                if (axis == Axis.Vertical) Put(card, axis, top + (height - SizeOf(card, axis)) / 2, SizeOf(card, axis));
                left += SizeOf(card, Axis.Horizontal) + Gap;
            }
            top += height + Gap;
        }
    }

    List<UiRect[]> Choose(out float scale)
    {
        var room = Room;
        var all = Enumerable.Range(1, Items.Count).Select(Divide).ToList();
        var best = all.MaxBy(lines => ScaleOf(lines, room))!;
        scale = ScaleOf(best, room);
        if (scale >= Smallest) return best;
        scale = Smallest;
        return all.Find(lines => Extent(lines, Axis.Horizontal) * Smallest <= room.X) ?? all[^1];
    }

    static float SizeOf(UiRect card, Axis axis) => Layout.Measure(card, axis).Preferred;

    List<UiRect[]> Divide(int lines) => [.. Items.Chunk(Math.Max(1, (Items.Count + lines - 1) / lines))];

    float ScaleOf(List<UiRect[]> lines, Vector2 room) =>
        MathF.Min(GrowthOf(lines), MathF.Min(room.X / Extent(lines, Axis.Horizontal), room.Y / Extent(lines, Axis.Vertical)));

    float GrowthOf(List<UiRect[]> lines) =>
        MathF.Min(Largest, MathF.Max(MathF.Min(1, Largest), GrowsTo / Extent(lines, Axis.Horizontal)));

    float Extent(List<UiRect[]> lines, Axis axis) =>
        lines.Count == 0 ? 0
        : axis == Axis.Horizontal ? lines.Max(Length)
        : lines.Sum(static line => line.Max(static card => SizeOf(card, Axis.Vertical))) + Gap * (lines.Count - 1);

    float Length(UiRect[] line) => line.Sum(static card => SizeOf(card, Axis.Horizontal)) + Gap * (line.Length - 1);
}
