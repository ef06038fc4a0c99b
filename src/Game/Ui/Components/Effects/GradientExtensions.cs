using Corvane.Common.Utils;
using Hollowmere.Models;

namespace Hollowmere.Ui;

public static class GradientExtensions
{
    /// <summary>As a table gives them: those of a rarity, an article.</summary>
    public static void Show(this FourwayGradient gradient, FourWayGradientData colors) =>
        gradient.SetColors(colors.TopLeft, colors.TopRight, colors.BottomLeft, colors.BottomRight);
}
