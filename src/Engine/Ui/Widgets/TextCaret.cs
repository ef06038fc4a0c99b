/*
 * Draws a box behind each selected stretch of text and a thin bar at the caret, measured from the
 * letters that Text has laid out. TextField sets Start to the fixed end of the selection and End
 * to the caret, so either may be the larger.
 */
namespace Engine;

/// <summary>The selection and the blinking caret behind the letters of a text field.</summary>
sealed class TextCaret : Graphic
{
    const float Width = 3, Rise = 0.95f, Drop = 0.3f;

    public Text Text { get; set; } = null!;
    public int Start { get; set => Set(ref field, value); }
    public int End { get; set => Set(ref field, value); }
    public bool Shown { get; set => Set(ref field, value); }
    public Color Selection { get; set => Set(ref field, value); }

    protected override void Build(UiMesh mesh)
    {
        // The lines and glyphs read below come from this layout, so it has to be done first.
        Text.Arrange();
        float size = Text.FontSize * Text.Fitted;
        if (Start != End) Mark(mesh, Math.Min(Start, End), Math.Max(Start, End), size);
        if (!Shown) return;
        var at = TextPlaces.Caret(Text, End);
        mesh.Box(new(at.X - Width / 2, at.Y - size * Drop, Width, size * (Rise + Drop)), Width / 2, Text.Color, Text.Color);
    }

    /// <summary>One box for each line that the selection touches.</summary>
    void Mark(UiMesh mesh, int from, int to, float size)
    {
        foreach (var line in Text.Lines.Lines)
        {
            if (line.First == line.End) continue;
            int first = Text.Lines.Glyphs[line.First].Char;
            int last = line.End < Text.Lines.Glyphs.Length ? Text.Lines.Glyphs[line.End].Char : Text.Rich.Chars.Length;
            if (to <= first || from >= last) continue;
            var start = TextPlaces.LineStart(Text, line);
            float left = from <= first ? start.X : TextPlaces.Caret(Text, from).X;
            float right = to >= last ? start.X + line.Width * Text.Fitted : TextPlaces.Caret(Text, to).X;
            mesh.Box(new(left, start.Y - size * Drop, MathF.Max(right - left, Width), size * (Rise + Drop)), 4, Selection, Selection);
        }
    }
}
