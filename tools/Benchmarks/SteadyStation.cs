using System.Diagnostics;

namespace Hollowmere.Benchmarks;

/// <summary>
/// Measures whether the station runs smoothly while trains come and go, by the processor time of the game's thread for each frame.
/// Other programs on the machine lengthen some frames, too, most of all where the processor draws them. So the frames are compared
/// with a piece of work that is always the same.
/// </summary>
public sealed class SteadyStation : PublishedTopic
{
    const int Trains = 40, SecondsBetween = 3;
    static readonly int Frames = IsTrial ? 30 : 3000;                    // so many that a single long frame does not count
    static readonly TimeSpan Frame = TimeSpan.FromSeconds(1 / 60.0);

    readonly byte[] _page = new byte[1 << 16];

    /// <summary>Plays in a small window, as the processor draws its pixels here.</summary>
    protected override void Play()
    {
        using var traffic = new Traffic(Trains, static train => TimeSpan.FromSeconds(train * SecondsBetween));
        using var game = new PlayedGame(PlayedGame.Window(320, 180), traffic.Player);
        PlayedGame.Play("wait 10", PlayedGame.SteadyFrame);
        List<double> frames = [], own = [], same = [];
        while (frames.Count < Frames)
        {
            long start = Stopwatch.GetTimestamp();
            var drawn = Host.Current.MachineDevice.Drawing;
            frames.Add(Took(PlayedGame.Frame));
            own.Add(frames[^1] - (Host.Current.MachineDevice.Drawing - drawn).TotalMilliseconds);
            same.Add(Took(Work));
            while (Frame - Stopwatch.GetElapsedTime(start) is { Ticks: > 0 } left) Host.Current.Loop.Idle(left);
        }
        double uneven = Longest(frames) / PlayedGame.Median(frames), machine = Longest(same) / PlayedGame.Median(same);
        Print(
            "the 99.9th percentile of frames with trains running in medians / that of the same work again and again", uneven / machine, 1.5,
            $"{Longest(frames):0.0} ms, {uneven:0.0} medians, and {machine:0.0}");
        Print(
            "the 99.9th percentile of what they take but for their drawing / a 60th of a second",
            Longest(own) / Frame.TotalMilliseconds, 0.5,
            $"{Longest(own):0.0} ms, median {PlayedGame.Median(own):0.0}");
    }

    static double Longest(List<double> times) => times.Order().ElementAt((int)(times.Count * 0.999));

    static double Took(Action work)
    {
        var start = ProcessorTime.Now;
        work();
        return (ProcessorTime.Now - start).TotalMilliseconds;
    }

    /// <summary>Does always the same work, which takes about as long as a frame.</summary>
    void Work()
    {
        for (int round = 0; round < 16; round++)
            for (int i = 1; i < _page.Length; i++) _page[i] = (byte)(_page[i - 1] * 31 + i);
    }
}
