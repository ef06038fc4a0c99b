namespace Utils.Extensions.Math;

/// <summary>Functions for a single component of a vector.</summary>
static class Scalar
{
    /// <summary>Never throws. If the bounds are reversed, a value below the minimum gives the minimum; NaN stays NaN.</summary>
    public static T Clamp<T>(T value, T min, T max) where T : IComparisonOperators<T, T, bool> =>
        value < min ? min : value > max ? max : value;

    public static bool IsInside(int value, int from, int size) =>
        value >= System.Math.Min(from, from + size) && value < System.Math.Max(from, from + size);

    /// <summary>Whether two ranges share more than an end.</summary>
    public static bool Overlap<T>(T min, T max, T otherMin, T otherMax) where T : IComparisonOperators<T, T, bool> =>
        !(max <= otherMin || min >= otherMax);

    public static int Abs(int value) => value < 0 ? unchecked(-value) : value;
}
