namespace Corvane.InputGestures;

/// <summary>
/// Shows the fingers to the gestures of a view, once a frame. A mouse has fingers too: the left button is one; the wheel
/// spreads two about the pointer, or turns them while Shift is held; dragging with the right button turns them as well.
/// </summary>
public sealed class InputGestures : Behaviour
{
    const int FirstOfPair = 101, SecondOfPair = 102;
    const float PairDistance = 400, SpreadPerNotch = 1.15f, TurnPerNotch = 6, HalfTurn = 180;

    /// <summary>The rate per second at which the fingers follow the wheel, and the rest of the way that counts as none.</summary>
    const float Haste = 16, Arrived = 0.002f;

    /// <summary>In pixels: a pointer that has moved so far means another spot.</summary>
    const float Elsewhere = 24;

    readonly List<AbstractGesture> _gestures = [];
    readonly List<Touch> _touches = [];
    Vector2 _center;
    float _spread, _spreadGoal, _turn, _turnGoal;
    bool _hadTouches, _isWheeling, _isTurning;

    public void AddGesture(AbstractGesture gesture) => _gestures.Add(gesture);

    protected override void EveryFrame()
    {
        _touches.Clear();
        var hand = Pointer.Touches;
        if (hand.Count > 0 && _isWheeling) LiftPair();
        if (hand.Count != 2) _isTurning = false;
        if (hand.Count == 1) _touches.Add(hand[0]);
        else if (hand.Count == 2) TurnByHand(hand[0].Position);
        else FollowWheel();
        if (_touches.Count > 0 || _hadTouches) Show();
    }

    void Show()
    {
        _hadTouches = _touches.Count > 0;
        foreach (var gesture in _gestures) gesture.ProcessTouches(_touches);
    }

    /// <summary>As wide as the window is half a turn.</summary>
    void TurnByHand(Vector2 pointer)
    {
        if (!_isTurning) (_center, _isTurning) = (pointer, true);
        AddPair(PairDistance, (pointer.X - _center.X) / Device.Size.X * HalfTurn);
    }

    void FollowWheel()
    {
        float wheel = Notches();
        if (wheel == 0 && !_isWheeling) return;
        if (wheel != 0 && _isWheeling && Vector2.Distance(_center, Pointer.Position) > Elsewhere) LiftPair();
        bool begins = !_isWheeling;
        if (begins) BeginPair();
        if (Keys.Down(Key.Shift)) _turnGoal += wheel * TurnPerNotch;
        else _spreadGoal += wheel * MathF.Log(SpreadPerNotch);
        _isWheeling = MathF.Abs(_spreadGoal - _spread) > Arrived || MathF.Abs(_turnGoal - _turn) > Arrived;
        float share = begins ? 0 : 1 - MathF.Exp(-Haste * Clock.Delta);  // gestures measure from where the fingers came down
        (_spread, _turn) = (float.Lerp(_spread, _spreadGoal, share), float.Lerp(_turn, _turnGoal, share));
        if (_isWheeling) AddPair(PairDistance * MathF.Exp(_spread), _turn);
    }

    /// <summary>None over a list, which takes the wheel itself.</summary>
    static float Notches() => Pointer.Wheel.Y != 0 && Pointer.Target?.GetInParents<IScroll>() == null ? Pointer.Wheel.Y : 0;

    /// <summary>The hand does something else now: no gesture may take its fingers for these.</summary>
    void LiftPair()
    {
        _isWheeling = false;
        Show();
    }

    void BeginPair()
    {
        (_center, _isWheeling) = (Pointer.Position, true);
        (_spread, _spreadGoal, _turn, _turnGoal) = (0, 0, 0, 0);
    }

    void AddPair(float distance, float turnDegrees)
    {
        float radians = float.DegreesToRadians(turnDegrees);
        var arm = new Vector2(MathF.Cos(radians), MathF.Sin(radians)) * (distance / 2);
        _touches.Add(new(FirstOfPair, _center - arm, default));
        _touches.Add(new(SecondOfPair, _center + arm, default));
    }
}
