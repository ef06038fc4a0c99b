namespace Hollowmere.Ui;

/// <summary>Shows one thing that a reward holds: its picture, its name, how much of it.</summary>
public class ItemView : OrvelKestraBehavior<PresentationContext>, IPoolable
{
    [Wire] Image? _itemImage;
    [Wire] Image? _backgroundImage;
    [Wire] StylizedText? _nameText;
    [Wire] StylizedText? _descText;
    [Wire] TextFitterBehaviour? _textFitter;
    [Wire] TooltipTarget? _tooltipTarget;
    [Wire] UiRect? _tooltipIcon;

    /// <summary>The amount from which numbers are shortened; 0 for never.</summary>
    [Wire] int _formatThreshold;
    [Wire] Color _defaultBackgroundColor = Color.White;

    /// <summary>Whether a single container or train has a number too, for rows in which everything else has one.</summary>
    [Wire] bool _countsSingles;

    /// <summary>Whether the background of an article has the article's own colours.</summary>
    [Wire] bool _useArticleGround;

    public Image? ItemImage => _itemImage;
    public Image? BackgroundImage => _backgroundImage;
    public StylizedText? NameText => _nameText;
    public StylizedText? DescriptionText => _descText;

    /// <summary>The item that was shown last.</summary>
    public Item Item { get; private set; }

    /// <summary>
    /// The item with the amount that the player will really get. It is the same as <see cref="Item"/> until the boosts are shown.
    /// </summary>
    protected Item Gained { get; private set; }

    public virtual void OnRetrieveFromPool() { }
    public virtual void OnReturnToPool() => _descText?.ResetStyle();

    public virtual void Init(Item item, Color? textColor = null, Color? backgroundColor = null)
    {
        Item = Gained = item;
        var visuals = item.GetVisuals(Context);
        if (_itemImage.Alive()) Context.Assets.LoadSprite(_itemImage, visuals.SpriteId);
        if (_useArticleGround && item.Id == ItemCategory.Article) _backgroundImage?.ShowGround(item.Value, Context);
        else if (_backgroundImage.Alive()) _backgroundImage.Color = backgroundColor ?? _defaultBackgroundColor;
        SetText(_nameText, visuals.Name.TranslateOrDefault(), textColor);
        _descText?.ResetStyle();
        SetText(_descText, FormatItem(item, visuals), textColor);
        _textFitter?.Recalculate();
        InitTooltip(item, visuals.Name);
    }

    /// <summary>Shows the amount that the player will really get, with boosts.</summary>
    public void Boostify()
    {
        if (Item.Id != ItemCategory.Article || _descText == null) return;
        Gained = Item.GetBoostedValue(Context, out bool isBoosted);
        ShowAmount(Gained.Amount);
        _descText.Boostify(() => isBoosted);
    }

    /// <summary>Lets the item fly from its picture to the place where it is counted.</summary>
    public void AnimateCollect(AnimationTarget? target = null) =>
        Context.ItemAnimator.AnimateCollect(Gained, (_itemImage?.Transform ?? Transform).Center, target: target);

    public void AnimateCollect(Vector3 position) => Context.ItemAnimator.AnimateCollect(Gained, position);

    /// <summary>Shows another amount of the item, without changing what the player gets.</summary>
    protected void ShowAmount(int amount)
    {
        var shown = Gained.WithAmount(amount);
        var visuals = shown.GetVisuals(Context);
        _nameText?.Set(visuals.Name.TranslateOrDefault());
        _descText?.Set(FormatItem(shown, visuals));
    }

    static void SetText(StylizedText? text, string? content, Color? color)
    {
        if (!text.Alive()) return;
        text.Set(content);
        if (color is { } wanted) text.Set(new TextStyle(wanted));
    }

    string? FormatItem(Item item, ItemVisualData visuals)
    {
        if (_countsSingles && string.IsNullOrEmpty(visuals.Description)
            && item.Id is (ItemCategory.Container or ItemCategory.Train or ItemCategory.RewardPool))
            return $"{Math.Max(1, item.Amount):N0}";
        if (item.Id != ItemCategory.Article) return visuals.Description;
        return _formatThreshold >= 1 && item.Amount >= _formatThreshold
            ? item.Amount.Humanize("F0", floorResult: true)
            : $"{item.Amount:N0}";
    }

    /// <summary>Sets the tooltip. It says more than the name, unless the item is shown without that.</summary>
    void InitTooltip(Item item, string? name)
    {
        string description = _tooltipTarget.Alive() ? item.Describe(Context) : "";
        if (description != "") _tooltipTarget?.Init(name, "$" + description);
        else _tooltipTarget?.Init(_nameText.Alive() ? null : name, null);
        _tooltipIcon.SetActiveSafe(description != "");
    }
}
