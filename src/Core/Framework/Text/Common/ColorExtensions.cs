using Utils.Extensions;

namespace Corvane.Common.Utils;

public static class ColorExtensions
{
    /// <summary>Black without any opacity.</summary>
    public static readonly Color Transparent = Color.Clear;

    public static Color WithAlpha(this Color color, float alpha) => color with { A = alpha };

    /// <summary>Moves all channels, including alpha, towards white by this share.</summary>
    public static Color Lighten(this Color color, float amount) => Color.Lerp(color, Color.White, amount);

    /// <summary>Moves all channels, including alpha, towards black by this share.</summary>
    public static Color Darken(this Color color, float amount) => Color.Lerp(color, Color.Black, amount);

    public static Vector3 ToHSV(this Color color)
    {
        var (hue, saturation, value) = color.ToHsv();
        return new Vector3(hue, saturation, value);
    }
}
