namespace Hollowmere.Presentation;

/// <summary>Takes the camera over to the place of another object in half a second, and back: a long way takes longer.</summary>
public sealed class CameraCustomTransform(Transform camera)
{
    /// <summary>
    /// The duration of the way to the object, which is also the shortest for the way back; the longest duration of the way back; and its
    /// duration once the player has taken the camera: all in seconds. The speed of the way back is in metres per second.
    /// </summary>
    const float ShortWay = 0.5f, LongWay = 1.1f, Taken = 0.25f, ReturnSpeed = 250;

    Transform? _customTransform;
    (Vector3 Position, Quaternion Rotation) _stored;
    float _weight, _returnTime = ShortWay;

    public bool IsEnabled => _customTransform.Alive();
    public bool IsActive => _weight > 0;

    /// <summary>Whether the camera is on a way back that the player can cut short.</summary>
    public bool CanBeTaken => IsActive && !IsEnabled && _returnTime > Taken;

    public void Enable(Transform customTransform) => _customTransform = customTransform;

    /// <summary>Begins the way back, from where the camera is now.</summary>
    public void Disable(Vector3 destination)
    {
        if (IsActive) Return(Math.Clamp(Vector3.Distance(camera.Position, destination) / ReturnSpeed, ShortWay, LongWay));
        else _customTransform = null;
    }

    /// <summary>Lets the player take the camera where it is. Only its tilt still has to settle.</summary>
    public void Take() => Return(Taken);

    public void Advance() =>
        _weight = Math.Clamp(_weight + (IsEnabled ? 1 / ShortWay : -1 / _returnTime) * Clock.Delta, 0, 1);

    public void ModifyPositionRotation(Vector3 position, Quaternion rotation)
    {
        if (IsActive)
        {
            float share = _weight * _weight * (3 - 2 * _weight);
            var (otherPosition, otherRotation) =
                _customTransform.Alive() ? (_customTransform.Position, _customTransform.Rotation) : _stored;
            position = Vector3.Lerp(position, otherPosition, share);
            rotation = Quaternion.Lerp(rotation, otherRotation, share);
        }
        (camera.Position, camera.Rotation) = (position, rotation);
    }

    void Return(float time)
    {
        _customTransform = null;
        (_weight, _returnTime) = (1, time);
        _stored = (camera.Position, camera.Rotation);
    }
}
