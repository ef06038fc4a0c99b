using System.Diagnostics;

namespace Engine;

/// <summary>Fills a buffer with pairs of left and right, <see cref="Mixer.Rate"/> a second. Called on the sound card's thread.</summary>
public delegate void SoundFill(Span<float> pairs);

/// <summary>Mixes all sounds that play. Without a sound card, clips still end when they would.</summary>
sealed class Mixer : IDisposable
{
    public const int Rate = 44100;
    static readonly TimeSpan SoundCardTimeout = TimeSpan.FromSeconds(1);

    /// <summary>Seconds for which music that has ended stays decoded: after a restart the same piece goes on.</summary>
    const double Memory = 15;

    readonly Queue<(Voice Voice, double EndedAt)> _lately = [];
    readonly Host _host = Host.Current;
    readonly Task<bool> _heard;
    volatile Voice[] _voices = [];
    long _lastFill = Stopwatch.GetTimestamp();

    public Mixer()
    {
        _heard = _host.MachineDevice.Listen(Fill);
        _host.Loop.Motions += Follow;
    }

    public Voice Play(AudioClip clip, bool loop = false)
    {
        var voice = new Voice(clip) { Loop = loop };
        var device = _host.MachineDevice;
        Task.Run(async () =>
        {
            if (await _heard) voice.Read(device);
        });
        _voices = [.. _voices, voice];
        return voice;
    }

    internal void Fill(Span<float> pairs)
    {
        Volatile.Write(ref _lastFill, Stopwatch.GetTimestamp());
        pairs.Clear();
        foreach (var voice in _voices) voice.Mix(pairs, Rate);
        foreach (ref float sample in pairs) sample = Math.Clamp(sample, -1, 1);
    }

    void Follow()
    {
        while (_lately.TryPeek(out var oldest) && Clock.Real - oldest.EndedAt > Memory) _lately.Dequeue();
        var voices = _voices;
        if (voices.Length == 0) return;
        bool silent = _heard is { IsCompletedSuccessfully: true, Result: false }
            || Stopwatch.GetElapsedTime(Volatile.Read(ref _lastFill)) > SoundCardTimeout;
        bool ended = false;
        foreach (var voice in voices)
        {
            if (silent) voice.Skip(Clock.Delta);
            ended |= voice.Ended;
            if (voice is { Ended: true, Clip.IsLong: true }) _lately.Enqueue((voice, Clock.Real));
            if (voice is { Ended: true, Problem: { } problem }) Host.Problem($"The sound '{voice.Clip.Name}' cannot be played.", problem);
        }
        if (ended) _voices = Array.FindAll(voices, static voice => !voice.Ended);
    }

    public void Dispose() => _voices = [];
}
