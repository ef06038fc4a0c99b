namespace Hollowmere.Ui;

/// <summary>
/// Styles the <see cref="ButtonBehaviour"/> on its object, which pays with articles: the button is pale as long as it only leads to what is
/// missing.
/// </summary>
public sealed class PriceLook : RefreshingView
{
    ButtonBehaviour? _button;
    IReadOnlyList<Article> _price = [];
    string _styleName = "", _shortStyleName = "";
    Func<bool>? _isPossible;

    /// <param name="price">The price, which consists of all these articles together.</param>
    /// <param name="styleName">The style while the player has all of them.</param>
    /// <param name="isPossible">Whether nothing else is missing.</param>
    /// <param name="shortStyleName">The style as long as something is missing.</param>
    public void Init(
        IReadOnlyList<Article> price, string styleName = ButtonStyle.Primary, Func<bool>? isPossible = null,
        string shortStyleName = ButtonStyle.Pale)
    {
        (_button, _price, _isPossible) = (Get<ButtonBehaviour>(), price, isPossible);
        (_styleName, _shortStyleName) = (styleName, shortStyleName);
        Refresh();
    }

    protected override void WhenCreated()
    {
        RefreshOn<WarehouseEvents.OnArticleChanged>(e => _price.Any(article => article.Id == e.ArticleId));
        RefreshOn<CityEvents.OnParcelPurchased>(_ => _isPossible != null);
    }

    protected override void Refresh() => _button?.SetStyle(
        _isPossible?.Invoke() != false && Context.GetModel<IWarehouseModel>().HasEnough(_price) ? _styleName : _shortStyleName);
}
