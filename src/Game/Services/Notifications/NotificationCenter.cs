using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Hollowmere.Services;

/// <param name="Title">The translated title.</param>
/// <param name="Body">The translated text.</param>
/// <param name="FireAt">By this machine's clock, in its time zone.</param>
/// <param name="CustomData">Returned when the player opens the game with this notification.</param>
public sealed record LocalNotification(string Title, string Body, DateTime FireAt, string? CustomData);

public readonly record struct NotificationInfo(int? Id, string? Title, string? CustomData);

/// <summary>Notifications that the machine shows while the player is not in the game.</summary>
public interface ILocalNotifications
{
    bool AreEnabled { get; }

    /// <summary>Whether notifications that were scheduled since the program began are still to come.</summary>
    bool AreWaiting { get; }

    /// <summary>Does nothing where the player need not or cannot be asked.</summary>
    void AskForPermission();
    void Schedule(LocalNotification notification);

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

/// <summary>Tracks whether the game has the focus, and creates the tracking events for the messages of campaigns.</summary>
public sealed class NotificationCenter : Behaviour
{
    const double NotificationReceivedFocusCheckSeconds = 20;
    const string CampaignKey = "pinpoint.campaign.", Opened = "_opened_notification", Campaign = "campaign";

    double _lastFocusChangeTime = Clock.Real;
    bool _hasFocus = Device.Focused;

    public Signal<bool> ForegroundChanged { get; } = new();

    public static NotificationCenter Create()
    {
        var center = new SceneObject(nameof(NotificationCenter)).Add<NotificationCenter>();
        Scenes.Keep(center.Object);
        return center;
    }

    /// <summary>Returns the events which report that the message has arrived and, if it was, that it was opened.</summary>
    public IEnumerable<PinpointInteractionEvent> InteractionsOf(PushMessage message)
    {
        bool isWatched = message.HasNotification && _hasFocus && Clock.Real - _lastFocusChangeTime > NotificationReceivedFocusCheckSeconds;
        string action = isWatched ? "_received_foreground" : "_received_background";
        PinpointInteractionEvent?[] interactions = [CampaignOf(message.Data, action), JourneyOf(message.Data, action)];
        foreach (var received in interactions.OfType<PinpointInteractionEvent>())
        {
            yield return received;
            if (message.WasOpened) yield return received with { Action = Opened, Type = Campaign };
        }
    }

    protected override void WhenFocus(bool gained)
    {
        if (gained == _hasFocus) return;
        (_hasFocus, _lastFocusChangeTime) = (gained, Clock.Real);
        ForegroundChanged.Raise(gained);
    }

    static PinpointInteractionEvent? CampaignOf(IReadOnlyDictionary<string, string> data, string action) =>
        data.TryGetValue(CampaignKey + "campaign_id", out string? id)
            ? new(action, id == "_DIRECT" ? "transactional" : Campaign, id,
                data.GetValueOrDefault(CampaignKey + "campaign_activity_id"), data.GetValueOrDefault(CampaignKey + "treatment_id"))
            : null;

    static PinpointInteractionEvent? JourneyOf(IReadOnlyDictionary<string, string> data, string action)
    {
        try
        {
            return data.TryGetValue("pinpoint", out string? json) && JObject.Parse(json)["journey"] is JObject journey
                ? new(action, "journey", journey["journey_id"]?.ToString(), journey["journey_activity_id"]?.ToString(), null)
                : null;
        }
        catch (JsonException problem)
        {
            Log.Warning($"Failed to parse pinpoint data {problem.Message}", nameof(NotificationCenter));
            return null;
        }
    }
}
