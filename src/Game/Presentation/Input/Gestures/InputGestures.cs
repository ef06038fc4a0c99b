namespace Corvane.InputGestures;

/// <summary>
/// Passes the touches to the gestures of a view once per frame. The mouse is translated into touches: the left button is one finger; the
/// wheel spreads two around the pointer, or turns them while Shift is held; dragging with the right button turns them as well.
/// </summary>
public sealed class InputGestures : Behaviour
{
    const int FirstOfPair = 101, SecondOfPair = 102;
    const float PairDistance = 400, SpreadPerNotch = 1.15f, TurnPerNotch = 6, HalfTurn = 180;

    /// <summary>How fast the fingers follow the wheel, per second, and the remaining distance that counts as none.</summary>
    const float FollowRate = 16, Arrived = 0.002f;

    /// <summary>If the pointer has moved this far, in pixels, the wheel begins a new gesture there.</summary>
    const float NewSpotDistance = 24;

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

    /// <summary>Turns two fingers with the horizontal movement of the pointer; the width of the window is half a turn.</summary>
    void TurnByHand(Vector2 pointer)
    {
        if (!_isTurning) (_center, _isTurning) = (pointer, true);
        AddPair(PairDistance, (pointer.X - _center.X) / Device.Size.X * HalfTurn);
    }

    void FollowWheel()
    {
        float wheel = Notches();
        if (wheel == 0 && !_isWheeling) return;
        if (wheel != 0 && _isWheeling && Vector2.Distance(_center, Pointer.Position) > NewSpotDistance) LiftPair();
        bool begins = !_isWheeling;
        if (begins) BeginPair();
        if (Keys.Down(Key.Shift)) _turnGoal += wheel * TurnPerNotch;
        else _spreadGoal += wheel * MathF.Log(SpreadPerNotch);
        _isWheeling = MathF.Abs(_spreadGoal - _spread) > Arrived || MathF.Abs(_turnGoal - _turn) > Arrived;
        // The first frame only puts the two fingers down, since gestures measure from there.
        float share = begins ? 0 : 1 - MathF.Exp(-FollowRate * Clock.Delta);
        (_spread, _turn) = (float.Lerp(_spread, _spreadGoal, share), float.Lerp(_turn, _turnGoal, share));
        if (_isWheeling) AddPair(PairDistance * MathF.Exp(_spread), _turn);
    }

    /// <summary>Returns the wheel's movement; 0 over a list, which scrolls by itself.</summary>
    static float Notches() => Pointer.Wheel.Y != 0 && Pointer.Target?.GetInParents<IScroll>() == null ? Pointer.Wheel.Y : 0;

    /// <summary>Lifts the two fingers of the wheel, so that no gesture mistakes the next touches for them.</summary>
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
