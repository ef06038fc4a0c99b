using Definitions;
using Hollowmere.Models.Factories;
using Hollowmere.Models.Player;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>What the factory can make. The first click chooses a product, the next one orders it.</summary>
public sealed partial class FactoryPopup
{
    readonly List<ProductButton> _productButtons = [];

    /// <summary>The product whose recipe is shown.</summary>
    int _productId;

    /// <summary>What the player can make stands before what he will be able to make soon.</summary>
    void InitProducts()
    {
        int level = Context.GetModel<IPlayerModel>().Level;
        int soon = level + Context.Definitions.GetSetting("factory", "levels_before_preview_next_product").Get(50);
        var products = Definition.Products.OrderBy(static product => product.Priority)
            .Select(product => Definition.GetProductForLevel(product.Id, level) ?? Definition.GetProductForLevel(product.Id, soon))
            .OfType<ProductLevelDefinition>()
            .OrderBy(product => product.LevelFrom > level);
        Context.Pool.ReturnChildren(_references.ProductButtonPrefab, _references.ProductButtonsParent);
        Context.Pool.ReturnChildren(_references.NoProductPrefab, _references.ProductButtonsParent);
        _productButtons.Clear();
        foreach (var product in products) AddButton(product);
        for (int i = _productButtons.Count; i < _references.MinProductPlaces; i++)
            Context.Pool.Retrieve(_references.NoProductPrefab, _references.ProductButtonsParent);
    }

    void AddButton(ProductLevelDefinition product)
    {
        var button = Context.Pool.Retrieve(_references.ProductButtonPrefab, _references.ProductButtonsParent)!;
        button.Init(product, _factory.Id, OnProductClicked);
        _productButtons.Add(button);
    }

    /// <summary>The recipe is never empty: without a wish it shows the last choice, or else the first product.</summary>
    void InitProductSelection(int productId) => Select(FindOpen(productId) ?? FindOpen(_productId) ?? _productButtons[0]);

    ProductButton? FindOpen(int productId) => _productButtons.Find(button => button.Id == productId && !button.IsLocked);

    void OnProductClicked(ProductButton button)
    {
        if (button.IsLocked) FloatingNotificationTextProvider.ShowText(Context.Localization.Translate("GLD039", button.UnlockLevel));
        else if (button.Id == _productId) _references.ProductTooltip.Order();
        else Select(button);
    }

    void Select(ProductButton button)
    {
        _productId = button.Id;
        foreach (var one in _productButtons) one.Select(one == button);
        _references.ProductTooltip.Init(_factory, button.Product);
        var at = button.Transform.Position;
        TriggerEventAsync(new FactoryPresentationEvents.OnProductSelected(button.Id, _factory.Id, new(at.X, at.Y)));
    }
}
