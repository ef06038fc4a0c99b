namespace Utils;

/// <summary>
/// Keeps a panel within the safe area of the screen. On a side that is switched off the panel extends to the edge of the screen.
/// </summary>
public sealed class UISafeAreaAwareBehaviour : Behaviour
{
    [Wire] bool _leftEdge = true, _rightEdge = true, _topEdge = true, _bottomEdge = true;

    /// <summary>
    /// How many pixels the panel may extend into an inset that is larger than this. The top value applies to
    /// the bottom inset and vice versa.
    /// </summary>
    [Wire] int _leftEdgeTolerance, _rightEdgeTolerance, _topEdgeTolerance, _bottomEdgeTolerance;

    Rect _lastSafeArea;

    protected override void WhenEnabled() => Refresh();

    protected override void EveryFrame()
    {
        if (UpdateState.LowPriorityPrimeUpdate) Refresh();
    }

    void Refresh()
    {
        var area = Device.SafeArea;
        if (area == _lastSafeArea) return;
        _lastSafeArea = Host.Current.Get<ValidArea>().After(area);
        Apply(_lastSafeArea, Device.Size);
    }

    void Apply(Rect area, Vector2 screen)
    {
        float left = Relax(area.X, _leftEdgeTolerance), right = Relax(screen.X - area.Max.X, _rightEdgeTolerance);
        float lower = Relax(area.Y, _topEdge ? _topEdgeTolerance : 0);
        float upper = Relax(screen.Y - area.Max.Y, _bottomEdge ? _bottomEdgeTolerance : 0);
        Object.Rect!.AnchorMin = new Vector2(_leftEdge ? left : 0, _bottomEdge ? lower : 0) / screen;
        Object.Rect.AnchorMax = (screen - new Vector2(_rightEdge ? right : 0, _topEdge ? upper : 0)) / screen;
    }

    static float Relax(float inset, int tolerance) => inset > tolerance ? inset - tolerance : inset;

    /// <summary>
    /// Shared by all panels. The system sometimes reports a safe area without an inset that it had before; such a report is ignored.
    /// </summary>
    sealed class ValidArea
    {
        Rect _last;

        public Rect After(Rect report) => _last = (report.X == 0 && _last.X > 0) || (report.Y == 0 && _last.Y > 0) ? _last : report;
    }
}
