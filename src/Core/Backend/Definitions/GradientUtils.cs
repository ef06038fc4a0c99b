namespace Hollowmere;

public static class GradientUtils
{
    /// <summary>Returns the tag from which on a text has the colours of the gradient.</summary>
    public static string ToRichTextTag(ColorGradient gradient) => $"<gradient=\"{gradient.Name}\">";
}
