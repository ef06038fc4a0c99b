namespace Engine;

/// <summary>How the interface answered a click, in frames from that in which the button went up.</summary>
public sealed class ClickResponse
{
    const int Rest = 20, Longest = 180;

    int _last;

    internal ClickResponse(string target, double at) => (Target, At) = (target, at);

    public string Target { get; }

    /// <summary>Seconds of game time.</summary>
    public double At { get; }

    /// <summary>Frames until any part of the interface looked different.</summary>
    public int FirstChange { get; private set; }

    /// <summary>Frames until nothing large moved or faded any more.</summary>
    public int Complete { get; private set; }

    /// <summary>Frames until no picture was missing any more.</summary>
    public int LastPicture { get; private set; }

    /// <summary>The processor time of the slowest frame, without drawing, which is the graphics chip's work.</summary>
    public TimeSpan SlowestFrameTime { get; private set; }
    public int SlowestFrame { get; private set; }

    /// <summary>Whether the response is over: nothing has changed for a while, or it has taken too long.</summary>
    internal bool Over => _last - Math.Max(Complete, LastPicture) > Rest || _last > Longest;

    internal void Add(float changed, bool painted, TimeSpan took)
    {
        const float Something = 0.0002f, Large = 0.01f;
        if (FirstChange == 0 && changed > Something) FirstChange = _last;
        if (changed > Large) Complete = _last;
        if (!painted) LastPicture = _last + 1;
        if (took > SlowestFrameTime) (SlowestFrameTime, SlowestFrame) = (took, _last);
        _last++;
    }

    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture,
        $"{At,7:0.00} s  first change {FirstChange,2}, window {Complete,3}, last picture {LastPicture,3}, worst frame {SlowestFrameTime.TotalMilliseconds,5:0.0} ms ({SlowestFrame})  {Target}");
}
