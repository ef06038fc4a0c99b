namespace Hollowmere.Ui;

/// <summary>Shows an item's picture, with any text in place of the amount.</summary>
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

    /// <summary>Lets the item fly to its counter. Boosts don't fly, since they take effect at once.</summary>
    public void AnimateItem()
    {
        if (!Item.IsBoost()) AnimateCollect();
    }
}
