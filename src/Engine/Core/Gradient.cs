/*
 * Blends between the two keys around a time, and needs the keys in ascending order, since nothing
 * sorts them.
 */
namespace Engine;

public readonly record struct GradientKey(Color Color, float Time);

/// <summary>Colours along a line from 0 to 1.</summary>
public sealed class Gradient(params GradientKey[] keys)
{
    public GradientKey[] Keys { get; } = keys;

    public Color At(float time)
    {
        if (Keys.Length == 0) return Color.White;
        int next = Array.FindIndex(Keys, key => key.Time >= time);
        if (next < 0) return Keys[^1].Color;
        if (next == 0) return Keys[0].Color;
        var (a, b) = (Keys[next - 1], Keys[next]);
        // The divisor is above 0, as a.Time < time <= b.Time. Keys at 0.2 and 0.6 give 0.25 for
        // time 0.3.
        return Color.Lerp(a.Color, b.Color, (time - a.Time) / (b.Time - a.Time));
    }
}
