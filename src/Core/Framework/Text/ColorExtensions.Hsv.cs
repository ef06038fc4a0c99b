namespace Utils.Extensions;

public static partial class ColorExtensions
{
    const int Sectors = 6;

    /// <summary>Interpolates hue, saturation and value linearly. The hue may therefore take the longer way around the circle.</summary>
    public static Color LerpHSV(Color a, Color b, float t)
    {
        var (from, to) = (a.ToHsv(), b.ToHsv());
        return FromHsv(Between(from.H, to.H), Between(from.S, to.S), Between(from.V, to.V)) with { A = Between(a.A, b.A) };

        float Between(float start, float end) => start + (end - start) * t;
    }

    internal static (float H, float S, float V) ToHsv(this Color c)
    {
        float max = MathF.Max(c.R, MathF.Max(c.G, c.B)), range = max - MathF.Min(c.R, MathF.Min(c.G, c.B));
        if (max == 0 || range == 0) return (0, 0, max);
        float sector = max == c.R ? (c.G - c.B) / range : max == c.G ? 2 + (c.B - c.R) / range : 4 + (c.R - c.G) / range;
        return ((sector < 0 ? sector + Sectors : sector) / Sectors, range / max, max);
    }

    static Color FromHsv(float hue, float saturation, float value)
    {
        return new Color(Channel(5), Channel(3), Channel(1));

        float Channel(int offset)
        {
            float sector = (offset + hue * Sectors) % Sectors;
            return value - value * saturation * System.Math.Clamp(MathF.Min(sector, 4 - sector), 0, 1);
        }
    }
}
