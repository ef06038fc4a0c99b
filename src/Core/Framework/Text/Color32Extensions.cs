namespace Utils.Extensions;

public static class Color32Extensions
{
    const int BrightestDark = 130;

    public static void Deconstruct(this Color32 c, out byte r, out byte g, out byte b) => (r, g, b) = (c.R, c.G, c.B);

    public static Color32 WithR(this Color32 c, byte red) => c with { R = red };
    public static Color32 WithG(this Color32 c, byte green) => c with { G = green };
    public static Color32 WithB(this Color32 c, byte blue) => c with { B = blue };
    public static Color32 WithAlpha(this Color32 c, byte alpha) => c with { A = alpha };

    public static bool IsOpaque(this Color32 c) => c.A == byte.MaxValue;
    public static bool IsWhite(this Color32 c) => c == Colors32.White;
    public static bool IsBlack(this Color32 c) => c == Colors32.Black;
    public static bool IsReddish(this Color32 c) => c.R > c.G && c.R > c.B;
    public static bool IsGreenish(this Color32 c) => c.G > c.R && c.G > c.B;
    public static bool IsBlueish(this Color32 c) => c.B > c.R && c.B > c.G;

    /// <summary>Returns the brightness from 0 to 255, with the channels weighted as the eye perceives them.</summary>
    public static int PerceivedBrightness(this Color32 c) =>
        (int)System.Math.Sqrt(c.B * c.B * 0.114f + (c.G * c.G * 0.587f + c.R * c.R * 0.299f));

    public static bool IsLight(this Color32 c) => !c.IsDark();
    public static bool IsDark(this Color32 c) => c.PerceivedBrightness() <= BrightestDark;

    /// <summary>Black or white, whichever can be read on this colour.</summary>
    public static Color32 VisibleTextColor(this Color32 c) => c.IsDark() ? Colors32.White : Colors32.Black;

    public static Color32 Invert(this Color32 c) => new((byte)~c.R, (byte)~c.G, (byte)~c.B, c.A);
    public static Color32 Opaque(this Color32 c) => c with { A = byte.MaxValue };

    public static Color32 RandomDarker(this Color32 c) => new(Draw(0, c.R), Draw(0, c.G), Draw(0, c.B), c.A);
    public static Color32 RandomLighter(this Color32 c) => new(Draw(c.R, 255), Draw(c.G, 255), Draw(c.B, 255), c.A);

    /// <summary>If the bounds are reversed, a value below the minimum gives the minimum.</summary>
    public static Color32 ClampRGB(this Color32 c, float min, float max) => c.Clamp(min, max) with { A = c.A };

    public static Color32 Clamp(this Color32 c, float min, float max) =>
        new(Within(c.R, min, max), Within(c.G, min, max), Within(c.B, min, max), Within(c.A, min, max));

    /// <summary>If the bounds are reversed, the result is the maximum.</summary>
    public static Color32 Clamp(this Color32 c, Color32 min, Color32 max) => new(
        System.Math.Min(System.Math.Max(c.R, min.R), max.R), System.Math.Min(System.Math.Max(c.G, min.G), max.G),
        System.Math.Min(System.Math.Max(c.B, min.B), max.B), System.Math.Min(System.Math.Max(c.A, min.A), max.A));

    public static string ToHexRGB(this Color32 c) => $"{c.R:X2}{c.G:X2}{c.B:X2}";
    public static string ToHexRGBA(this Color32 c) => $"{c.ToHexRGB()}{c.A:X2}";

    static byte Draw(int from, int to) => (byte)Rng.Range(from, to);
    static byte Within(byte value, float min, float max) => (byte)(value < min ? min : value > max ? max : value);
}
