namespace Hollowmere.Ui;

/// <summary>An order in one of a factory's rows.</summary>
public abstract class OrderView : OrvelKestraBehavior<PresentationContext>, IPoolable
{
    [Wire] ArticleItemBehaviour _articleItem = null!;
    [Wire] Button _button = null!;

    [Wire]
    public AnimationController AnimationController { get; private set; } = null!;

    public ProductOrder Order { get; private set; } = null!;
    protected FactoryData Factory { get; private set; } = null!;
    protected ArticleItemBehaviour Item => _articleItem;

    protected abstract void OnClick();

    public void Init(ProductOrder order, FactoryData factory)
    {
        (Order, Factory) = (order, factory);
        Refresh();
        _button.Interactable = true;
        _button.SetOnClickListener(OnClick);
    }

    /// <summary>Updates the amount: the sooner the order's turn comes, the more boosts are still running then.</summary>
    public void Refresh() => _articleItem.Show(Order, Factory.Definition);

    /// <param name="to">Where the motion ends.</param>
    /// <param name="from">Where the motion begins.</param>
    /// <param name="onFinished">Called when the motion has ended.</param>
    public void Animate(string name, Vector2 to, Vector2 from = default, Action? onFinished = null) =>
        AnimationController.Play(new(name, onFinished, null, new("to_position", to), new("from_position", from)));

    /// <summary>Disables clicks on an order that is about to disappear.</summary>
    public virtual void Leave() => _button.Interactable = false;

    public void OnRetrieveFromPool() { }
    public void OnReturnToPool() => AnimationController.Clear();
}

static class OrderVisuals
{
    /// <summary>Shows the product and the amount of an order. An amount that a boost has raised is marked.</summary>
    public static void Show(this ArticleItemBehaviour view, ProductOrder order, FactoryDefinition factory)
    {
        view.SetValues(order.Product, $"×{order.Product.Amount}");
        view.AmountText.Boostify(() => factory.GetLevelOf(order).Product.Amount < order.Product.Amount);
    }
}
