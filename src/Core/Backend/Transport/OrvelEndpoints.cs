namespace Hollowmere.Backend;

/// <summary>The names under which the server lists its addresses.</summary>
public static class OrvelEndpoints
{
    public const string Login = "login";
    public const string Payment = "payment";
    public const string PaymentSubscription = "payment_subscription";
    public const string PaymentNotification = "payment_notification";
    public const string CommandProcessing = "command_processing";
    public const string CommandProcessingCollection = "command_processing_collection";
    public const string Api = "api";
    public const string Payments = "payments";
    public const string Eula = "eula";
    public const string Privacy = "privacy";
    public const string SupportUrl = "support_url";
    public const string AppLogs = "applogs";
    public const string DwhEvents = "dwh_events";
    public const string Definitions = "definitions";
    public const string StartGame = "start_game";
    public const string RestoreUrl = "login_restore_url";
    public const string LoadProgressUrl = "load_progress";
    public const string RestoreActionUrl = "restore_decision_url";
    public const string UpdateOrvelId = "update_orvel_id";
    public const string OrvelIdConfig = "orvel_id_config";
    public const string OrvelIdHubConfig = "orvel_hub_config";
    public const string StoreNotificationToken = "store_notification_token";
    public const string FirebaseAuthToken = "firebase_auth_token";
    public const string FirebaseDbUrl = "firebase_db";
    public const string UpdateDeviceId = "update_device_id";
    public const string DisconnectDeviceId = "disconnect_device_id";

    [Obsolete("Use CdnUrl instead!")]
    public const string CdnEndpoint = "cdn_enpoint";

    public const string CdnUrl = "cdn_url";
    public const string ImpersonateLink = "impersonate_link";
    public const string WebAuthorizedUrl = "web_authorized_url";
}
