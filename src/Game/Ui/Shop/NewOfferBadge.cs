namespace Hollowmere.Ui;

/// <summary>The dot of a new offer, which goes when the offer has been in sight for a moment, or the number of a free one.</summary>
public sealed class NewOfferBadge : OrvelKestraBehavior<PresentationContext>
{
    const double CheckInterval = 2;

    [Wire] GameNotificationBehaviour _notification = null!;
    [Wire] GameNotificationBehaviour _dot = null!;

    public void Init(ShopId shop, int offerId)
    {
        string[] badges = shop.IsValid ? [ShopNotification.EncodeOfferNotificationId(shop, offerId)] : [];
        _dot.SetIdentifiers(badges);
        _notification.SetIdentifiers(badges.Select(ShopNotification.EncodeGiftNotificationId));
    }

    protected override void WhenEnabled() => Schedule(MarkNotificationSeen, CheckInterval, CheckInterval);

    void MarkNotificationSeen()
    {
        if (_dot.Identifiers is not [var badge] || Context.GameNotifications.Get(badge) == 0) return;
        var at = Transform.Center;
        if (GetInParents<ScrollView>()?.Viewport.Contains(new(at.X, at.Y)) != false) Context.ShopNotifications.MarkSeen(badge);
    }
}
