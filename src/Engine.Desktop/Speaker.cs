using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>The sound card. It is opened in the background, since that may take a while; without one the game runs silently.</summary>
sealed unsafe class Speaker : IDisposable
{
    const int FloatBits = 32, Channels = 2, PairsAtATime = 1024;

    /// <summary>Static because raylib's callback can't carry a reference. A process has only one sound card.</summary>
    static SoundFill? _fill;

    Task<bool>? _opening;
    AudioStream _stream;

    /// <summary>Opens the sound card. The result is false when there is none.</summary>
    public Task<bool> Open(SoundFill fill)
    {
        _fill = fill;
        return _opening ??= Task.Run(Open);
    }

    public static SoundSamples Read(string file)
    {
        var wave = Raylib.LoadWave(file);
        if (wave.Data == null) throw new InvalidDataException($"{file} is no sound.");
        Raylib.WaveFormat(&wave, (int)wave.SampleRate, 16, (int)wave.Channels);
        short[] samples = new ReadOnlySpan<short>(wave.Data, (int)(wave.SampleCount * wave.Channels)).ToArray();
        var read = new SoundSamples(samples, (int)wave.Channels, (int)wave.SampleRate);
        Raylib.UnloadWave(wave);
        return read;
    }

    bool Open()
    {
        AlsaLog.Silence();
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady())
        {
            Logger.Default.Tell("There is no sound card: the game plays without sound.");
            return false;
        }
        Raylib.SetAudioStreamBufferSizeDefault(PairsAtATime);
        _stream = Raylib.LoadAudioStream(44100, FloatBits, Channels);
        Raylib.SetAudioStreamCallback(_stream, &Fill);
        Raylib.PlayAudioStream(_stream);
        return true;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint pairs) => _fill?.Invoke(new Span<float>(buffer, (int)pairs * Channels));

    public void Dispose()
    {
        _opening?.Wait();
        if (_opening != null && Raylib.IsAudioDeviceReady())
        {
            Raylib.UnloadAudioStream(_stream);
            Raylib.CloseAudioDevice();
        }
        _fill = null;
    }
}

/// <summary>Silences ALSA, the sound library of Linux: without a sound card it writes pages to the error stream.</summary>
static unsafe class AlsaLog
{
    public static void Silence()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libasound.so.2", out nint library)) return;
        if (!NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out nint set)) return;
        ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<sbyte*, int, sbyte*, int, sbyte*, void>, int>)set)(&Forget);
    }

    /// <summary>ALSA passes more arguments after the format; they needn't be read.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Forget(sbyte* file, int line, sbyte* function, int error, sbyte* format) { }
}
