namespace Hollowmere.Ui;

/// <summary>Cards in centred lines of about the same length: in so many that the cards stay as large as their place allows.</summary>
public sealed class CardLines : LayoutGroup
{
    [Wire]
    public float Gap { get; set => Set(ref field, value); }

    public override LayoutSize Measure(Axis axis) => LayoutSize.Fixed(Extent(Divide(1), axis));

    public override void Place(Axis axis)
    {
        if (Object.Rect is not { } own || Items.Count == 0) return;
        var lines = Enumerable.Range(1, Items.Count).Select(Divide).MaxBy(lines => ScaleOf(lines, own.Size))!;
        Transform.LocalScale = new(ScaleOf(lines, own.Size));
        float top = (own.Size.Y - Extent(lines, Axis.Vertical)) / 2;
        foreach (var line in lines)
        {
            float left = (own.Size.X - Length(line)) / 2, height = line.Max(static card => SizeOf(card, Axis.Vertical));
            foreach (var card in line)
            {
                Put(card, Axis.Horizontal, left, SizeOf(card, Axis.Horizontal));                // again once the height is known
                if (axis == Axis.Vertical) Put(card, axis, top + (height - SizeOf(card, axis)) / 2, SizeOf(card, axis));
                left += SizeOf(card, Axis.Horizontal) + Gap;
            }
            top += height + Gap;
        }
    }

    static float SizeOf(UiRect card, Axis axis) => Layout.Measure(card, axis).Preferred;

    List<UiRect[]> Divide(int lines) => [.. Items.Chunk(Math.Max(1, (Items.Count + lines - 1) / lines))];

    float ScaleOf(List<UiRect[]> lines, Vector2 room) =>
        MathF.Min(1, MathF.Min(room.X / Extent(lines, Axis.Horizontal), room.Y / Extent(lines, Axis.Vertical)));

    float Extent(List<UiRect[]> lines, Axis axis) =>
        lines.Count == 0 ? 0
        : axis == Axis.Horizontal ? lines.Max(Length)
        : lines.Sum(static line => line.Max(static card => SizeOf(card, Axis.Vertical))) + Gap * (lines.Count - 1);

    float Length(UiRect[] line) => line.Sum(static card => SizeOf(card, Axis.Horizontal)) + Gap * (line.Length - 1);
}
