using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Hollowmere.Services;

/// <param name="Title">As it is shown.</param>
/// <param name="Body">Likewise.</param>
/// <param name="FireAt">By this machine's clock, in its time zone.</param>
/// <param name="CustomData">Comes back when the player opens the game with it.</param>
public sealed record LocalNotification(string Title, string Body, DateTime FireAt, string? CustomData);

public readonly record struct NotificationInfo(int? Id, string? Title, string? CustomData);

/// <summary>Notes that the machine shows while the player is elsewhere.</summary>
public interface ILocalNotifications
{
    bool AreEnabled { get; }

    /// <summary>Whether some that were scheduled since the program began are still to come.</summary>
    bool AreWaiting { get; }

    /// <summary>Does nothing where the player need not or cannot be asked.</summary>
    void AskForPermission();
    void Schedule(LocalNotification notification);

    /// <summary>Those that wait and those that are shown.</summary>
    void CancelAll();

    /// <summary>The one with which the player has come back, once.</summary>
    NotificationInfo? TakeClicked();
}

public sealed record PushMessage(IReadOnlyDictionary<string, string> Data, bool HasNotification, bool WasOpened);

/// <summary>Notes that a server sends to the machine.</summary>
public interface IPushMessaging
{
    event Action<PushMessage> MessageReceived;

    /// <summary>By which the server reaches this machine.</summary>
    Task<string?> GetToken();
}

/// <summary>Knows whether the player looks at the game, and reads what a campaign says of its messages.</summary>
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

    /// <summary>That the message has arrived, and that it was opened if it was.</summary>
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
