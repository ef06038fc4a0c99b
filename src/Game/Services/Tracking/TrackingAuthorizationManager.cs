namespace Hollowmere.Services;

public enum TrackingAuthorizationStatus { NotSupported = -2, Error = -1, NotDetermined, Restricted, Denied, Authorized }

public readonly record struct AdvertisingIdentifier(string? Id, bool IsTrackingEnabled, string? Error = null);

/// <summary>The name by which advertisers know a machine, on platforms that have one.</summary>
public interface IAdvertisingIdentifier
{
    TrackingAuthorizationStatus Status { get; }

    Task<AdvertisingIdentifier> Read();
    Task<TrackingAuthorizationStatus> RequestTrackingAuthorization();
}

/// <summary>Where the platform wants it, asks the player once whether adverts may follow him.</summary>
public sealed class TrackingAuthorizationManager : ManagerBase
{
    Action? _callback;

    /// <summary>Goes on at once where there is nothing to ask.</summary>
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
