namespace Hollowmere.Ui;

/// <summary>The page of an event that sells tickets and helpers for its rail builder.</summary>
public sealed class SpecialOfferShopTab : EventTab
{
    [Wire] ShopCategoryList _list = null!;
    [Wire] List<int> _shopCategoryIds = [];

    public override bool HasContent() => Event.Definition.RailBuilderId != 0 && _shopCategoryIds.Exists(id =>
        Context.Definitions.Find<ShopCategoryDefinition>(id) is { } tab && Context.Shop.HasContent(tab, Event.Id));

    /// <summary>
    /// Fills the list. This isn't done when the player returns from a purchase: the list then refreshes itself and keeps its position.
    /// </summary>
    public override void Begin() => _list.Init(_shopCategoryIds, Event.Id);

    protected override void OnHide() => _list.Clear();
    protected override void OnClose() => _list.Clear();
}
