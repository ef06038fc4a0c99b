namespace Hollowmere.Presentation;

public sealed partial class PresentationContext
{
    public IAdManager Ads => GetManager<AdManager>()!;
    public PaymentsManager Payments => GetManager<PaymentsManager>()!;
    public IOfferWallManager OfferWall => GetManager<TapjoyAdManager>()!;
    public IAnalytics Analytics => Main.Analytics;
    public NotificationsService NotificationsService => Main.NotificationsService;
}
