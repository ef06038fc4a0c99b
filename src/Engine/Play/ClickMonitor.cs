using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Measures how the interface answers each click, while it lives.</summary>
public sealed class ClickMonitor : IDisposable
{
    readonly Host _host = Host.Current;
    readonly Interface _interface = Host.Current.Get<Interface>();
    readonly Hands _hands = Host.Current.Get<Hands>();
    Dictionary<int, int> _before = [], _now = [];
    readonly List<ClickResponse> _answers = [];
    TimeSpan _start, _drawing;
    int _version = -1;

    public ClickMonitor()
    {
        _host.Loop.Begins += Begin;
        _host.Loop.Draw += See;
    }

    public IReadOnlyList<ClickResponse> Answers => _answers;

    /// <summary>The processor time of the longest frame, whether somebody clicked or not.</summary>
    public TimeSpan SlowestFrameTime { get; private set; }

    public void Dispose()
    {
        _host.Loop.Begins -= Begin;
        _host.Loop.Draw -= See;
    }

    void Begin() => (_start, _drawing) = (ProcessorTime.Now, _host.MachineDevice.Drawing);

    void See()
    {
        var took = ProcessorTime.Now - _start - (_host.MachineDevice.Drawing - _drawing);
        if (_start == default) return;                                   // the monitor was created during this frame and missed its start
        if (took > SlowestFrameTime) SlowestFrameTime = took;
        if (!_hands.Now.Left && _hands.LeftWasDown) _answers.Add(new(Clicked(), Clock.Now));
        float changed = Changed();
        if (_answers.Count > 0 && !_answers[^1].Over) _answers[^1].Add(changed, Painted(), took);
    }

    /// <summary>
    /// Whether no picture is missing. Canvases in the world don't count: a poster that changes there now and then is no answer to a click.
    /// </summary>
    bool Painted()
    {
        foreach (var canvas in _interface.Canvases)
        {
            if (canvas.Sheet == null && canvas.Picture.Waits) return false;
        }
        return true;
    }

    string Clicked() =>
        _interface.Pointer.Event.Target is { } met && met.Alive()
            ? string.Join('/', (Visibility.Handler(met) ?? met).Path.Split('/').TakeLast(2)) : "";

    /// <summary>The share of the window on which the interface looks different from the last frame.</summary>
    float Changed()
    {
        if (_interface.Picture.Version == _version) return 0;
        _version = _interface.Picture.Version;
        float area = 0;
        var quads = CollectionsMarshal.AsSpan(_interface.Picture.Vertices);
        _now.Clear();
        for (int i = 0; i < quads.Length; i += 4)
        {
            int look = Look(quads.Slice(i, 4));
            CollectionsMarshal.GetValueRefOrAddDefault(_now, look, out _)++;
            ref int known = ref CollectionsMarshal.GetValueRefOrNullRef(_before, look);
            if (!Unsafe.IsNullRef(ref known) && known > 0) known--;
            else area += Area(quads.Slice(i, 4));
        }
        (_before, _now) = (_now, _before);
        return area / (_interface.Window.X * (float)_interface.Window.Y);
    }

    static int Look(ReadOnlySpan<UiVertex> quad)
    {
        var look = new HashCode();
        look.AddBytes(MemoryMarshal.AsBytes(quad));
        return look.ToHashCode();
    }

    float Area(ReadOnlySpan<UiVertex> quad)
    {
        Vector2 low = quad[0].Position, high = low;
        foreach (var corner in quad) (low, high) = (Vector2.Min(low, corner.Position), Vector2.Max(high, corner.Position));
        var size = Vector2.Min(high, _interface.Window) - Vector2.Max(low, default);
        return MathF.Max(0, size.X) * MathF.Max(0, size.Y);
    }
}
