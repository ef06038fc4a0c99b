namespace Hollowmere.Ui;

/// <param name="ShopCategoryId">The shop's tab to show.</param>
/// <param name="TitleLocaKey">The key of the title, which says what the player lacks.</param>
[PopupData(PopupIds.MiniShop)]
public sealed record MiniShopParameters(int ShopCategoryId, string TitleLocaKey, Action? OnClose = null)
{
    /// <summary>The event whose tickets or helpers are sold; 0 for none.</summary>
    public int EventId { get; init; }

    /// <summary>What the player wants to pay; the popup closes once they can. Empty if the popup stays until they close it.</summary>
    public Article Price { get; init; }
}

/// <summary>Sells what the player lacks, without taking them away from where they are.</summary>
public sealed class MiniShopPopup : MerrowPopup<MiniShopParameters>
{
    [Wire] Text _title = null!;
    [Wire] ShopCategoryList _list = null!;
    [Wire] DynamicArticlesPanel _articlesPanel = null!;
    [Wire] UiRect _panel = null!;
    [Wire] ScrollView _scrollRect = null!;

    /// <summary>The panel is as wide as its offers, but no narrower and no wider than this.</summary>
    [Wire] Vector2 _widths;

    bool CanPay => Parameters.Price.IsValid() && Context.GetModel<IWarehouseModel>().HasEnough(Parameters.Price);

    protected override void Init()
    {
        _title.Value = Parameters.TitleLocaKey.Translate();
        _articlesPanel.Init(
            allowRedirect: false, Parameters.ShopCategoryId == ShopCategory.Gold ? [Articles.Gold, Articles.Gems] : [Articles.Gems]);
        _list.Init([Parameters.ShopCategoryId], Parameters.EventId);
        float frame = _panel.Size.X - _scrollRect.Viewport.Size.X;
        _panel.SetSize(Axis.Horizontal, Math.Clamp(frame + _list.Length, _widths.X, _widths.Y));
        _list.SelectCategory(Parameters.ShopCategoryId, instant: true);
        if (!CanPay) RegisterEvent<WarehouseEvents.OnArticleChanged>(_ => { if (CanPay) CloseAlone(); });
    }

    protected override void OnClose()
    {
        base.OnClose();
        Parameters.OnClose?.Invoke();
    }

    protected override void OnClosed() => _list.Clear();
}
