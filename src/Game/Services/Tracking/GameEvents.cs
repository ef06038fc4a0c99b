using Corvane.Common.Ads;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace Hollowmere.Services;

[DwhEvent("appsflyer")]
public sealed record AppsFlyerEvent(string AppsFlyerId, string ConversionData) : DwhEventBase;

[DwhEvent("appsflyer_id_obtained")]
public sealed record AppsFlyerIdObtainedEvent(string AppsFlyerId) : DwhEventBase;

[DwhEvent("tracking_authorization")]
public sealed record DwhAuthorizationEvent(string Action, string DeviceId) : DwhEventBase
{
    /// <summary>Misspelled, since the server's reports expect it like this.</summary>
    public const string ActionPresented = "preseneted";
}

[DwhEvent("floating_notification")]
public sealed record FloatingNotificationEvent(string Action, string Type) : DwhEventBase
{
    public const string Generic = "generic", Competition = "competition_rank_up", Production = "production_finished",
        DailyReward = "daily_reward_available", Dispatcher = "free_dispatcher_available", Box = "free_box_available",
        Ship = "ship_arrived", GoldDestination = "gold_destinations_available", Challenge = "challenge";

    public static FloatingNotificationEvent Presented(string type) => new("presented", type);
    public static FloatingNotificationEvent Clicked(string type) => new("clicked", type);
}

[DwhEvent("initialize_minievent")]
public sealed record InitializeMinieventEvent(string EventId) : DwhEventBase;

[DwhEvent("notification_action")]
public sealed record NotificationActionEvent(
    string Action, [property: JsonConverter(typeof(UnixDateTimeConverter))] DateTime ActionTime, string? MessageId, string? Ref)
    : DwhEventBase
{
    public static NotificationActionEvent CreateStart(DateTime actionTime, string? messageId, string? reference) =>
        new("start", actionTime, messageId, reference);
}

[DwhEvent("offer_wall")]
public sealed record OfferWallStateEvent(string Placement, string Action, int ErrorCode) : DwhEventBase
{
    public const string RequestedAction = "Requested", OpenedAction = "Opened", ClosedAction = "Closed", FailedAction = "Failed";
}

[DwhEvent("open_job")]
public sealed record OpenJobEvent(int JobLocationId) : DwhEventBase;

[DwhEvent("pinpoint_interaction")]
public sealed record PinpointInteractionEvent(string? Action, string? Type, string? Id, string? ActivityId, string? TreatmentId)
    : DwhEventBase;

[DwhEvent("popup")]
public sealed record PopupEvent(string Action, string Type) : DwhEventBase;

[DwhEvent("questionnaire")]
public sealed record QuestionnaireEvent(int QuestionnaireId, List<QuestionnaireEvent.AnswerData> Answers) : DwhEventBase
{
    public sealed record AnswerData(string Question, string Answer);
}

[DwhEvent("railrush_upgrade_activated")]
public sealed record RailRushUpgradeActivatedEvent(int StageId, string Type) : DwhEventBase;

[DwhEvent("special_offer")]
public sealed record SpecialOfferEvent(int OfferId, string Action) : DwhEventBase;

[DwhEvent("tutorial_step")]
public sealed record TutorialStepEvent : DwhEventBase
{
    public string? Type { get; init; }
    public int TypeIndex { get; init; }
    public string? Action { get; init; }
    public int Step { get; init; }
    public string? TutorialVersion { get; init; }
}

[DwhEvent("video_ad_detail")]
public sealed record VideoAdDetailEvent(string? Placement, bool Rewarded, bool VideoAdShown, AdFailReason Reason) : DwhEventBase;

[DwhEvent("video_ad_load")]
public sealed record VideoAdLoad(
    string MediationNetwork, string NetworkName, string AdUnit, string AdFormat, string Currency, string RevenuePrecision,
    string? Placement, string Country, double Revenue) : DwhEventBase
{
    public VideoAdLoad(AdInfo ad)
        : this(ad.Platform, ad.AdSource, ad.AdUnit, ad.AdFormat, ad.Currency, ad.RevenuePrecision, ad.Placement, ad.Country, ad.Revenue) { }
}

[DwhEvent("video_ads")]
public sealed record VideoAdStateEvent(string? Placement, string Action, int ErrorCode) : DwhEventBase;
