using System.Diagnostics;

namespace Engine;

/// <summary>
/// How long a frame may paint new pictures. What finds no time is painted in one of the next frames, so that a popup full of
/// them opens without a jerk.
/// </summary>
sealed class PaintTime
{
    static readonly TimeSpan Share = TimeSpan.FromMilliseconds(4);

    TimeSpan _spent;

    /// <summary>The first picture of a frame may take as long as it likes.</summary>
    public bool Left => _spent < Share;

    public void Begin() => _spent = default;

    public void Spend(long since) => _spent += Stopwatch.GetElapsedTime(since);
}
