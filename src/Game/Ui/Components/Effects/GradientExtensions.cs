namespace Hollowmere.Ui;

public static class GradientExtensions
{
    /// <summary>Shows colours from a definition, such as those of a rarity or an article.</summary>
    public static void SetColors(this FourwayGradient gradient, FourWayGradientData colors) =>
        gradient.SetColors(colors.TopLeft, colors.TopRight, colors.BottomLeft, colors.BottomRight);

    public static void SetTopLeftToBottomRight(this FourwayGradient gradient, Color topLeft, Color bottomRight) =>
        gradient.SetColors(topLeft, Between(topLeft, bottomRight), Between(topLeft, bottomRight), bottomRight);

    public static void SetTopRightToBottomLeft(this FourwayGradient gradient, Color topRight, Color bottomLeft) =>
        gradient.SetColors(Between(topRight, bottomLeft), topRight, bottomLeft, Between(topRight, bottomLeft));

    static Color Between(Color a, Color b) => Color.Lerp(a, b, 0.5f);
}
