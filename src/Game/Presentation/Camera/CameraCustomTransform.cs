namespace Hollowmere.Presentation;

/// <summary>Takes the camera over to the place of another object, and back, in half a second.</summary>
public sealed class CameraCustomTransform(Transform camera)
{
    const float WeightSpeed = 2;

    Transform? _customTransform;
    (Vector3 Position, Quaternion Rotation) _stored;
    float _weight;

    public bool IsEnabled => _customTransform.Alive();
    public bool IsActive => _weight > 0;

    public void Enable(Transform customTransform) => _customTransform = customTransform;

    /// <summary>The way back begins where the camera is now.</summary>
    public void Disable()
    {
        _customTransform = null;
        if (!IsActive) return;
        _weight = 1;
        _stored = (camera.Position, camera.Rotation);
    }

    public void Advance() => _weight = Math.Clamp(_weight + (IsEnabled ? WeightSpeed : -WeightSpeed) * Clock.Delta, 0, 1);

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
}
