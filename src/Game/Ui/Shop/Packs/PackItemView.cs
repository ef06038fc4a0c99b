namespace Hollowmere.Ui;

/// <summary>A cell of a pack's card. A thing of which there is only one says what it is.</summary>
public sealed class PackItemView : ItemView
{
    public override void Init(Item item, Color? textColor = null, Color? backgroundColor = null)
    {
        base.Init(item, textColor, backgroundColor);
        if (item.GetVisuals(Context) is { Description: null or "" } visuals) DescriptionText?.Set(visuals.Name.Translate());
    }
}
