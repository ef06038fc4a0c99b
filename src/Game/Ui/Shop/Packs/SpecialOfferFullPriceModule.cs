using System.Text.RegularExpressions;

namespace Hollowmere.Ui;

/// <summary>Shows what the pack would cost in the store without the discount on its badge, struck through.</summary>
public sealed partial class SpecialOfferFullPriceModule : SpecialOfferPackModule
{
    const decimal Step = 0.05m;

    [Wire] Text _fullPriceText = null!;
    [Wire] Stylesheet _stylesheet = null!;

    /// <summary>
    /// Returns the price without the discount. A badge of -40 means that the price was reduced by 40 per cent, one of +20 that the pack
    /// contains 20 per cent more. Null if the badge says neither.
    /// </summary>
    public static decimal? GetFullPrice(decimal price, string? badgeText)
    {
        if (!int.TryParse(WholeNumber().Match(badgeText ?? "").Value, CultureInfo.InvariantCulture, out int percent)
            || percent is 0 or <= -100)
            return null;
        decimal factor = (100 + percent) / 100m;
        return decimal.Round((percent < 0 ? price / factor : price * factor) / Step, MidpointRounding.ToEven) * Step;
    }

    protected override void OnInit()
    {
        decimal? full = ProductReference == null ? null : GetFullPrice(ProductReference.GetPrice(), Context.ParseOrTranslate(Pack.Definition.UiBadgeText));
        _fullPriceText.ShowIfNotEmpty(
            full?.ToString("N2", CultureInfo.InvariantCulture).Strikethrough(_stylesheet.GetColor(TextColor.Negative)));
    }

    [GeneratedRegex(@"[+-]?\d+")]
    private static partial Regex WholeNumber();
}
