using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// The sound card. It is opened beside the game, which may take a while; where there is none, the game runs without sound.
/// </summary>
sealed unsafe class Speaker : IDisposable
{
    const int FloatBits = 32, Channels = 2, PairsAtATime = 1024;

    /// <summary>raylib's callback has no room for a reference, and there is one sound card in a process.</summary>
    static SoundFill? _fill;

    Task<bool>? _opening;
    AudioStream _stream;

    /// <summary>False when there is none.</summary>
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

/// <summary>Linux' sound library writes pages to the error stream where there is no sound card.</summary>
static unsafe class AlsaLog
{
    public static void Silence()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libasound.so.2", out nint library)) return;
        if (!NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out nint set)) return;
        ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<sbyte*, int, sbyte*, int, sbyte*, void>, int>)set)(&Forget);
    }

    /// <summary>What follows the format is left where it lies.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Forget(sbyte* file, int line, sbyte* function, int error, sbyte* format) { }
}
