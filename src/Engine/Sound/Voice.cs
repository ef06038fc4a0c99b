namespace Engine;

/// <summary>A clip that is being played. The game's thread sets how it sounds, the sound card's thread reads it.</summary>
sealed class Voice(AudioClip clip)
{
    volatile SoundSamples? _samples;
    volatile bool _paused, _stopping, _ended;
    volatile float _left, _right, _speed = 1;
    readonly Lock _reading = new();                                      // both threads advance the position when a lost card comes back
    float _nowLeft, _nowRight;
    double _at;

    public AudioClip Clip { get; } = clip;
    public bool Loop { get; set; }
    public float Speed { get => _speed; set => _speed = Math.Clamp(value, 0.05f, 8); }
    public bool Paused { get => _paused; set => _paused = value; }
    public bool Ended => _ended;
    public Exception? Problem { get; private set; }

    public void Listen(float left, float right) => (_left, _right) = (left, right);

    /// <summary>Fades within a few milliseconds, so that nothing clicks.</summary>
    public void Stop() => _stopping = true;

    public void Read(IDevice device)
    {
        try
        {
            _samples = Clip.Read(device);
        }
        catch (Exception problem)
        {
            Problem = problem;
            _ended = true;
        }
    }

    /// <summary>Adds the clip's sound to pairs of left and right.</summary>
    public void Mix(Span<float> pairs, int rate)
    {
        using var alone = _reading.EnterScope();
        if (_samples is not { } samples || _paused || _ended) return;
        int count = pairs.Length / 2;
        float left = _stopping ? 0 : _left, right = _stopping ? 0 : _right;
        float stepLeft = (left - _nowLeft) / count, stepRight = (right - _nowRight) / count;
        double step = _speed * samples.Rate / (double)rate;
        Turn(samples.Count);                                             // Skip may have gone beyond the end, before the clip was decoded
        for (int i = 0; i < count && !_ended; i++)
        {
            var (l, r) = At(samples, (int)_at, (float)(_at % 1));
            pairs[i * 2] += l * (_nowLeft += stepLeft);
            pairs[i * 2 + 1] += r * (_nowRight += stepRight);
            _at += step;
            Turn(samples.Count);
        }
        _ended |= _stopping;
    }

    /// <summary>Lets time pass without a sound, while there is no sound card.</summary>
    public void Skip(float seconds)
    {
        using var alone = _reading.EnterScope();
        if (_stopping) _ended = true;
        if (_paused || _ended) return;
        int rate = _samples?.Rate ?? Mixer.Rate;
        _at += seconds * _speed * rate;
        Turn(_samples?.Count ?? Math.Max(1, (int)(Clip.Length * rate)));
    }

    void Turn(int count)
    {
        if (_at < count) return;
        if (Loop) _at %= count;
        else _ended = true;
    }

    /// <summary>Returns a value between two samples. After the last one comes the first, so that a loop has no seam.</summary>
    (float Left, float Right) At(SoundSamples samples, int at, float between)
    {
        int next = at + 1 < samples.Count ? at + 1 : Loop ? 0 : at, last = samples.Channels - 1;
        int a = at * samples.Channels, b = next * samples.Channels;
        short[] data = samples.Data;
        return (Blend(data[a], data[b]), Blend(data[a + last], data[b + last]));

        float Blend(short from, short to) => (from + (to - from) * between) / 32768f;
    }
}
