using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>One letter or sprite of a text in canvas units. X counts from the start of its line.</summary>
record struct TextGlyph(FontFace Face, ushort Id, int Char, int Style, float Size, float Advance, float Shift, float Rise)
{
    public float X { get; set; }
    public int Line { get; set; }
}

/// <summary>Splits a text into stretches of one style and one font and has each shaped.</summary>
sealed class TextShaper
{
    const float ScriptSize = 0.6f, ScriptRise = 0.35f, ScriptDrop = -0.12f;

    readonly List<ShapedGlyph> _shaped = [];

    public void Shape(RichText text, Font font, float size, Func<string, float> spriteShape, List<TextGlyph> into)
    {
        into.Clear();
        var chars = text.Chars;
        for (int start = 0; start < chars.Length;)
        {
            int style = text.StyleIndex(start);
            var look = text.Style(style);
            var own = look.Bold && font.Bold != null ? font.Bold : font;
            float high = size * look.Size * (look.Script == 0 ? 1 : ScriptSize);
            float rise = look.Script switch { 1 => size * look.Size * ScriptRise, -1 => size * look.Size * ScriptDrop, _ => 0 };
            if (look.Sprite != null || chars[start] == '\n')
            {
                float width = look.Sprite == null ? 0 : high * TextPainter.SpriteSize * spriteShape(look.Sprite);
                into.Add(new(own.Face, 0, start, style, high, width, 0, rise));
                start++;
                continue;
            }
            int end = Stretch(text, start, own, out var face);
            _shaped.Clear();
            face.Shape(chars[start..end], start, _shaped);
            foreach (var glyph in CollectionsMarshal.AsSpan(_shaped))
                into.Add(
                    new(face, glyph.Id, glyph.Char, style, high, glyph.Advance * high, glyph.OffsetX * high, rise + glyph.OffsetY * high));
            start = end;
        }
    }

    /// <summary>Returns how far style and font stay the same. Blanks and combining marks stay with what is before them.</summary>
    static int Stretch(RichText text, int start, Font font, out FontFace face)
    {
        var chars = text.Chars;
        int style = text.StyleIndex(start), at = start;
        face = font.Face;
        while (at < chars.Length && text.StyleIndex(at) == style && chars[at] != '\n')
        {
            Rune.DecodeFromUtf16(chars[at..], out var rune, out int length);
            bool neutral = at > start
                && (Rune.IsWhiteSpace(rune) || Rune.GetUnicodeCategory(rune) is UnicodeCategory.NonSpacingMark);
            var own = neutral ? face : font.FaceFor(rune.Value);
            if (at == start) face = own;
            else if (own != face) break;
            at += length;
        }
        return at;
    }
}
