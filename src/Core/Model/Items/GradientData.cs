/*
 * Holds colour gradients as immutable values, either with two ends or with one colour per corner.
 * The two-colour form can be parsed from content text, and its default supplies the corners of the
 * four-way default.
 */
namespace Hollowmere.Models;

public readonly record struct GradientData(Color From, Color To)
{
    public static readonly GradientData Default = new(new Color(1f, 1f, 1f, 1f), new Color(0f, 0f, 0f, 1f));

    /// <summary>Reads the two colours that content writes, such as "#FFE07A #FF9B2B".</summary>
    public static GradientData Parse(string text) => Values.Words(text) is [var from, var to]
        ? new(Palette.Read(from), Palette.Read(to))
        : throw new FormatException($"'{text}' is no gradient: write two colours");
}

/// <summary>A colour for each corner.</summary>
public readonly record struct FourWayGradientData(Color TopLeft, Color TopRight, Color BottomLeft, Color BottomRight)
{
    /// <summary>
    /// White at top left and bottom right, black at the other two corners.
    /// </summary>
    public static readonly FourWayGradientData Default =
        new(GradientData.Default.From, GradientData.Default.To, GradientData.Default.To, GradientData.Default.From);

    public FourWayGradientData(Color color) : this(color, color, color, color) { }

    public FourWayGradientData Darken(float amount) =>
        new(Darken(TopLeft, amount), Darken(TopRight, amount), Darken(BottomLeft, amount), Darken(BottomRight, amount));

    /// <summary>
    /// An amount of 0 keeps the colour, 0.5 goes halfway and 1 gives black.
    /// </summary>
    static Color Darken(Color color, float amount) => Color.Lerp(color, Color.Black, amount);
}
