namespace Corvane.Common.UxLibrary;

/// <summary>The events of the kit's motions.</summary>
public static class RivuEventNames
{
    public const string PLAY_CLICK_ANIMATION = "OnPlayClickAnimation", PLAY_DISABLED_ANIMATION = "OnPlayDisabledAnimation";

    /// <summary>A number or a progress bar changes.</summary>
    public const string PLAY_CHANGE_ANIMATION = "OnChange";

    /// <summary>Copies fly, or a group appears.</summary>
    public const string PLAY_VFX_ANIMATION = "OnPlayVfxAnimation";

    /// <summary>The motion of a progress bar reports that it has ended.</summary>
    public const string CONTROL_FULL_PROGRESS = "OnControlFullProgress";
}
