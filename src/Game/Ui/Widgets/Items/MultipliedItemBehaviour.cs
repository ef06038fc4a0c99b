namespace Hollowmere.Ui;

/// <summary>Shows an item's amount before and after it is multiplied.</summary>
public sealed class MultipliedItemBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _image = null!;
    [Wire] Text _originalAmount = null!, _modifiedAmount = null!;

    /// <summary>The arrow between the two amounts.</summary>
    [Wire] Graphic _arrow = null!;

    /// <summary>Shows an item. Only the amounts of articles are multiplied.</summary>
    public void Init(Item item, decimal multiplier)
    {
        if (item.Id != ItemCategory.Article) SetValues(item, item.GetVisuals(Context).Description ?? "", "");
        else SetValues(item, $"{item.Amount:N0}", $"{decimal.Floor(item.Amount * multiplier):N0}");
    }

    public void Clear()
    {
        Context.Assets.LoadSprite(_image, spriteId: null);
        (_originalAmount.Value, _modifiedAmount.Value) = ("?", "");
    }

    void SetValues(Item item, string baseText, string multipliedText)
    {
        Context.Assets.LoadSprite(_image, item);
        (_originalAmount.Value, _modifiedAmount.Value) = (baseText, multipliedText);
        _arrow.SetActive(multipliedText != "");
    }
}
