/*
 * Packs independent camera-follow choices into one value, one bit each.
 */
namespace Hollowmere.Presentation;

[Flags]
public enum CameraFollowOptions
{
    None = 0,
    ForceFullZoomIn = 1,
    LockPan = 2,
    AutoDisableIfObjectLeavesScreen = 4,
    LockPanAndZoomIn = ForceFullZoomIn | LockPan,
    /// <summary>
    /// Gives 7; a new flag must be added here by hand.
    /// </summary>
    All = ForceFullZoomIn | LockPan | AutoDisableIfObjectLeavesScreen,
}
