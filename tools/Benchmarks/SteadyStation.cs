using System.Diagnostics;
using Engine.Desktop;

namespace Hollowmere.Benchmarks;

/// <summary>
/// Whether the station runs without a jerk while trains come and go: the processor time of the game's thread for each frame of a minute,
/// with its drawing and without. What else runs on the machine lengthens some frames too: a piece of work that is always the same shows
/// by how much.
/// </summary>
public sealed class SteadyStation : PublishedTopic
{
    const int Trains = 20, SecondsBetween = 3;
    static readonly TimeSpan Minute = TimeSpan.FromMinutes(1);

    readonly byte[] _page = new byte[1 << 16];

    protected override void Play()
    {
        Watch("with trains running", new DesktopDevice("Benchmark"));
        Watch("that are not drawn", new HeadlessDevice());
    }

    void Watch(string which, IDevice device)
    {
        using var traffic = new Traffic(Trains, static train => TimeSpan.FromSeconds(train * SecondsBetween));
        using var game = new PlayedGame(device, traffic.Player);
        PlayedGame.Play("wait 10", PlayedGame.SteadyFrame);
        List<double> frames = [], same = [];
        long begin = Stopwatch.GetTimestamp();
        while (Stopwatch.GetElapsedTime(begin) < Minute)
        {
            long start = Stopwatch.GetTimestamp();
            frames.Add(Took(PlayedGame.Frame));
            same.Add(Took(Work));
            for (double left; (left = 1 / 60.0 - Stopwatch.GetElapsedTime(start).TotalSeconds) > 0;)
                Host.Current.Loop.Rest(TimeSpan.FromSeconds(left));
        }
        var (median, longest) = (PlayedGame.Median(frames), Longest(frames));
        Print(
            $"the 99.9th percentile of frames {which} / their median", longest / median, 1.5,
            $"{longest:0.0} ms and {median:0.0}; {Longest(same) / PlayedGame.Median(same):0.0} for the same work again and again");
    }

    static double Longest(List<double> times) => times.Order().ElementAt((int)(times.Count * 0.999));

    static double Took(Action work)
    {
        var start = ProcessorTime.Now;
        work();
        return (ProcessorTime.Now - start).TotalMilliseconds;
    }

    /// <summary>About as long as a frame.</summary>
    void Work()
    {
        for (int round = 0; round < 16; round++)
            for (int i = 1; i < _page.Length; i++) _page[i] = (byte)(_page[i - 1] * 31 + i);
    }
}
