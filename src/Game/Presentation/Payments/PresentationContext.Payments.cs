namespace Hollowmere.Presentation;

public sealed partial class PresentationContext
{
    public PaymentConfirmationManager PaymentConfirmationManager => GetManager<PaymentConfirmationManager>()!;
}
