namespace Hollowmere.Models;

/// <summary>The period in which a reward is available in the account's hub.</summary>
public sealed record OrvelIdNotificationsSessionData(string? Id, string? Name, DateTime NotifyFrom, DateTime NotifyTo);

public sealed class OrvelIdNotificationsData
{
    public List<OrvelIdNotificationsSessionData>? Notifications { get; set; }

    public bool IsAnyNotificationShown(DateTime now) => Notifications?.Exists(one => one.NotifyFrom <= now && now <= one.NotifyTo) == true;
}

public sealed class OrvelIdNotificationsResponseData : ResponseData<OrvelIdNotificationsData>;

public readonly record struct OrvelIdNotificationsRequestData;

public static class GameNotificationEvents
{
    public readonly record struct OnGameNotificationsUpdated(OrvelIdNotificationsData Data) : IEvent;
}

public sealed class OrvelIdNotificationsService : ServiceBase<OrvelIdNotificationsRequestData, OrvelIdNotificationsResponseData>
{
    static readonly TimeSpan DefaultRefreshInterval = TimeSpan.FromSeconds(60);

    DateTime _lastUpdate;

    public OrvelIdNotificationsService() => (Endpoint, RetryCount) = ("notifications", 3);

    /// <summary>Null until the first answer.</summary>
    public OrvelIdNotificationsData? LastData { get; private set; }

    public bool IsUpToDate(DateTime time) => time <= NextUpdateDateTime();

    /// <summary>Until when the last answer counts as up to date.</summary>
    public DateTime NextUpdateDateTime() => _lastUpdate + DefaultRefreshInterval;

    /// <summary>The time until the next request makes sense; zero if that is now.</summary>
    public TimeSpan GetRemainingTimeToUpdate(DateTime time) => IsUpToDate(time) ? NextUpdateDateTime() - time : TimeSpan.Zero;

    public void Request(DateTime currentServerTime, Action<OrvelIdNotificationsData> onCompleted)
    {
        _lastUpdate = currentServerTime;
        Request(new OrvelIdNotificationsRequestData(), response => onCompleted(LastData = response.Data ?? new()));
    }

    protected override RequestData CreateRequestData(OrvelIdNotificationsRequestData item, string baseUrl) => RequestData.Get(baseUrl);
}

/// <param name="Force">Whether to send the request even if the last answer is up to date.</param>
public readonly record struct RequestOrvelIdNotificationsUpdateInput(bool Force) : ICommandInputData;

[Command]
public sealed class RequestOrvelIdNotificationsUpdate : CommandBase<GameModelContext, RequestOrvelIdNotificationsUpdateInput>
{
    protected override ICommandOutputData? Execute(RequestOrvelIdNotificationsUpdateInput input)
    {
        var service = Context.Services?.Get<OrvelIdNotificationsService>();
        if (service is null || (!input.Force && service.IsUpToDate(Context.ServerTime))) return null;
        service.Request(
            Context.ServerTime, data => Context.EventAggregator.TriggerAsync(new GameNotificationEvents.OnGameNotificationsUpdated(data)));
        return CommandOutput.Client;
    }
}
