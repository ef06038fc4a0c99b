namespace Utils.Extensions;

/// <summary>Nothing is clamped unless a function says so.</summary>
public static partial class ColorExtensions
{
    public static void Deconstruct(this Color c, out float r, out float g, out float b) => (r, g, b) = (c.R, c.G, c.B);

    public static Color WithR(this Color c, float red) => c with { R = red };
    public static Color WithG(this Color c, float green) => c with { G = green };
    public static Color WithB(this Color c, float blue) => c with { B = blue };

    /// <summary>
    /// These three are not extension methods, because calls would be ambiguous with those in <see cref="Corvane.Common.Utils"/>.
    /// </summary>
    public static Color WithAlpha(Color c, float alpha) => c with { A = alpha };
    public static Color Darken(Color c, float amount) => Lighten(c, -amount);
    public static Color Lighten(Color c, float amount) => new(c.R + amount, c.G + amount, c.B + amount, c.A);

    public static Color WithAlphaMultiplied(this Color c, float multiplier) => c with { A = c.A * multiplier };
    public static Color WithRGBMultiplied(this Color c, float multiplier) => new(c.R * multiplier, c.G * multiplier, c.B * multiplier, c.A);

    public static bool IsOpaque(this Color c, float tolerance = 0) => c.A >= 1 - tolerance;
    public static bool IsWhite(this Color c, float tolerance = 0) => c.R + c.G + c.B >= 3 - tolerance;
    public static bool IsBlack(this Color c, float tolerance = 0) => c.R + c.G + c.B <= tolerance;
    public static bool IsReddish(this Color c) => c.R > c.G && c.R > c.B;
    public static bool IsGreenish(this Color c) => c.G > c.R && c.G > c.B;
    public static bool IsBlueish(this Color c) => c.B > c.R && c.B > c.G;

    /// <summary>Returns the brightness from 0 to 255, with the channels weighted as the eye perceives them.</summary>
    public static int PerceivedBrightness(this Color c) => ((Color32)c).PerceivedBrightness();
    public static bool IsLight(this Color c) => ((Color32)c).IsLight();
    public static bool IsDark(this Color c) => ((Color32)c).IsDark();

    /// <summary>Black or white, whichever can be read on this colour.</summary>
    public static Color VisibleTextColor(this Color c) => c.IsDark() ? Color.White : Color.Black;

    public static Color Invert(this Color c) => new(1 - c.R, 1 - c.G, 1 - c.B, c.A);
    public static Color Opaque(this Color c) => c with { A = 1 };

    /// <summary>Reduces each channel to this percentage of its value.</summary>
    public static Color Darken(this Color c, int percentage) => c.WithRGBMultiplied(percentage / 100f);

    /// <summary>Reduces the difference between each channel and white to this percentage.</summary>
    public static Color Lightened(this Color c, int percentage) => c.Invert().Darken(percentage).Invert();

    public static Color RandomDarker(this Color c) => new(Rng.Range(0, c.R), Rng.Range(0, c.G), Rng.Range(0, c.B));
    public static Color RandomLighter(this Color c) => new(Rng.Range(c.R, 1), Rng.Range(c.G, 1), Rng.Range(c.B, 1));

    /// <summary>If the bounds are reversed, a value below the minimum gives the minimum.</summary>
    public static Color ClampRGB(this Color c, float min, float max) => c.Clamp(min, max) with { A = c.A };

    public static Color Clamp(this Color c, float min, float max) =>
        new(Within(c.R, min, max), Within(c.G, min, max), Within(c.B, min, max), Within(c.A, min, max));

    /// <summary>If the bounds are reversed, the result is the maximum.</summary>
    public static Color Clamp(this Color c, Color min, Color max) => new(
        MathF.Min(MathF.Max(c.R, min.R), max.R), MathF.Min(MathF.Max(c.G, min.G), max.G),
        MathF.Min(MathF.Max(c.B, min.B), max.B), MathF.Min(MathF.Max(c.A, min.A), max.A));

    static float Within(float value, float min, float max) => value < min ? min : value > max ? max : value;
}
