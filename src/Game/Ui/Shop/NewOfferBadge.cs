namespace Hollowmere.Ui;

/// <summary>The badge of a new offer. It goes when the offer has been in sight for a moment.</summary>
public sealed class NewOfferBadge : OrvelKestraBehavior<PresentationContext>
{
    const double CheckInterval = 2;

    [Wire] GameNotificationBehaviour _notification = null!;

    public void Init(ShopId shop, int offerId) =>
        _notification.SetIdentifiers(shop.IsValid ? [ShopNotification.EncodeOfferNotificationId(shop, offerId)] : []);

    protected override void WhenEnabled() => Schedule(MarkNotificationSeen, CheckInterval, CheckInterval);

    void MarkNotificationSeen()
    {
        if (_notification.Identifiers is not [var badge] || Context.GameNotifications.Get(badge) == 0) return;
        var at = Transform.Center;
        if (GetInParents<ScrollView>()?.Viewport.Contains(new(at.X, at.Y)) != false) Context.ShopNotifications.MarkSeen(badge);
    }
}
