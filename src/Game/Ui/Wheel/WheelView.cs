namespace Hollowmere.Ui;

public static class LuckyWheelConstants
{
    /// <summary>The pointer begins in the middle of a segment, so the first edge comes after half of one.</summary>
    public const float InitialSoundRotationOffset = 22.5f;

    public const string SpinAnimation = "Spin", IdleAnimation = "Idle";
}

/// <summary>The wheel itself. It only shows the result that the server has drawn.</summary>
public sealed class WheelView : OrvelKestraBehavior<PresentationContext>
{
    const float FullCircleDegrees = 360, SettlingTime = 0.2f;

    /// <summary>The amounts turn while the wheel is too fast for anybody to see it.</summary>
    const float AmountTurningTime = 0.3f;

    /// <summary>The segments, in the order of the market's offers.</summary>
    [Wire] List<WheelSegment> _wheelSegments = [];
    [Wire] Transform _wheelTransform = null!;
    [Wire, Plays("Spin Idle")] MotionGraph _lights = null!;
    [Wire, Plays("Knock")] MotionGraph _pointer = null!;

    /// <summary>Full turns a second.</summary>
    [Wire] float _spinRotationSpeed = 0.6f;
    [Wire] float _startDelay, _highlightDuration = 1;
    [Wire] int _minFullRotations = 2, _maxFullRotations = 4;

    float _angle, _rotationFromLastSound;
    Tween? _motion;

    public bool IsSpinning => _motion != null;

    float SegmentDegrees => FullCircleDegrees / _wheelSegments.Count;

    /// <summary>Shows the offers as prizes. If there are too many or too few for the wheel, it isn't changed.</summary>
    public void Init(IReadOnlyList<MarketOfferData> offers)
    {
        if (offers.Count != _wheelSegments.Count) return;
        for (int i = 0; i < offers.Count; i++) _wheelSegments[i].Init(offers[i]);
        Turn(_angle);
        _wheelSegments.ForEach(segment => segment.KeepReadable(_angle, time: 0));
        _lights.StopAndSendEvent(LuckyWheelConstants.IdleAnimation);
    }

    public void OpenWheel(bool skipAnimation) => _wheelSegments.ForEach(segment => segment.Open(skipAnimation));
    public void CloseWheel(bool skipAnimation) => _wheelSegments.ForEach(segment => segment.Close(skipAnimation));

    /// <summary>
    /// Spins the wheel. It stops anywhere on the slot's segment, turns to the middle of it, highlights the prize and lets it fly to the
    /// player's stock.
    /// </summary>
    public void PlayWinningAnimation(int slot, Action onDone)
    {
        if (_wheelSegments.Find(segment => segment.Slot == slot) is not { } winner) return;
        float rest = winner.WinningAngle + Rng.Range(_minFullRotations, _maxFullRotations) * FullCircleDegrees;
        float landing = rest + Rng.Range(-0.5f, 0.5f) * SegmentDegrees;
        _angle %= FullCircleDegrees;
        _rotationFromLastSound = LuckyWheelConstants.InitialSoundRotationOffset;
        _wheelSegments.ForEach(segment => segment.KeepReadable(rest, AmountTurningTime));
        _lights.StopAndSendEvent(LuckyWheelConstants.SpinAnimation);
        Context.Sounds.PlayAudioClip(GenericAudioClip.spin_started);
        Play(Tween.Value(_angle, landing, (landing - _angle) / FullCircleDegrees / _spinRotationSpeed, Spin)
            .Delay(_startDelay).Ease(Ease.CubicOut), () => Settle(winner, rest, onDone));
    }

    protected override void WhenDisabled()
    {
        _motion?.Kill();
        _motion = null;
    }

    void Settle(WheelSegment winner, float rest, Action onDone)
    {
        foreach (var segment in _wheelSegments)
            if (segment != winner) segment.ToneDown();
        winner.Highlight();
        Context.Sounds.PlayAudioClip(GenericAudioClip.spin_finished);
        Tween.Value(_angle, rest, SettlingTime, Turn).Ease(Ease.QuadOut).On(this);
        Play(Tween.Wait(_highlightDuration), () => Collect(winner, onDone));
    }

    void Collect(WheelSegment winner, Action onDone)
    {
        _motion = null;
        winner.AnimateRewardCollect();
        _wheelSegments.ForEach(static segment => segment.ResetVisual());
        _lights.StopAndSendEvent(LuckyWheelConstants.IdleAnimation);
        onDone();
    }

    void Play(Tween motion, Action then) => _motion = motion.On(this).Done(then);

    /// <summary>Turns the wheel to an angle. At each edge between two segments, the pointer knocks.</summary>
    void Spin(float angle)
    {
        _rotationFromLastSound += angle - _angle;
        Turn(angle);
        if (_rotationFromLastSound < SegmentDegrees) return;
        _rotationFromLastSound %= SegmentDegrees;
        Context.Sounds.PlayAudioClip(GenericAudioClip.click);
        _pointer.StopAndSendEvent("Knock");
    }

    void Turn(float angle) =>
        _wheelTransform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(_angle = angle));
}
