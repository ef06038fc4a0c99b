namespace Hollowmere.Presentation;

/// <summary>Describes by a few numbers where the camera is. Angles are in degrees, speeds are per second.</summary>
public sealed class CameraModel(Camera camera)
{
    const float RaycastLength = 1000;

    /// <summary>The point of the ground that the camera looks at.</summary>
    public Vector3 PanPosition { get; set; }
    public Vector3 PanPositionSpeed { get; set; }

    /// <summary>The distance of the camera from the point that it looks at.</summary>
    public float ZoomDistance { get; set; }
    public float ZoomDistanceSpeed { get; set; }

    /// <summary>How steeply the camera looks down; at 90 it looks straight down.</summary>
    public float ZoomVerticalAngle { get; set; }

    /// <summary>The direction in which the camera looks: along z at 0, along x at 90.</summary>
    public float RotationHorizontalAngle { get; set; }

    public Collider? CameraCollider { get; set; }

    /// <summary>The position and the rotation of the last frame, before a custom transform was applied.</summary>
    public Vector3 LastPosition { get; private set; }
    public Quaternion LastRotation { get; private set; }

    public Quaternion Rotation => Angles.Turn(new(ZoomVerticalAngle, RotationHorizontalAngle, 0));
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Position => PanPosition - ZoomDistance * Forward;
    public float PixelWidth => camera.Size.X;
    public float PixelHeight => camera.Size.Y;

    /// <summary>Returns the point of the world that is seen at a pixel, right in front of the camera.</summary>
    public Vector3 ScreenToWorldPoint(Vector2 pixel) => camera.Ray(pixel).Origin;

    /// <summary>Returns the ground below or above a point.</summary>
    public Vector3 CalculatePositionOnCollider(Vector3 point) =>
        CameraCollider.Alive() && CameraCollider.Cast(new(point with { Y = RaycastLength }, -Vector3.UnitY), RaycastLength, out var hit)
            ? hit.Point
            : point with { Y = 0 };

    /// <summary>Takes over the place of an object that looks at the ground.</summary>
    public void InitTransformation(Transform from)
    {
        var (position, forward, angles) = (from.Position, from.Forward, from.Euler);
        ZoomDistance = MathF.Abs(position.Y / forward.Y);
        PanPosition = position + forward * ZoomDistance;
        (PanPositionSpeed, ZoomDistanceSpeed) = (default, 0);
        (ZoomVerticalAngle, RotationHorizontalAngle) = (angles.X, angles.Y);
        StoreLastPose();
    }

    /// <summary>Looks at a point of the ground from a distance, and rests there.</summary>
    public void LookAt(Vector3 ground, float distance) =>
        (PanPosition, PanPositionSpeed, ZoomDistance, ZoomDistanceSpeed) = (ground, default, distance, 0);

    public void StoreLastPose() => (LastPosition, LastRotation) = (Position, Rotation);
}
