namespace Engine;

/// <summary>Which letter is where in a text's rectangle, in its own space. The text must be arranged.</summary>
static class TextPlaces
{
    /// <summary>The start of a line on its base line.</summary>
    public static Vector2 LineStart(Text text, in TextLine line)
    {
        var rect = text.Rect.Rect;
        float fit = text.Fitted;
        var align = (line.First < line.End ? text.Rich.Style(text.Lines.Glyphs[line.First].Style).Align : null) ?? text.Align;
        float x = rect.X + (rect.Width - line.Width * fit) * align.Share(Axis.Horizontal);
        return new(x, Top(text, rect) - line.Baseline * fit);
    }

    /// <summary>
    /// Returns the top of the text. Centred texts have their capitals in the middle, not their lines: letters that hang below the baseline
    /// would lift the words otherwise.
    /// </summary>
    static float Top(Text text, Rect rect)
    {
        var lines = LinesOf(text);
        float fit = text.Fitted;
        if (text.Align.HasFlag(Align.Top)) return rect.Max.Y;
        if (text.Align.HasFlag(Align.Bottom)) return rect.Y + (lines[^1].Baseline + lines[^1].Descent) * fit;
        float capitals = text.ShownFont.Face.Capitals * text.FontSize;
        float first = lines[0].Baseline - capitals, last = lines[^1].Baseline;
        return rect.Center.Y + (first + last) / 2 * fit;
    }

    /// <summary>Returns the lines of the text. An empty one has the line in which its first letter would be.</summary>
    static ReadOnlySpan<TextLine> LinesOf(Text text)
    {
        if (text.Lines.Lines is { Length: > 0 } lines) return lines;
        var face = text.ShownFont.Face;
        float ascent = face.Ascent * text.FontSize;
        return new[] { new TextLine(0, 0, 0, ascent, ascent, face.Descent * text.FontSize) };
    }

    /// <summary>The glyph at a point, or -1.</summary>
    public static int GlyphAt(Text text, Vector2 point)
    {
        float fit = text.Fitted;
        foreach (var line in text.Lines.Lines)
        {
            var start = LineStart(text, line);
            if (point.Y > start.Y + line.Ascent * fit || point.Y < start.Y - line.Descent * fit) continue;
            for (int i = line.First; i < line.End; i++)
            {
                var glyph = text.Lines.Glyphs[i];
                float left = start.X + glyph.X * fit;
                if (point.X >= left && point.X < left + glyph.Advance * fit) return i;
            }
        }
        return -1;
    }

    /// <summary>Where the caret stands before a character: on the base line.</summary>
    public static Vector2 Caret(Text text, int at)
    {
        var lines = LinesOf(text);
        for (int l = lines.Length - 1; l >= 0; l--)
        {
            var line = lines[l];
            if (l > 0 && (line.First == line.End ? at <= text.Lines.Glyphs[^1].Char : text.Lines.Glyphs[line.First].Char > at)) continue;
            var start = LineStart(text, line);
            for (int i = line.First; i < line.End; i++)
            {
                if (text.Lines.Glyphs[i].Char >= at) return start with { X = start.X + text.Lines.Glyphs[i].X * text.Fitted };
            }
            float end = line.First == line.End ? 0 : text.Lines.Glyphs[line.End - 1].X + text.Lines.Glyphs[line.End - 1].Advance;
            return start with { X = start.X + end * text.Fitted };
        }
        return default;
    }

    /// <summary>The place between two characters that is nearest to a point.</summary>
    public static int CharAt(Text text, Vector2 point)
    {
        var lines = text.Lines.Lines;
        if (lines.Length == 0) return 0;
        int l = 0;
        while (l + 1 < lines.Length && point.Y < LineStart(text, lines[l]).Y - lines[l].Descent * text.Fitted) l++;
        float left = LineStart(text, lines[l]).X;
        for (int i = lines[l].First; i < lines[l].End; i++)
        {
            var glyph = text.Lines.Glyphs[i];
            if (point.X < left + (glyph.X + glyph.Advance / 2) * text.Fitted || text.Rich.Chars[glyph.Char] == '\n') return glyph.Char;
        }
        return lines[l].End < text.Lines.Glyphs.Length ? text.Lines.Glyphs[lines[l].End].Char : text.Rich.Chars.Length;
    }
}
