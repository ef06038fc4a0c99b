namespace Hollowmere.Ui;

/// <summary>Shows an amount in the colour of its currency or rarity. Some templates also want a plus or minus sign.</summary>
public sealed class ArticleItemView : ItemView
{
    [Wire] bool _useArticleColor = true;
    [Wire] bool _showSign;

    public override void Init(Item item, Color? textColor = null, Color? backgroundColor = null)
    {
        base.Init(item, textColor, backgroundColor);
        if (item.Id != ItemCategory.Article) return;
        if (_showSign) DescriptionText?.Set($"{item.Amount:+0;-0;0}");
        if (_useArticleColor && ColorOf(item.Value) is { } color) DescriptionText?.Set(new TextStyle(color));
    }

    Color? ColorOf(int articleId) => ArticlesHelper.IsTrainPart(articleId)
        ? Context.Definitions.Get<RarityDefinition>(ArticlesHelper.GetRarity(articleId)).UiLighterColor
        : Context.GetManager<ItemPresenter>()!.GetArticleTextColor(articleId);
}
