/*
 * Counts frames and the longest gap between two of them over at least half a second, then writes
 * the text and starts counting anew.
 */
namespace Hollowmere.DevTools;

/// <summary>Shows the frame rate, and what is drawn in a frame.</summary>
public sealed class FrameRateMonitor : Behaviour
{
    const double Period = 0.5;

    [Wire] Text _text = null!;

    double _since, _last, _longest;
    int _frames;
    /// <summary>
    /// Read only when a period ends, so a switch shows up to about half a second later.
    /// </summary>
    bool _isShort;

    /// <summary>Switches between the frame rate alone and all of the numbers.</summary>
    public void ToggleModes() => _isShort = !_isShort;

    /// <summary>
    /// Without this, the time spent disabled would count as one long frame.
    /// </summary>
    protected override void WhenEnabled() => Begin(Clock.Real);

    protected override void EveryFrame()
    {
        double now = Clock.Real;
        (_longest, _last, _frames) = (Math.Max(_longest, now - _last), now, _frames + 1);
        if (now - _since < Period) return;
        // 30 frames in 0.5 seconds give 60.
        string frames = string.Create(
            CultureInfo.InvariantCulture, $"{_frames / (now - _since):0} frames a second, the longest {_longest * 1000:0} ms");
        _text.Value = _isShort ? frames : frames + '\n' + Contents();
        Begin(now);
    }

    static string Contents()
    {
        var world = Host.Current.Get<WorldPainter>();
        // Whole-number division drops the rest, so 1999 triangles show as 1k.
        return string.Create(
            CultureInfo.InvariantCulture,
            $"""
             {world.DrawCalls} draw calls, {world.Triangles / 1000:N0}k triangles
             {GC.GetTotalMemory(false) >> 20} MB
             """);
    }

    void Begin(double now) => (_since, _last, _longest, _frames) = (now, now, 0, 0);
}
