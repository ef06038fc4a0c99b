namespace Hollowmere.Ui;

/// <summary>
/// An endless strip that spins and stops where it is told. Its content holds the same units three times; it always shows the
/// middle copy, so that nobody sees where it begins again.
/// </summary>
public sealed class RouletteInfiniteScrollBehaviour : SnappingStrip
{
    /// <summary>
    /// The speed at which a spin ends and the strip eases onto its unit: any slower, it would visibly creep from pixel to pixel.
    /// </summary>
    const float SlowestSpin = 100;

    enum State { ScrollToIndex, FreeSpin, InfiniteScrolling, StopRequested, Stopping }

    State _state;
    float _stopScrollAt, _lastDistanceToStop;
    Action? _onScrollStopped;

    [Wire]
    public float Offset { get; set; }
    [Wire]
    public float InfiniteScrollSpeed { get; set; } = 100;

    /// <summary>How fast the strip reaches <see cref="InfiniteScrollSpeed"/>.</summary>
    [Wire]
    public float Acceleration { get; set; } = 2;
    [Wire]
    public float BreakingSoftness { get; set; } = 0.5f;

    /// <summary>The width of one copy.</summary>
    public float BlockWidth => UnitWidth * Units;

    /// <summary>The number of different units.</summary>
    int Units => Math.Max(1, UnitCount / 3);

    /// <summary>The distance to the target, by the shorter way round.</summary>
    protected override float Way => MathF.IEEERemainder(PositionOf(Target) - Position, BlockWidth);
    protected override int Nearest => Turned((int)MathF.Round((-Position - Offset) / UnitWidth));

    /// <summary>How far the strip has to move until the place where it will stop comes by again.</summary>
    float DistanceToStop => Position - _stopScrollAt - BlockWidth * (MathF.Ceiling((Position - _stopScrollAt) / BlockWidth) - 1);

    public void ScrollToTargetIndex(int index) => (_state, Target) = (State.ScrollToIndex, Turned(index));

    /// <summary>Spins the strip until it is told where to stop. The player can't drag it meanwhile.</summary>
    public void StartInfiniteScrolling() => (_state, IsScrollRectActive, Speed) = (State.InfiniteScrolling, false, 0);

    /// <summary>Lets the strip pass the unit once, brake for one more turn, stop a little beside the unit and ease onto it.</summary>
    public void StopInfiniteScrollingAtTargetIndex(int index, Action onScrollStopped)
    {
        (Target, _onScrollStopped, _state) = (Turned(index), onScrollStopped, State.StopRequested);
        _stopScrollAt = PositionOf(Target) + UnitWidth * Rng.Range(0.3f, 0.4f) * (Rng.Range(0, 2) == 0 ? 1 : -1);
        _lastDistanceToStop = DistanceToStop;
    }

    /// <summary>Moves the strip to its target at once, without a spin.</summary>
    public void SnapToCurrentTarget()
    {
        Position += Way;
        (_state, Speed) = (State.Stopping, 0);
    }

    protected override void Released() => _state = State.FreeSpin;

    protected override void Go(float time)
    {
        if (_state == State.ScrollToIndex) EaseToTarget(time);
        else if (_state == State.FreeSpin)
        {
            if (!RunOut(time)) ScrollToTargetIndex(Nearest);
        }
        else Spin(time);
        Position -= BlockWidth * MathF.Floor((Position + Offset) / BlockWidth + 2);      // back to the middle copy
        _lastDistanceToStop = DistanceToStop;                                             // measured after the jump, which may round it
    }

    void Spin(float time)
    {
        if (_state == State.Stopping) Speed = Braked(time);
        else Speed += (MathF.Abs(InfiniteScrollSpeed) - Speed) * Math.Clamp(Acceleration * time, 0, 1);
        Position -= Speed * time;
        if (_state == State.StopRequested && DistanceToStop > _lastDistanceToStop) _state = State.Stopping;
        else if (_state == State.Stopping && Speed <= SlowestSpin) Stop();
    }

    /// <summary>
    /// Returns the speed after braking. The strip brakes a little harder than it needs to, and so stops a little too early.
    /// </summary>
    float Braked(float time)
    {
        float left = DistanceToStop, speed = Speed - Speed * Speed / (2 * left) * (BreakingSoftness + 1) * time;
        return left > _lastDistanceToStop ? 0 : speed;
    }

    void Stop()
    {
        _state = State.ScrollToIndex;
        var called = _onScrollStopped;
        _onScrollStopped = null;
        called?.Invoke();
    }

    float PositionOf(int unit) => -UnitWidth * unit - Offset;
    int Turned(int index) => (index % Units + Units) % Units;
}
