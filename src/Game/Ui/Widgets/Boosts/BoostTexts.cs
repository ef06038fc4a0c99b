/*
 * Decides whether a boost fits a target, and turns its value and remaining time into text. A
 * definition's value is first formatted by its presentation's format, then returned alone or
 * inserted into a translated description.
 */
using Corvane.Qorin.Utils;

namespace Hollowmere.Ui;

/// <summary>Describes boosts to the player.</summary>
public static class BoostTexts
{
    /// <summary>
    /// One shared id is enough: ids 3 and 7 match a boost that affects 7 and 9. Null or empty ids
    /// leave only the category to compare.
    /// </summary>
    public static bool Matches(this BoostData data, BoostTarget target) =>
        data.Definition.Category == target.Category
        && (target.Ids is not { Length: > 0 } ids || ids.Any(data.Definition.AffectedIds.Contains));

    /// <summary>Returns the value of a boost, such as +25%, alone or within its description.</summary>
    public static string Format(this BoostDefinition definition, BoostDescriptionFormat descriptionFormat, PresentationContext context)
    {
        var presentation = definition.Presentation;
        // Percentages are stored as factors: 1.25 becomes +25%, and 0.9 becomes -10%. Without a
        // presentation, the value counts as an addition and is rounded, so 1.25 becomes +1.
        string value = Format(definition.Value, presentation?.Format ?? BoostFormat.Addition).NoBreak();
        return descriptionFormat switch
        {
            BoostDescriptionFormat.Short => context.Localization.Translate(presentation?.ShortDescriptionLocaKey, value),
            BoostDescriptionFormat.Long => context.Localization.Translate(presentation?.DescriptionLocaKey, value),
            _ => value,
        };
    }

    /// <summary>Returns a value as it is shown, such as +5, +25% or 2x.</summary>
    public static string Format(decimal value, BoostFormat format) => format switch
    {
        BoostFormat.Addition => $"{(value > 0 ? "+" : "")}{decimal.Round(value):0}",
        BoostFormat.Percentage => $"{(value > 1 ? "+" : "")}{value - 1:P0}",
        BoostFormat.Multiplier => $"{value:0.##}x",
        _ => value.ToString(CultureInfo.InvariantCulture),
    };

    public static void ShowTimeLeft(this CountdownBehaviour countdown, BoostData boost)
    {
        // An endless boost gets a fixed text and DateTime.MinValue, so its ExpiresAt is not
        // counted down.
        if (boost.IsEndless(countdown.Context.ServerTime)) countdown.Init(DateTime.MinValue, "GUI1681".Translate());
        else countdown.Init(boost.ExpiresAt, "GUI344".Translate());
    }
}
