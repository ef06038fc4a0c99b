using Newtonsoft.Json;

namespace Hollowmere.Services;

/// <param name="Title">The translated title.</param>
/// <param name="Body">The translated text.</param>
/// <param name="FireAt">When the notification is shown, by this machine's clock and in its time zone.</param>
public sealed record NotificationBuilder(string Title, string Body, DateTime FireAt)
{
    /// <summary>A text that the game gets back when the player opens it with this notification.</summary>
    public string? CustomData { get; init; }

    public NotificationBuilder WithCustomData(string? data) => this with { CustomData = data };
}

public readonly record struct NotificationInfo(int? Id, string? Title, string? CustomData);

/// <summary>Notifications that the machine shows while the player is not in the game.</summary>
public interface ILocalNotifications
{
    bool AreEnabled { get; }

    /// <summary>Whether notifications that were scheduled since the program began are still to come.</summary>
    bool AreWaiting { get; }

    /// <summary>Asks for the permission to show notifications, if the platform needs one and the player can be asked.</summary>
    void AskForPermission();
    void Schedule(NotificationBuilder notification);

    /// <summary>Cancels the notifications that wait, and removes those that are shown.</summary>
    void CancelAll();

    /// <summary>Returns the notification with which the player has opened the game, once.</summary>
    NotificationInfo? TakeClicked();
}

public sealed record PushMessage(IReadOnlyDictionary<string, string> Data, bool HasNotification, bool WasOpened);

/// <summary>Notifications that a server sends to the machine.</summary>
public interface IPushMessaging
{
    event Action<PushMessage> MessageReceived;

    /// <summary>Returns the token with which the server can reach this machine.</summary>
    Task<string?> GetToken();
}

public static class PinpointInteractionAction
{
    public const string Opened = "_opened_notification";
    public const string ReceivedForeground = "_received_foreground", ReceivedBackground = "_received_background";
}

public static class PinpointInteractionType
{
    public const string Campaign = "campaign", Journey = "journey", Transactional = "transactional";
}

/// <summary>What a server's message says about the campaign that it belongs to.</summary>
public sealed record PinpointData([property: JsonProperty("journey")] JourneyData? Journey);

public sealed record JourneyData(
    [property: JsonProperty("journey_activity_id")] string? JourneyActivityId, [property: JsonProperty("journey_run_id")] string? JourneyRunId,
    [property: JsonProperty("journey_id")] string? JourneyId);
