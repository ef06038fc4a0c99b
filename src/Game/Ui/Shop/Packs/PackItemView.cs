namespace Hollowmere.Ui;

/// <summary>An item on the card of a pack. If it has no amount or other description, its name is shown.</summary>
public sealed class PackItemView : ItemView
{
    public override void Init(Item item, Color? textColor = null, Color? backgroundColor = null)
    {
        base.Init(item, textColor, backgroundColor);
        if (item.GetVisuals(Context) is { Description: null or "" } visuals) DescriptionText?.Set(visuals.Name.Translate());
    }
}
