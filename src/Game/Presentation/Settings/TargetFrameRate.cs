namespace Hollowmere.Presentation;

/// <summary>Holds until the player's own wish is known.</summary>
public sealed class TargetFrameRate : Behaviour
{
    protected override void WhenStarted() => Device.TargetFps = SettingsManager.HighFramerate;
}
