/*
 * Wraps functions of one number as easing objects and offers a ready set, which Find looks up by
 * name. For each family one shape is written out, and Out and InOut derive the mirrored and the
 * two-sided form from it. At calls the wrapped function without clamping t or the result. Static
 * fields are set from top to bottom, so a shape must stand above those derived from it, and all of
 * them above ByName.
 */
using System.Reflection;

namespace Engine;

/// <summary>An easing function, by which a change speeds up and slows down. It maps a share of the time to a share of the way.</summary>
public sealed class Ease
{
    readonly Func<float, float> _shape;

    public Ease(Func<float, float> shape) => _shape = shape;

    public float At(float t) => _shape(t);

    public static implicit operator Ease(Curve curve) => new(curve.At);

    public static readonly Ease Linear = new(t => t);

    public static readonly Ease SineIn = new(t => 1 - MathF.Cos(t * MathF.PI / 2));
    public static readonly Ease SineOut = Out(SineIn);
    public static readonly Ease SineInOut = InOut(SineIn);

    public static readonly Ease QuadIn = new(t => t * t);
    public static readonly Ease QuadOut = Out(QuadIn);
    public static readonly Ease QuadInOut = InOut(QuadIn);

    public static readonly Ease CubicIn = new(t => t * t * t);
    public static readonly Ease CubicOut = Out(CubicIn);
    public static readonly Ease CubicInOut = InOut(CubicIn);

    public static readonly Ease QuartIn = new(t => t * t * t * t);
    public static readonly Ease QuartOut = Out(QuartIn);
    public static readonly Ease QuartInOut = InOut(QuartIn);

    public static readonly Ease QuintIn = new(t => t * t * t * t * t);
    public static readonly Ease QuintOut = Out(QuintIn);
    public static readonly Ease QuintInOut = InOut(QuintIn);

    /// <summary>
    /// Without the cut at 0 the curve would start at 2^-10, about 0.001, and not at rest.
    /// </summary>
    public static readonly Ease ExpoIn = new(t => t <= 0 ? 0 : MathF.Pow(2, 10 * t - 10));
    public static readonly Ease ExpoOut = Out(ExpoIn);
    public static readonly Ease ExpoInOut = InOut(ExpoIn);

    const float Swing = 1.70158f;                                        // goes beyond the end by a tenth, and comes back

    public static readonly Ease BackIn = new(t => t * t * ((Swing + 1) * t - Swing));
    public static readonly Ease BackOut = Out(BackIn);
    public static readonly Ease BackInOut = InOut(BackIn);

    public static readonly Ease BounceOut = new(Bounce);
    public static readonly Ease BounceIn = Out(BounceOut);
    public static readonly Ease BounceInOut = InOut(BounceIn);

    /// <summary>
    /// Takes in each public static field, so one of another type would make the cast fail. Names
    /// match by exact case.
    /// </summary>
    static readonly Dictionary<string, Ease> ByName = typeof(Ease).GetFields(BindingFlags.Public | BindingFlags.Static)
        .ToDictionary(field => field.Name, field => (Ease)field.GetValue(null)!);

    public static IEnumerable<string> Names => ByName.Keys;
    public static Ease? Find(string name) => ByName.GetValueOrDefault(name);

    /// <summary>Returns the same easing function run backwards.</summary>
    static Ease Out(Ease ease) => new(t => 1 - ease.At(1 - t));

    /// <summary>
    /// With QuadIn, 0.25 gives 0.5 * 0.5 / 2 = 0.125, and 0.75 gives 1 - 0.125 = 0.875; both halves
    /// meet at 0.5.
    /// </summary>
    static Ease InOut(Ease ease) => new(t => t < 0.5f ? ease.At(2 * t) / 2 : 1 - ease.At(2 - 2 * t) / 2);

    static float Bounce(float t)
    {
        const float height = 7.5625f, width = 2.75f;
        // Picks one of four parabolas by its lowest point, middle / width, and its height there,
        // rest. Neighbours meet at 1: the second arc ends 0.5 / 2.75 from its middle, where 7.5625
        // * (0.5 / 2.75)² + 0.75 = 1.
        float middle = t < 1 / width ? 0 : t < 2 / width ? 1.5f : t < 2.5f / width ? 2.25f : 2.625f;
        float rest = t < 1 / width ? 0 : t < 2 / width ? 0.75f : t < 2.5f / width ? 0.9375f : 0.984375f;
        return height * (t - middle / width) * (t - middle / width) + rest;
    }
}
