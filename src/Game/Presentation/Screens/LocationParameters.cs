namespace Hollowmere.Presentation;

/// <summary>Options for what happens when the player has been taken to a place on a map.</summary>
[Flags]
public enum LocationParameters
{
    None = 0,
    OpenLocation = 1,
    LockCameraPan = 2,
    ZoomIn = 4,
    OpenAndLockPan = OpenLocation | LockCameraPan,
    OpenAndZoomIn = OpenLocation | ZoomIn,
    LockPanAndZoomIn = LockCameraPan | ZoomIn,
    All = OpenLocation | LockCameraPan | ZoomIn,
}

public static class NavigationUtils
{
    public static CameraFollowOptions ToCameraFollowOptions(this LocationParameters parameters) =>
        (parameters.HasFlag(LocationParameters.ZoomIn) ? CameraFollowOptions.ForceFullZoomIn : 0)
        | (parameters.HasFlag(LocationParameters.LockCameraPan) ? CameraFollowOptions.LockPan : 0);
}
