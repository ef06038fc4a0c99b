namespace Hollowmere.Services;

/// <summary>The player's settings, sent once after each start.</summary>
[DwhEvent("player_settings")]
public sealed record PlayerSettingsEvent : DwhEventBase
{
    public string? DeviceId { get; init; }
    public bool Music { get; init; }
    public bool Sound { get; init; }
    public required string Language { get; init; }
    public bool GemsConfirm { get; init; }
    public bool BatterySaver { get; init; }
    public required string DefinitionVersion { get; init; }
    public bool NotificationsAllowed { get; init; }
    public int NotificationCategory { get; init; }
}
