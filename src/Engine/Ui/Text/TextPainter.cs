/*
 * Paints an arranged text into a mesh, where later quads lie over earlier ones. Paint runs Letters
 * up to three times, for shadow, outline and face, and then Strokes once for each line. Letters
 * finds the pen position of each glyph and hands it to Letter or Sprite. Glyph places are in
 * canvas units before fitting, so they are multiplied by text.Fitted here; only Letter goes on to
 * pixels, to ask the glyph cache for a picture, and back.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Turns the letters of a text into quads: outlines first, then the letters themselves, then lines under and through words.
/// </summary>
sealed class TextPainter
{
    /// <summary>
    /// All but LinkLight, a share of the way to white, are shares of the letter size.
    /// </summary>
    const float BoldWidth = 0.02f, OutlineDrop = 0.06f, SpriteDrop = 0.26f, LineThickness = 0.07f,
        UnderlineDrop = 0.16f, StrikeRise = 0.28f, LinkLight = 0.45f;

    /// <summary>A sprite is a little higher than the letters around it.</summary>
    public const float SpriteSize = 1.2f;

    readonly GlyphCache _cache = Host.Current.Get<GlyphCache>();

    public void Paint(Text text, UiMesh mesh)
    {
        // A transparent outline leaves out the shadow too, whatever colour the lettering gives it.
        if (text.ShownOutline.A > 0)
        {
            Letters(text, mesh, outline: true, drop: OutlineDrop);
            Letters(text, mesh, outline: true, drop: 0);
        }
        Letters(text, mesh, outline: false, drop: 0);
        foreach (var line in text.Lines.Lines) Strokes(text, mesh, line);
    }

    void Letters(Text text, UiMesh mesh, bool outline, float drop)
    {
        var glyphs = text.Lines.Glyphs;
        foreach (var line in text.Lines.Lines)
        {
            var start = TextPlaces.LineStart(text, line);
            for (int i = line.First; i < line.End; i++)
            {
                var glyph = glyphs[i];
                // Counts characters of the text, not glyphs: with VisibleCharacters at 3,
                // characters 0 to 2 give 1 and character 3 gives 0. A negative number shows all.
                float seen = text.VisibleCharacters < 0 ? 1 : Math.Clamp(text.VisibleCharacters - glyph.Char, 0, 1);
                if (seen == 0) continue;
                var style = text.Rich.Style(glyph.Style);
                var pen = start + new Vector2(glyph.X + glyph.Shift, glyph.Rise - drop * glyph.Size) * text.Fitted;
                if (style.Sprite != null)
                {
                    // Sprites have no outline or shadow, so they are drawn only in the last pass.
                    if (!outline) Sprite(text, mesh, glyph, style, pen, seen);
                }
                else if (!char.IsWhiteSpace(text.Rich.Chars[glyph.Char]))
                    Letter(text, mesh, glyph, style, pen, seen, outline, isShadow: drop > 0);
            }
        }
    }

    void Letter(Text text, UiMesh mesh, in TextGlyph glyph, in TextStyle style, Vector2 pen, float seen, bool outline, bool isShadow)
    {
        float scale = mesh.Scale, size = glyph.Size * text.Fitted * scale;
        float wider = size * (outline ? LineWidth(text, isShadow) : Thickness(text.ShownFont, style));
        // Rounds the pen to the nearest step of a pixel, then splits it into a whole pixel and a
        // rest. With 4 steps, 10.3 becomes 41, so left is 10 and shift 1. Floor keeps the rest
        // from being negative left of zero: -0.3 gives -1 and 3.
        int quarters = (int)MathF.Floor(pen.X * scale * GlyphCache.SubpixelSteps + 0.5f);
        int left = (int)MathF.Floor(quarters / (float)GlyphCache.SubpixelSteps), shift = quarters - left * GlyphCache.SubpixelSteps;
        if (_cache.Get(glyph.Face, glyph.Id, size, wider, shift, style.Italic) is not { } picture)
        {
            // The cache has no picture to give, so the letter is left out this time and the mesh
            // is marked.
            mesh.Waits = true;
            return;
        }
        if (picture.Place.Texture == 0) return;
        // Height snaps to whole pixels; only the horizontal place has finer steps.
        var corner = new Vector2(left + picture.Left, MathF.Floor(pen.Y * scale + 0.5f) + picture.Bottom);
        var color = (outline ? LineColor(text, isShadow).Fade(text.Shown.A) : Color(text, style)).Fade(seen);
        mesh.Picture(new(corner / scale, (Vector2)picture.Place.Size / scale), picture.Place.Part, picture.Place.Texture, color, color);
        // Must directly follow Picture, because Shade recolours the last four vertices of the
        // mesh.
        if (!outline) Shade(text, style, mesh, pen.Y, glyph.Size * text.Fitted);
    }

    /// <summary>
    /// A font with a bold face needs no thickening, as the shaper has already taken the letters
    /// from that face.
    /// </summary>
    static float Thickness(Font font, in TextStyle style) => font.Lettering.Dilate + (style.Bold && font.Bold == null ? BoldWidth : 0);

    static float LineWidth(Text text, bool isShadow)
    {
        var lettering = text.ShownFont.Lettering;
        // With an outline of 0.1, a factor of 1, Dilate 0.02 and UnderlayDilate 0.05, the outline
        // gets 0.12 and the shadow 0.17.
        return text.OutlineWidth * lettering.OutlineThickness + lettering.Dilate + (isShadow ? lettering.UnderlayDilate : 0);
    }

    static Color LineColor(Text text, bool isShadow) =>
        isShadow && text.ShownFont.Lettering.UnderlayColor is { A: > 0 } shadow ? shadow : text.ShownOutline;

    static Color Color(Text text, in TextStyle style)
    {
        var color = style.Color is { } own ? own with { A = own.A * text.Shown.A } : text.Shown;
        // The tag's alpha replaces that of the colour but is still multiplied by the text's: 0.5
        // in a text at 0.8 gives 0.4.
        if (style.Alpha is { } alpha) color = color with { A = alpha * text.Shown.A };
        return style.Link != null && style.Link == text.LitLink ? Engine.Color.Lerp(color, new(1, 1, 1, color.A), LinkLight) : color;
    }

    /// <summary>A gradient runs over each letter, from the base line to the top of the capitals.</summary>
    static void Shade(Text text, in TextStyle style, UiMesh mesh, float baseline, float size)
    {
        var gradient = style.Gradient != null ? Fonts.Gradient(style.Gradient) : text.UseGradient ? text.Gradient : null;
        if (gradient == null) return;
        var quad = CollectionsMarshal.AsSpan(mesh.Vertices)[^4..];
        float capitals = text.ShownFont.Face.Capitals * size;
        for (int i = 0; i < 4; i++)
        {
            // Parts below the base line keep the gradient's lowest colour, parts above the
            // capitals its highest. With capitals 28 high, a corner 14 above the base line gets
            // 0.5.
            float high = Math.Clamp((quad[i].Position.Y - baseline) / capitals, 0, 1);
            quad[i].Color = (Color)quad[i].Color * gradient.At(new(i < 2 ? 0 : 1, high));
        }
    }

    static void Sprite(Text text, UiMesh mesh, in TextGlyph glyph, in TextStyle style, Vector2 pen, float seen)
    {
        if (Sprites.Find(style.Sprite!) is not { } sprite) return;
        // Only the height needs SpriteSize here; the shaper has already put it into the advance.
        var size = new Vector2(glyph.Advance, glyph.Size * SpriteSize) * text.Fitted;
        sprite.Draw(mesh, new(pen - new Vector2(0, glyph.Size * text.Fitted * SpriteDrop), size), new(1, 1, 1, text.Shown.A * seen));
    }

    /// <summary>The lines under and through words, one for each stretch of a style.</summary>
    static void Strokes(Text text, UiMesh mesh, in TextLine line)
    {
        var glyphs = text.Lines.Glyphs;
        for (int i = line.First; i < line.End;)
        {
            int first = i;
            while (i < line.End && glyphs[i].Style == glyphs[first].Style) i++;
            var style = text.Rich.Style(glyphs[first].Style);
            if (!style.Underline && !style.Strikethrough) continue;
            var (start, size) = (TextPlaces.LineStart(text, line), glyphs[first].Size * text.Fitted);
            // The right edge is the end of the last glyph's advance, so blanks within the stretch
            // are underlined too.
            float left = start.X + glyphs[first].X * text.Fitted, right = start.X + (glyphs[i - 1].X + glyphs[i - 1].Advance) * text.Fitted;
            if (style.Underline) Stroke(start.Y - size * UnderlineDrop, style.UnderlineColor);
            if (style.Strikethrough) Stroke(start.Y + size * StrikeRise, style.StrikeColor);

            void Stroke(float y, Color? own)
            {
                var color = own ?? Color(text, style);
                // At least one pixel thick, so that lines of small letters don't vanish: size 10
                // gives 0.7 units, which becomes 1 at scale 1.
                mesh.Box(new(left, y, right - left, MathF.Max(size * LineThickness, 1 / mesh.Scale)), 0, color, color);
            }
        }
    }
}
