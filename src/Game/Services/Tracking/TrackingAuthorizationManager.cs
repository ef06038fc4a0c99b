namespace Hollowmere.Services;

public enum TrackingAuthorizationStatus { NotSupported = -2, Error = -1, NotDetermined, Restricted, Denied, Authorized }

public readonly record struct AdvertisingIdentifier(string? Id, bool IsTrackingEnabled, string? Error = null);

/// <summary>The id by which advertisers recognise a machine, on platforms that have one.</summary>
public interface IAdvertisingIdentifier
{
    TrackingAuthorizationStatus Status { get; }

    Task<AdvertisingIdentifier> Read();
    Task<TrackingAuthorizationStatus> RequestTrackingAuthorization();
}

/// <summary>Asks players once whether adverts may track them, if the platform requires that.</summary>
public sealed class TrackingAuthorizationManager : ManagerBase
{
    Action? _callback;

    /// <summary>Invokes the callback: after the player has answered, or at once if there is nothing to ask.</summary>
    public void CheckTrackingAuthorization(Action callback)
    {
        if (PlatformServices.Current.AdvertisingIdentifier is not { Status: TrackingAuthorizationStatus.NotDetermined } platform)
        {
            callback();
            return;
        }
        bool isAsking = _callback != null;
        _callback += callback;
        if (!isAsking) Ask(platform).Forget();
    }

    async Task Ask(IAdvertisingIdentifier platform)
    {
        Report(DwhAuthorizationEvent.ActionPresented);
        Report((await platform.RequestTrackingAuthorization()).ToString().ToLowerInvariant());
        (var waiting, _callback) = (_callback, null);
        waiting?.Invoke();
    }

    void Report(string action) => Context.EventTracking.Send(new DwhAuthorizationEvent(action, Device.Id));
}

public sealed partial class QorinDwhEventTracking
{
    public void SendAdvertisingIdentifier()
    {
        if (PlatformServices.Current.AdvertisingIdentifier is { } platform) SendAdvertisingIdentifier(platform).Forget();
    }

    async Task SendAdvertisingIdentifier(IAdvertisingIdentifier platform)
    {
        var (id, isTrackingEnabled, error) = await platform.Read();
        if (string.IsNullOrEmpty(error)) Send(new AdvertisingIdEvent(Platform, id, isTrackingEnabled));
        else Log.Warning($"GetAdvertisingIdentifier failed! error={error}");
    }
}
