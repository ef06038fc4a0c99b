using System.Buffers.Binary;

namespace Engine;

/// <summary>A decoded sound: 16 bits a sample, those of left and right in turns when there are two channels.</summary>
public sealed record SoundSamples(short[] Data, int Channels, int Rate)
{
    public int Count => Data.Length / Channels;
}

/// <summary>A sound or a piece of music. It is decoded when it is first heard; long ones don't stay in memory afterwards.</summary>
public sealed class AudioClip : EngineObject
{
    const float Long = 20;

    readonly WeakReference<SoundSamples?> _lately = new(null);
    readonly Lock _reading = new();
    SoundSamples? _kept;

    internal AudioClip(string address, string file) => (Name, File, Length) = (address, file, SoundFile.Length(file));

    internal string File { get; }

    /// <summary>The length in seconds.</summary>
    public float Length { get; }

    internal bool IsLong => Length >= Long;

    /// <summary>Decodes the clip, on a worker thread. If another thread is decoding it, this one waits for that.</summary>
    internal SoundSamples Read(IDevice device)
    {
        using var alone = _reading.EnterScope();
        if (_kept != null) return _kept;
        if (_lately.TryGetTarget(out var known)) return known;
        var read = device.ReadSound(File);
        _lately.SetTarget(read);
        if (!IsLong) _kept = read;
        return read;
    }

    internal override void Leave()
    {
        _kept = null;
        base.Leave();
    }
}

sealed class AudioKind : AssetKind<AudioClip>
{
    public override IReadOnlyList<string> Folders => ["sounds", "music"];
    public override IReadOnlyList<string> Extensions => [".ogg", ".wav"];

    protected override AudioClip Read(AssetFile file) => new(file.Address, file.Path);
}

/// <summary>Reads from a sound file how long it lasts, which takes no decoding.</summary>
static class SoundFile
{
    public static float Length(string file)
    {
        byte[] data = File.ReadAllBytes(file);
        return (file.EndsWith(".wav", StringComparison.Ordinal) ? Wave(data) : Ogg(data))
            ?? throw new ContentException($"{file} is no sound.");
    }

    /// <summary>Returns the length of an Ogg file: its last page tells the number of samples, its first packet their rate.</summary>
    static float? Ogg(ReadOnlySpan<byte> data)
    {
        int first = data.IndexOf("\u0001vorbis"u8), last = data.LastIndexOf("OggS"u8);
        if (first < 0 || first + 16 > data.Length || last < 0 || last + 14 > data.Length) return null;
        int rate = BinaryPrimitives.ReadInt32LittleEndian(data[(first + 12)..]);
        return rate <= 0 ? null : BinaryPrimitives.ReadInt64LittleEndian(data[(last + 6)..]) / (float)rate;
    }

    static float? Wave(ReadOnlySpan<byte> data)
    {
        int format = data.IndexOf("fmt "u8), samples = data.IndexOf("data"u8);
        if (format < 0 || samples < 0 || format + 20 > data.Length || samples + 8 > data.Length) return null;
        int bytesPerSecond = BinaryPrimitives.ReadInt32LittleEndian(data[(format + 16)..]);
        return bytesPerSecond <= 0 ? null : BinaryPrimitives.ReadInt32LittleEndian(data[(samples + 4)..]) / (float)bytesPerSecond;
    }
}
