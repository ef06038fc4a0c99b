namespace Utils;

public static class MathUtils
{
    /// <summary>Maps a value from one range to another. The result is clamped to the new range.</summary>
    public static float Remap(float oldMin, float oldMax, float newMin, float newMax, float value)
    {
        float share = oldMin == oldMax ? 0 : Math.Clamp((value - oldMin) / (oldMax - oldMin), 0, 1);
        return newMin + (newMax - newMin) * share;
    }
}

/// <summary>Rounds to integers. Throws an <see cref="OverflowException"/> if the result does not fit.</summary>
public static class DecimalExtensions
{
    /// <summary>Exact halves go to the even neighbour.</summary>
    public static int RoundToInt(this decimal @decimal) => decimal.ToInt32(decimal.Round(@decimal));
    public static int FloorToInt(this decimal @decimal) => decimal.ToInt32(decimal.Floor(@decimal));
    public static int CeilToInt(this decimal @decimal) => decimal.ToInt32(decimal.Ceiling(@decimal));
}
