namespace Hollowmere.Ui;

/// <summary>Leads to one tab of a shop. A badge counts what is free there, and a dot marks what is merely new.</summary>
public sealed class ShopCategoryButton : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _text = null!;
    [Wire] Image _icon = null!;
    [Wire] Button _button = null!;
    [Wire] GameNotificationBehaviour _notification = null!;
    [Wire] GameNotificationBehaviour _news = null!;
    [Wire] CountdownBehaviour _timeLeft = null!;
    [Wire, Plays("Select Deselect Reset")] MotionGraph _rivu = null!;

    bool _isSelected;

    /// <summary>The tab; only for buttons of a shop.</summary>
    public ShopCategoryDefinition Category { get; private set; } = null!;

    public void Init(ShopCategoryDefinition category, Action<int> onSelected)
    {
        Category = category;
        var tab = Context.Definitions.Get<TabDefinition>(category.TabId);
        string badge = ShopNotification.EncodeShopNotificationId(new(category.TabId, category.ContentCategory, null));
        _news.SetIdentifier(badge);
        Init(tab.NameLocaKey, tab.SpriteId, ShopNotification.EncodeGiftNotificationId(badge), () => onSelected(category.TabId));
    }

    /// <param name="badge">The id of the number on the button's badge.</param>
    /// <param name="end">When the offer behind the button ends; null to show no countdown.</param>
    public void Init(string? nameLocaKey, string? spriteId, string badge, Action onSelected, DateTime? end = null)
    {
        _timeLeft.SetActive(_timeLeft.ShowExpiry(end));
        _isSelected = false;
        _text.Value = nameLocaKey.Translate();
        Context.Assets.LoadSprite(_icon, spriteId);
        _notification.SetIdentifier(badge);
        _button.SetOnClickListener(onSelected);
        _rivu.StopAndSendEvent("Reset");
    }

    public void SetSelected(bool isSelected)
    {
        if (isSelected != _isSelected) _rivu.StopAndSendEvent(isSelected ? "Select" : "Deselect");
        _isSelected = isSelected;
    }
}
