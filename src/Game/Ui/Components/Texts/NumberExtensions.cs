namespace Hollowmere.Ui;

/// <param name="Format">The .NET format of the shortened number.</param>
/// <param name="MaxExponent">If 3 or more: the power of ten by which the number is shortened, instead of the fitting one.</param>
/// <param name="FloorResult">Whether the shortened number is rounded down to a whole number.</param>
public readonly record struct HumanizeParameters(string Format, int MaxExponent = 0, bool FloorResult = false)
{
    public static readonly HumanizeParameters Empty = new("0.00");
}

/// <summary>Shortens large numbers: 15K, 2M.</summary>
public static class NumberExtensions
{
    const int MinExponent = 3;
    const string Symbols = " KMGTPEZY";

    public static string Humanize(this int number, bool floorResult) => number.Humanize("0.00", floorResult);

    public static string Humanize(this int number, string format, bool floorResult) =>
        ((float)number).Humanize(new HumanizeParameters(format, FloorResult: floorResult));

    public static string Humanize(this float number, HumanizeParameters? parameters = null)
    {
        var wish = parameters ?? HumanizeParameters.Empty;
        int group = wish.MaxExponent >= MinExponent ? wish.MaxExponent / 3 : (int)MathF.Floor((float)Math.Log10(number) / 3);
        return Write(number, group, wish.Format, wish.FloorResult);
    }

    public static string Humanize(this double number, string format = "0.00")
    {
        int group = 0;
        for (double rest = number; rest >= 1000; rest /= 1000) group++;
        return Write(number, group, format, floor: false);
    }

    /// <summary>Returns a percentage as the player's language writes it.</summary>
    public static string Percent(this int number) => $"{number / 100m:P0}";

    /// <summary>Raises a number to a power. For exponents below 0, returns the number itself.</summary>
    public static int Pow(this int number, int exponent)
    {
        if (exponent == 0) return 1;
        int power = number;
        for (int i = 1; i < exponent; i++) power *= number;
        return power;
    }

    static string Write(double number, int group, string format, bool floor)
    {
        bool isShort = number >= 1000;
        double value = isShort ? number / Math.Pow(1000, group) : number;
        string text = (floor ? Math.Floor(value) : value).ToString(format, CultureInfo.CurrentCulture);
        return isShort ? text + SymbolOf(group) : text;
    }

    static char SymbolOf(int group) => group < Symbols.Length ? Symbols[group] : (char)('a' + group - Symbols.Length);
}
