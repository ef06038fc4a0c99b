namespace Hollowmere.Ui;

/// <summary>To the shop, and back to the same place afterwards.</summary>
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
