namespace Corvane.Common.UxLibrary;

/// <summary>The events that the components of this library exchange with their motions.</summary>
public static class RivuEventNames
{
    public const string PLAY_CLICK_ANIMATION = "OnPlayClickAnimation", PLAY_DISABLED_ANIMATION = "OnPlayDisabledAnimation";

    /// <summary>Sent when a number or a progress bar changes.</summary>
    public const string PLAY_CHANGE_ANIMATION = "OnChange";

    /// <summary>Sent to let copies of a picture fly, or the children of a group appear.</summary>
    public const string PLAY_VFX_ANIMATION = "OnPlayVfxAnimation";

    /// <summary>Reported by the motion of a progress bar when it has ended.</summary>
    public const string CONTROL_FULL_PROGRESS = "OnControlFullProgress";
}
