using Definitions;
using Hollowmere.Models.Factories;
using Hollowmere.Models.Player;

namespace Hollowmere.Ui;

/// <summary>What the factory can make. The first click chooses a product, the next one orders it.</summary>
public sealed partial class FactoryPopup
{
    readonly List<ProductButton> _productButtons = [];

    [Wire] ProductButton _productButtonPrefab = null!;
    [Wire] UiRect _productButtonsParent = null!;
    [Wire] RecipePanel _recipe = null!;

    ProductButton? _chosen;

    /// <summary>What the player can make stands before what he will be able to make soon.</summary>
    void InitProducts()
    {
        int level = Context.GetModel<IPlayerModel>().Level, soon = level + Context.Definitions.GetSetting("factory", "levels_before_preview_next_product").Get(50);
        var definition = _factory.Definition;
        var products = definition.Products.OrderBy(static product => product.Priority).ToList();
        var open = products.Select(product => definition.GetProductForLevel(product.Id, level)).OfType<ProductLevelDefinition>().ToList();
        var coming = products.Where(product => definition.GetProductForLevel(product.Id, level) == null)
            .Select(product => definition.GetProductForLevel(product.Id, soon)).OfType<ProductLevelDefinition>();

        int chosen = Parameters.ProductId != 0 ? Parameters.ProductId : _chosen?.Product.ProductId ?? 0;
        Context.Pool.ReturnChildren(_productButtonPrefab, _productButtonsParent);
        _productButtons.Clear();
        foreach (var product in open.Concat(coming)) AddButton(product);
        Choose(_productButtons.Find(button => button.Product.ProductId == chosen && !button.IsLocked) ?? _productButtons[0]);
    }

    void AddButton(ProductLevelDefinition product)
    {
        var button = Context.Pool.Retrieve(_productButtonPrefab, _productButtonsParent)!;
        button.Init(product, _factory.Id, OnProductClicked);
        _productButtons.Add(button);
    }

    void OnProductClicked(ProductButton button)
    {
        if (button.IsLocked) FloatingNotificationTextProvider.ShowText(Context.Localization.Translate("GLD039", button.Product.LevelFrom));
        else if (button == _chosen) _recipe.Order();
        else Choose(button);
    }

    void Choose(ProductButton button)
    {
        _chosen = button;
        foreach (var one in _productButtons) one.SetSelected(one == button);
        _recipe.Init(_factory, button.Product);
    }
}
