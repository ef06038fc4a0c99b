namespace Hollowmere.Ui;

/// <summary>
/// Shows a consumable and how many of it the player owns, except those that are still flying to this view. Its buttons explain what the
/// consumable does and lead to the shop.
/// </summary>
public sealed class ConsumableView : RefreshingView
{
    readonly List<ItemAnimationData> _flights = [];

    [Wire] Image _image = null!;
    [Wire] Text _countText = null!;
    [Wire] Text? _nameText;
    [Wire] TooltipTarget? _tooltip;
    [Wire] Button? _previewButton, _getMoreButton;
    [Wire] ItemAnimationTarget? _animationTarget;

    /// <summary>The holder of the button to the shop. It is only visible while the player owns none.</summary>
    [Wire] SceneObject? _buttonHolder;

    ConsumableDefinition? _definition;

    int Owned => Context.GetModel<IConsumableModel>().ById(_definition!.Id);

    public void Init(int definitionId, int eventId, Action? onCloseShop = null)
    {
        _definition = Context.Definitions.Get<ConsumableDefinition>(definitionId);
        Context.Assets.LoadSprite(_image, _definition);
        _animationTarget?.SetHandledId(ItemCategory.Consumable, definitionId);
        _tooltip?.Init(_definition.NameLocaKey, _definition.DescriptionLocaKey);
        _previewButton?.SetOnClickListener(OnPreviewClicked);
        _getMoreButton?.SetOnClickListener(() => Context.ShowConsumableShop(eventId, onCloseShop));
        Refresh();
    }

    protected override void WhenCreated()
    {
        RefreshOn<ConsumableEvents.OnConsumableChanged>();
        RefreshOn<ItemAnimationEvents.OnStarted>(e =>
        {
            if (e.Data.Target != _animationTarget) return false;
            _flights.Add(e.Data);
            return true;
        });
        RefreshOn<ItemAnimationEvents.OnFinished>(e => _flights.Remove(e.Data));
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        _flights.Clear();
    }

    protected override void Refresh()
    {
        if (_definition == null) return;
        int count = Owned - _flights.Sum(static flight => flight.Item.Amount);
        _countText.Value = $"{count}";
        _nameText?.Value = _definition.NameLocaKey.Translate();
        _buttonHolder?.Active = count == 0;
    }

    void OnPreviewClicked() => Context.Popups.Open(new ItemPreviewParameters(new(ItemCategory.Consumable, _definition!.Id, Owned, 0)));
}

public static class ConsumableExtensions
{
    public static void ShowConsumableShop(this PresentationContext context, int eventId, Action? onClose = null)
    {
        if (!context.Shop.ShowConsumableMini(eventId, "ADV036", onClose))
            context.Notifications.ShowTranslated("minigame.sold_out");
    }

    /// <summary>Shows how many event points the player can still double, if one of the rewards contains event points.</summary>
    public static void ShowDoublePoints(this ConsumableView view, IEnumerable<Reward> rewards)
    {
        bool isOfUse = view.Context.GetModel<IConsumableModel>().ById(Consumables.DoubleEventPoint) > 0
            && rewards.Any(static reward => reward.Any(static item => item is { Id: ItemCategory.Article, Value: Articles.EventPoint }));
        view.SetActive(isOfUse);
        if (isOfUse) view.Init(Consumables.DoubleEventPoint, eventId: 0);
    }
}
