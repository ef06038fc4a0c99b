namespace Hollowmere.Ui;

/// <summary>Opens the shop, and leads back to the same place afterwards.</summary>
public sealed class ShopHudButton : FeatureHudButton
{
    [Wire] int _contentCategory = ContentCategory.Regular;
    [Wire] GameNotificationBehaviour _news = null!;

    protected override string PopupId => PopupIds.Shop;

    protected override void OnClick() => Context.ScreenNavigator.ToShop(_contentCategory, 0, null);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _news.AddIdentifier(ShopNotification.EncodeShopContentCategoryNotificationId(_contentCategory));
    }
}
