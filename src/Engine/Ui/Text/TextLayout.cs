using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A line: its glyphs, its width without blanks at the end, its base line counted down from the top of the text.</summary>
readonly record struct TextLine(int First, int End, float Width, float Baseline, float Ascent, float Descent);

/// <summary>The letters of a text with their places, in canvas units.</summary>
sealed class TextLayout
{
    readonly TextShaper _shaper = new();
    readonly List<TextGlyph> _glyphs = [];
    readonly List<TextLine> _lines = [];
    RichText _text = new();
    float _size, _lineHeight = 1;

    public ReadOnlySpan<TextGlyph> Glyphs => CollectionsMarshal.AsSpan(_glyphs);
    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(_lines);

    /// <summary>The width of the widest line.</summary>
    public float Width { get; private set; }
    public float Height { get; private set; }

    /// <summary>Whether a word was too long for a line and was cut in two.</summary>
    public bool BreaksWords { get; private set; }

    /// <summary>By how much a line is higher than its letters.</summary>
    public float Leading => _lines.Count == 0 ? 0 : MathF.Max(0, _lines[0].Ascent + _lines[0].Descent - _size);

    public void Shape(RichText text, Font font, float size, float lineHeight, Func<string, float> spriteShape)
    {
        (_text, _size, _lineHeight) = (text, size, lineHeight);
        _shaper.Shape(text, font, size, spriteShape, _glyphs);
    }

    /// <summary>Fills lines up to a width; letters get their places in them.</summary>
    public void Break(float width)
    {
        _lines.Clear();
        (Width, Height, BreaksWords) = (0, 0, false);
        var glyphs = Glyphs;
        for (int first = 0; first < glyphs.Length;)
        {
            int end = LineEnd(first, width);
            AddLine(first, end);
            first = end;
        }
        // The text ends with a line break, so an empty line follows.
        if (glyphs.Length > 0 && IsEnd(glyphs[^1])) AddLine(glyphs.Length, glyphs.Length);
    }

    bool IsEnd(in TextGlyph glyph) => _text.Chars[glyph.Char] == '\n';

    int LineEnd(int first, float width)
    {
        var glyphs = Glyphs;
        float used = Indent(first);
        int chance = first;
        for (int i = first; i < glyphs.Length; i++)
        {
            if (IsEnd(glyphs[i])) return i + 1;
            if (i > first && MayBreak(i)) chance = i;
            used += glyphs[i].Advance;
            if (used <= width + 0.01f || i == first || _text.Chars[glyphs[i].Char] == ' ') continue;
            if (chance > first) return chance;
            BreaksWords = true;
            return i;
        }
        return glyphs.Length;
    }

    bool MayBreak(int glyph)
    {
        int at = Glyphs[glyph].Char;
        if (at == Glyphs[glyph - 1].Char || at == 0) return false;
        bool kept = _text.Style(_text.StyleIndex(at)).NoBreak && _text.Style(_text.StyleIndex(at - 1)).NoBreak;
        return !kept && LineBreaks.Allowed(_text.Chars[at - 1], _text.Chars[at]);
    }

    float Indent(int glyph) => _text.Style(Glyphs[glyph].Style).LineIndent?.Of(_size) ?? 0;

    void AddLine(int first, int end)
    {
        var glyphs = CollectionsMarshal.AsSpan(_glyphs);
        float x = first < end ? Indent(first) : 0, width = x, ascent = 0, descent = 0;
        for (int i = first; i < end; i++)
        {
            ref var glyph = ref glyphs[i];
            glyph.Line = _lines.Count;
            glyph.X = x;
            x += glyph.Advance;
            if (!char.IsWhiteSpace(_text.Chars[glyph.Char])) width = x;
            ascent = MathF.Max(ascent, glyph.Face.Ascent * glyph.Size + glyph.Rise);
            descent = MathF.Max(descent, glyph.Face.Descent * glyph.Size - glyph.Rise);
        }
        if (first == end && _lines.Count > 0) (ascent, descent) = (_lines[^1].Ascent, _lines[^1].Descent);
        float natural = (ascent + descent) * _lineHeight;
        float high = first < end && _text.Style(glyphs[first].Style).LineHeight is { } own ? own.Of(natural) : natural;
        float above = _lines.Count == 0 ? ascent : ascent + (high - ascent - descent);
        _lines.Add(new(first, end, width, Height + above, ascent, descent));
        Height += above + descent;
        Width = MathF.Max(Width, width);
    }
}
