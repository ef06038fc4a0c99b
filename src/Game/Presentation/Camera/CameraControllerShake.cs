namespace Hollowmere.Presentation;

/// <summary>Shakes the camera on its arm.</summary>
public sealed class CameraControllerShake : CameraController
{
    Curve _curve = Curve.Linear;
    Vector3 _amplitude;
    float _duration, _currentDuration;

    float ShareLeft => MathF.Max(0, 1 - _currentDuration / _duration);

    public CameraControllerShake(ControllerParameters parameters) : base(parameters) => Deactivate();

    /// <summary>Starts to shake the camera. The curve is read from its end to its beginning.</summary>
    public void StartShake(Curve curve, Vector3 amplitude, float duration)
    {
        (_curve, _amplitude, _duration, _currentDuration) = (curve, amplitude, duration, 0);
        Activate();
    }

    /// <summary>
    /// Adds a random push in each frame. The camera is drawn back to its place as the time runs out:
    /// otherwise it would jump there at the end.
    /// </summary>
    public override void LateUpdateController()
    {
        if (!Active) return;
        if (_currentDuration >= _duration)
        {
            Deactivate();
            Camera.Transform.LocalPosition = default;
            return;
        }
        float before = ShareLeft;
        _currentDuration += Clock.Delta;
        var push = RandomDirection() * _curve.At(ShareLeft);
        Camera.Transform.LocalPosition = Camera.Transform.LocalPosition * (ShareLeft / before) + Vector3.Cross(_amplitude, push);
    }

    static Vector3 RandomDirection()
    {
        float up = Rng.Range(-1f, 1f), turn = Rng.Range(0, MathF.Tau), flat = MathF.Sqrt(1 - up * up);
        return new(flat * MathF.Cos(turn), up, flat * MathF.Sin(turn));
    }
}
