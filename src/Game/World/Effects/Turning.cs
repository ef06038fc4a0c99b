namespace Hollowmere.World;

/// <summary>Turns an object for ever, such as a sail or a wheel. Its angle depends only on the time.</summary>
public sealed class Turning : Behaviour
{
    /// <summary>The axis in the object's own coordinates.</summary>
    [Wire] Vector3 _axis = Vector3.UnitX;

    /// <summary>Seconds for a whole turn; below 0 it goes the other way round.</summary>
    [Wire] float _round = 12;

    Quaternion _rest;

    protected override void WhenCreated() => _rest = Transform.LocalRotation;

    protected override void EveryFrame() =>
        Transform.LocalRotation = _rest * Quaternion.CreateFromAxisAngle(_axis, (float)(Clock.Now / _round % 1 * Math.Tau));
}
