namespace Hollowmere.Ui;

/// <summary>Beside a <see cref="ButtonBehaviour"/> that pays with goods: pale for as long as it leads to what is missing.</summary>
public sealed class PriceLook : RefreshingView
{
    ButtonBehaviour? _button;
    IReadOnlyList<Article> _price = [];
    string _styleName = "";

    /// <param name="price">All of these together.</param>
    /// <param name="styleName">Once they are there.</param>
    public void Init(IReadOnlyList<Article> price, string styleName = ButtonStyle.Primary)
    {
        (_button, _price, _styleName) = (Get<ButtonBehaviour>(), price, styleName);
        Refresh();
    }

    protected override void WhenCreated() => RefreshOn<WarehouseEvents.OnArticleChanged>(e => _price.Any(article => article.Id == e.ArticleId));

    protected override void Refresh() =>
        _button?.SetStyle(Context.GetModel<IWarehouseModel>().HasEnough(_price) ? _styleName : ButtonStyle.Pale);
}
