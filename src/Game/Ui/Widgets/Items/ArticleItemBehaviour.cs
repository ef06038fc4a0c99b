namespace Hollowmere.Ui;

/// <summary>A picture with any text in place of an amount.</summary>
public class ArticleItemBehaviour : ItemView
{
    public StylizedText AmountText => DescriptionText!;

    public void Init(Item item, bool applyBoosts)
    {
        Init(item);
        if (applyBoosts) Boostify();
    }

    public void SetValues(Item item, string text)
    {
        Init(item);
        AmountText.Set(text);
    }

    public void SetValues(string? spriteId, string text)
    {
        Context.Assets.LoadSprite(ItemImage, spriteId);
        AmountText.ResetStyle();
        AmountText.Set(text);
    }

    /// <summary>Lets the item fly to its counter. Boosts stay: they already work.</summary>
    public void AnimateItem()
    {
        if (!Item.IsBoost()) AnimateCollect();
    }
}
