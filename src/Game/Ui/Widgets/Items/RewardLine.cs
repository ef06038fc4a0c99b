namespace Hollowmere.Ui;

/// <summary>
/// Lays out a reward in one line. If that would be too long to be read, everything except the main part is put into two lines, one below
/// the other. On a narrow card, the main part has a line of its own above the others.
/// </summary>
public sealed class RewardLine : LayoutGroup
{
    [Wire]
    public float Gap { get; set => Set(ref field, value); }

    /// <summary>The maximum length of one line.</summary>
    [Wire]
    public float Longest { get; set => Set(ref field, value); }

    /// <summary>The maximum length of the upper line if the main part is above the others.</summary>
    [Wire]
    public float LongestAbove { get; set => Set(ref field, value); }

    /// <summary>The distance between the two lines.</summary>
    [Wire]
    public float Step { get; set => Set(ref field, value); }

    /// <summary>Whether the main part is above the others.</summary>
    [Wire]
    public bool IsStacked { get; set => Set(ref field, value); }

    public override LayoutSize Measure(Axis axis) => LayoutSize.Fixed(
        axis == Axis.Horizontal
            ? IsStacked ? Lines().Max(LengthOf) : Length(Columns(Items))
            : Items.Select(static item => SizeOf(item, Axis.Vertical)).DefaultIfEmpty().Max());

    public override void Place(Axis axis)
    {
        if (Object.Rect is not { } own || Items.Count == 0) return;
        if (IsStacked)
        {
            PlaceLines(axis, own.Size.Y / 2);
            return;
        }
        var columns = Columns(Items);
        bool isSplit = columns.Count < Items.Count;
        float left = 0;
        foreach (var column in columns)
        {
            for (int line = 0; line < column.Length; line++)
            {
                float size = SizeOf(column[line], axis),
                    middle = own.Size.Y / 2 + (isSplit && column != columns[0] ? (line - 0.5f) * Step : 0);
                Put(column[line], axis, axis == Axis.Horizontal ? left : middle - size / 2, size);
            }
            left += WidthOf(column) + Gap;
        }
    }

    void PlaceLines(Axis axis, float middle)
    {
        middle -= Step / 2;
        foreach (var line in Lines())
        {
            float left = 0, gap = GapIn(line);
            foreach (var item in line)
            {
                float size = SizeOf(item, axis);
                Put(item, axis, axis == Axis.Horizontal ? left : middle - size / 2, size);
                left += SizeOf(item, Axis.Horizontal) + gap;
            }
            middle += Step;
        }
    }

    /// <summary>
    /// Splits the items into two lines: the first item above, the others below. If these don't fit, the last ones join the upper line as
    /// far as it has room.
    /// </summary>
    UiRect[][] Lines()
    {
        int below = Math.Max(0, Items.Count - 1);
        while (below > 1 && LengthOf(Below(below)) > Longest && LengthOf(Above(below - 1)) <= LongestAbove) below--;
        return [Above(below), Below(below)];
    }

    UiRect[] Above(int below) => [.. Items.Take(1), .. Items.Skip(1 + below)];
    UiRect[] Below(int below) => [.. Items.Skip(1).Take(below)];

    float LengthOf(UiRect[] line) => WidthsOf(line) + GapIn(line) * (line.Length - 1);

    /// <summary>Returns the distance between the items of a line: down to half of the usual one if that makes them fit.</summary>
    float GapIn(UiRect[] line) =>
        line.Length < 2 ? 0 : Math.Clamp((Longest - WidthsOf(line)) / (line.Length - 1), Gap / 2, Gap);

    static float WidthsOf(UiRect[] line) => line.Sum(static item => SizeOf(item, Axis.Horizontal));

    static float SizeOf(UiRect item, Axis axis) => Layout.Measure(item, axis).Preferred;
    static float WidthOf(UiRect[] column) => column.Max(static item => SizeOf(item, Axis.Horizontal));

    float Length(List<UiRect[]> columns) => columns.Sum(WidthOf) + Gap * Math.Max(0, columns.Count - 1);

    List<UiRect[]> Columns(List<UiRect> items)
    {
        List<UiRect[]> single = [.. items.Select(static item => new[] { item })];
        int perLine = items.Count / 2;
        return Length(single) <= Longest
            ? single
            : [single[0], .. Enumerable.Range(1, perLine).Select(i => items.Skip(i).Where((_, next) => next % perLine == 0).ToArray())];
    }
}
