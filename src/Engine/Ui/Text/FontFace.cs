using System.Collections.Concurrent;
using SkiaSharp;
using Hb = HarfBuzzSharp;

namespace Engine;

/// <summary>
/// A shaped letter: its glyph in the font, its character in the text, and the distance to the next letter and its offset, both in ems.
/// </summary>
readonly record struct ShapedGlyph(ushort Id, int Char, float Advance, float OffsetX, float OffsetY);

/// <summary>One font file. All games of the process share it; it never changes.</summary>
sealed class FontFace
{
    const int Units = 4096;                                              // steps of an em in which letters are placed

    static readonly ConcurrentDictionary<string, Lazy<FontFace?>> Known = new();
    [ThreadStatic]
    static Hb.Buffer? _buffer;

    readonly Hb.Font _shaper;

    /// <summary>Returns null when the file is missing or no font.</summary>
    public static FontFace? Load(string path) =>
        Known.GetOrAdd(path, static p => new(() => SKTypeface.FromFile(p) is { } typeface ? new(p, typeface) : null)).Value;

    FontFace(string path, SKTypeface typeface)
    {
        Typeface = typeface;
        using var blob = Hb.Blob.FromFile(path);
        blob.MakeImmutable();
        using var face = new Hb.Face(blob, 0);
        _shaper = new(face);
        _shaper.SetScale(Units, Units);
        using var font = new SKFont(Typeface, 1000);
        var metrics = font.Metrics;
        Ascent = -metrics.Ascent / 1000;
        Descent = metrics.Descent / 1000;
        Capitals = metrics.CapHeight > 0 ? metrics.CapHeight / 1000 : 0.7f;
    }

    public SKTypeface Typeface { get; }

    /// <summary>The height above the baseline, in ems.</summary>
    public float Ascent { get; }
    /// <summary>The depth below the baseline, in ems.</summary>
    public float Descent { get; }
    /// <summary>The height of capital letters, in ems.</summary>
    public float Capitals { get; }

    public bool Has(int rune) => _shaper.TryGetNominalGlyph((uint)rune, out _);

    public void Shape(ReadOnlySpan<char> text, int start, List<ShapedGlyph> into)
    {
        var buffer = _buffer ??= new();
        buffer.ClearContents();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        _shaper.Shape(buffer);
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        for (int i = 0; i < infos.Length; i++)
        {
            into.Add(new((ushort)infos[i].Codepoint, start + (int)infos[i].Cluster,
                places[i].XAdvance / (float)Units, places[i].XOffset / (float)Units, places[i].YOffset / (float)Units));
        }
    }
}
