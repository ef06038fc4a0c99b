namespace Hollowmere.Presentation;

/// <summary>Measures how far its object is from the camera, in metres and compared with the limits of zooming.</summary>
public sealed class DebugDistanceToCamera : Behaviour
{
    public float DistanceToCamera { get; private set; }
    public float MinCameraY { get; private set; }
    public float MaxCameraY { get; private set; }

    /// <summary>
    /// 0 at the closest distance that the camera can have, 1 at the farthest, and below 0 or above 1 beyond these limits.
    /// </summary>
    public float RawNormalizedValue => (DistanceToCamera - MinCameraY) / (MaxCameraY - MinCameraY);
    public float ScaledDistanceValue => Math.Clamp(RawNormalizedValue, 0, 1);

    /// <summary>A scale that falls from 1 at the closest distance to 0 at the farthest: slowly at first, and quickly at the end.</summary>
    public float RealScale => 1 - MathF.Pow(ScaledDistanceValue, 4);

    public override string ToString() => $"{DistanceToCamera:0} m of {MinCameraY:0} to {MaxCameraY:0}, scale {RealScale:0.00}";

    protected override void EveryFrame()
    {
        if (Camera.Main is not { } camera || camera.GetInParents<CameraBehaviour>()?.ZoomParameters is not { } zoom) return;
        DistanceToCamera = camera.ToScreen(Transform.Position).Z;
        (MinCameraY, MaxCameraY) = (zoom.MinHardCameraY, zoom.MaxHardCameraYAspectMatched);
    }
}
