namespace Hollowmere.Ui;

/// <summary>
/// A strip of pictures of equal width, the units. After the player has dragged the strip, it runs on for a while and comes to rest on a
/// unit.
/// </summary>
public abstract class SnappingStrip : Behaviour, IDragBegin, IDrag, IDragEnd
{
    const float LongestStep = 0.1f, SlowestRun = 20;

    /// <summary>
    /// The lowest speed at which the strip eases onto a unit, in canvas units per second: any slower, it would visibly creep from pixel to
    /// pixel.
    /// </summary>
    const float SlowestEnd = 90;

    [Wire] UiRect _content = null!;

    int _reported = -1;
    float _dragged;

    [Wire]
    public float UnitWidth { get; set; } = 350;
    [Wire]
    public int UnitCount { get; set; } = 5;

    /// <summary>How fast the strip eases onto a unit.</summary>
    [Wire]
    public float SnapEasingSpeed { get; set; } = 5;

    /// <summary>The share of its speed that the strip loses per second after the player has let go of it.</summary>
    [Wire]
    public float FreeSpinDeceleration { get; set; } = 0.1f;

    /// <summary>The distance from its target at which the strip counts as arrived.</summary>
    [Wire]
    public float Threshold { get; set; } = 0.5f;

    /// <summary>Whether the player can drag the strip.</summary>
    public bool IsScrollRectActive { get; set; } = true;

    /// <summary>Raised when the strip comes to rest on another unit than before.</summary>
    public event Action<int>? OnSnapPositionChanged;
    public event Action? OnDragStarted;

    public bool IsDragging { get; private set; }

    protected int Target { get; set; }
    protected UiRect Content => _content;
    protected float Position
    {
        get => _content.AnchoredPosition.X;
        set => _content.AnchoredPosition = _content.AnchoredPosition with { X = value };
    }

    /// <summary>The speed of the strip, in canvas units per second; positive towards higher indices.</summary>
    protected float Speed { get; set; }

    /// <summary>The distance that is left to the target.</summary>
    protected abstract float Way { get; }

    protected abstract int Nearest { get; }

    /// <summary>Lets the strip report where it stops next, even if that is the same unit as before.</summary>
    public void InvalidateCallbackState() => _reported = -1;

    public void OnBeginDrag(PointerEvent e)
    {
        if (!IsScrollRectActive) return;
        (IsDragging, _dragged, Speed) = (true, 0, 0);
        OnDragStarted?.Invoke();
    }

    public void OnDrag(PointerEvent e)
    {
        if (!IsDragging) return;
        float way = e.Delta.X / _content.WorldScale.X;
        Position += way;
        _dragged += way;
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (!IsDragging) return;
        IsDragging = false;
        Released();
    }

    protected abstract void Released();

    /// <summary>Called in every frame in which the player doesn't drag the strip.</summary>
    protected abstract void Go(float time);

    protected sealed override void EveryFrame()
    {
        if (!IsDragging) Go(MathF.Min(Clock.Delta, LongestStep));
        else if (Clock.Delta > 0) (Speed, _dragged) = (-_dragged / Clock.Delta, 0);
    }

    /// <summary>Moves the strip towards its target like a critically damped spring, which doesn't run past it.</summary>
    protected void EaseToTarget(float time)
    {
        float way = Way;
        Speed -= (way * SnapEasingSpeed + Speed) * Math.Clamp(4 * SnapEasingSpeed * time, 0, 1);
        float step = -Speed * time;
        if (MathF.Abs(step) < SlowestEnd * time) step = MathF.CopySign(SlowestEnd * time, way);
        if (MathF.Abs(way) > MathF.Abs(step)) Position += step;
        else (Position, Speed) = (Position + way, 0);
        if (MathF.Abs(way) <= Threshold && _reported != Target) OnSnapPositionChanged?.Invoke(_reported = Target);
    }

    /// <summary>Lets the strip run on and slow down. Returns false once it is slow enough to come to rest.</summary>
    protected bool RunOut(float time)
    {
        Speed -= Speed * Math.Clamp(FreeSpinDeceleration * time, 0, 1);
        Position -= Speed * time;
        return MathF.Abs(Speed) >= SlowestRun;
    }
}
