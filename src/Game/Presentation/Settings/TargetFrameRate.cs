namespace Hollowmere.Presentation;

/// <summary>Sets the frame rate until the player's own setting is loaded.</summary>
public sealed class TargetFrameRate : Behaviour
{
    protected override void WhenStarted() => Device.TargetFps = SettingsManager.HighFramerate;
}
