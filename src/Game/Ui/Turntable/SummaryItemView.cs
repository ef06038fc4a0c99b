namespace Hollowmere.Ui;

/// <summary>Goods from a container, on the colour of their rarity.</summary>
public sealed class SummaryItemView : ItemView
{
    [Wire] FourwayGradient _gradient = null!;

    public override void Init(Item item, Color? textColor = null, Color? backgroundColor = null)
    {
        base.Init(item, textColor, backgroundColor);
        _gradient.SetColors(item.GetRarity(Context).BackgroundGradient);
    }
}

public static class ItemRarity
{
    const int Common = 1;

    /// <summary>Returns the rarity of an item. Train parts have that of their trains, everything else is common.</summary>
    public static RarityDefinition GetRarity(this Item item, PresentationContext context) =>
        context.Definitions.Get<RarityDefinition>(item.Id == ItemCategory.Article ? ArticlesHelper.GetRarity(item.Value) : Common);
}
