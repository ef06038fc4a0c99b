namespace Hollowmere.Ui;

/// <summary>A strip with two ends. The unit in the middle is the chosen one.</summary>
public sealed class SnapScrollHorizontalBehaviour : SnappingStrip
{
    bool _runs;
    Action? _onScrollStopped;

    /// <summary>The row of the units.</summary>
    [Wire]
    public LineLayout? ElementsLayoutGroup { get; set; }

    /// <summary>Moves the place of the chosen unit away from the middle.</summary>
    [Wire]
    public int CustomSnapPosition { get; set; }

    public float Spacing => ElementsLayoutGroup?.Gap ?? 0;

    float SnapCenter => CustomSnapPosition + Object.Rect!.Size.X / 2;
    float PositionOf(int unit) => SnapCenter - (UnitWidth + Spacing) * unit - UnitWidth / 2;

    protected override float Way => PositionOf(Target) - Position;
    protected override int Nearest =>
        Math.Clamp((int)MathF.Round((SnapCenter - Position - UnitWidth / 2) / (UnitWidth + Spacing)), 0, Math.Max(0, UnitCount - 1));

    /// <summary>Eases to a unit. The callback is called as soon as the strip is on its way, not when it has arrived.</summary>
    public void ScrollToTargetIndex(int index, Action? onScrollStopped = null)
    {
        SetTargetIndex(index);
        (_runs, _onScrollStopped) = (false, onScrollStopped);
    }

    public void SetTargetIndex(int index) => Target = Math.Clamp(index, 0, Math.Max(0, UnitCount - 1));

    protected override void Released() => (_runs, _onScrollStopped) = (true, null);

    protected override void Go(float time)
    {
        if (_runs)
        {
            float start = SnapCenter - UnitWidth / 2, end = PositionOf(UnitCount - 1);
            _runs = RunOut(time) && Position <= start && Position >= end;
            Target = Nearest;
            return;
        }
        EaseToTarget(time);
        var called = _onScrollStopped;
        _onScrollStopped = null;
        called?.Invoke();
    }
}
