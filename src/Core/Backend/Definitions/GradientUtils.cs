namespace Hollowmere;

public static class GradientUtils
{
    /// <summary>Returns the tag that gives the text after it the colours of the gradient.</summary>
    public static string ToRichTextTag(ColorGradient gradient) => $"<gradient=\"{gradient.Name}\">";
}
