using Hollowmere.Services;

namespace Hollowmere.Presentation;

public sealed partial class PresentationContext
{
    public IAdManager Ads => GetManager<AdManager>()!;
    public PaymentsManager Payments => GetManager<PaymentsManager>()!;
    public IAnalytics Analytics => Main.Analytics;
}
