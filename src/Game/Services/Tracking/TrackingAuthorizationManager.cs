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

/// <summary>The advertising id of this machine, and whether adverts may track its player. Most machines have none.</summary>
public static class AdvertisingIdentifierManager
{
    static IAdvertisingIdentifier? Platform => PlatformServices.Current.AdvertisingIdentifier;

    public static TrackingAuthorizationStatus TrackingAuthorizationStatus => Platform?.Status ?? TrackingAuthorizationStatus.NotSupported;
    public static bool CanRequestTrackingAuthorization => Platform != null;

    /// <summary>Whether the player has not been asked yet.</summary>
    public static bool ShouldRequestTrackingAuthorization => TrackingAuthorizationStatus == TrackingAuthorizationStatus.NotDetermined;

    public static async Task<TrackingAuthorizationStatus> RequestTrackingAuthorization() =>
        Platform == null ? TrackingAuthorizationStatus.NotSupported : await Platform.RequestTrackingAuthorization();

    public static async Task<AdvertisingIdentifier> GetAdvertisingIdentifier() => Platform == null ? default : await Platform.Read();
}

/// <summary>Asks players once whether adverts may track them, if the platform requires that.</summary>
public sealed class TrackingAuthorizationManager : ManagerBase
{
    Action? _callback;

    /// <summary>Invokes the callback: after the player has answered, or at once if there is nothing to ask.</summary>
    public void CheckTrackingAuthorization(Action callback)
    {
        if (!AdvertisingIdentifierManager.ShouldRequestTrackingAuthorization)
        {
            callback();
            return;
        }
        bool isAsking = _callback != null;
        _callback += callback;
        if (!isAsking) Ask().Forget();
    }

    async Task Ask()
    {
        Report(DwhAuthorizationEvent.ActionPresented);
        Report((await AdvertisingIdentifierManager.RequestTrackingAuthorization()).ToString().ToLowerInvariant());
        (var waiting, _callback) = (_callback, null);
        waiting?.Invoke();
    }

    void Report(string action) => Context.EventTracking.Send(new DwhAuthorizationEvent(action, Device.Id));
}

public sealed partial class QorinDwhEventTracking
{
    public void SendAdvertisingIdentifier()
    {
        if (AdvertisingIdentifierManager.CanRequestTrackingAuthorization) SendAdvertisingIdentifierAsync().Forget();
    }

    async Task SendAdvertisingIdentifierAsync()
    {
        var (id, isTrackingEnabled, error) = await AdvertisingIdentifierManager.GetAdvertisingIdentifier();
        if (string.IsNullOrEmpty(error)) Send(new AdvertisingIdEvent(Platform, id, isTrackingEnabled));
        else Log.Warning($"GetAdvertisingIdentifier failed! error={error}");
    }
}
