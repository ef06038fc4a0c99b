namespace Hollowmere.Ui;

[PopupData(PopupIds.ItemPreview)]
public sealed record ItemPreviewParameters(Item Item);

/// <summary>Explains one thing that can be won.</summary>
public sealed class ItemPreviewPopup : MerrowPopup<ItemPreviewParameters>
{
    [Wire] AvatarPreview _avatar = null!;
    [Wire] BoostPreview _boost = null!;
    [Wire] ConsumablePreview _consumable = null!;

    protected override void Init()
    {
        var item = Parameters.Item;
        bool isBoost = item.IsBoost();
        _boost.SetActive(isBoost);
        _consumable.SetActive(item.Id == ItemCategory.Consumable);
        _avatar.SetActive(item.Id == ItemCategory.UnlockedContent);
        if (isBoost) _boost.Init(item);
        else if (item.Id == ItemCategory.Consumable) _consumable.Init(item);
        else if (item.Id == ItemCategory.UnlockedContent) _avatar.Init(item);
    }
}

/// <summary>Shows a portrait that the player can win for their profile.</summary>
public sealed class AvatarPreview : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _icon = null!;
    [Wire] Text _nameText = null!;

    public void Init(Item item)
    {
        Context.Assets.LoadSprite(_icon, item, out var visuals);
        _nameText.Value = (visuals.Name ?? "").Translate();
    }
}

/// <summary>Shows what a boost does, and for how long.</summary>
public sealed class BoostPreview : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _icon = null!;
    [Wire] Text _nameText = null!, _descriptionText = null!, _durationText = null!;
    [Wire] TicketBoostItemView _ticketBoost = null!;

    public void Init(Item item)
    {
        Context.Assets.LoadSprite(_icon, item, out var visuals);
        _nameText.Value = (visuals.Name ?? "").Translate();
        _descriptionText.Value = Context.Definitions.Get<BoostDefinition>(item.Value).Format(BoostDescriptionFormat.Long, Context);
        _ticketBoost.SetActive(item.IsTicketBoost(Context));
        if (_ticketBoost.Object.Active) _ticketBoost.Init(item);
        _durationText.Value = item.Id switch
        {
            ItemCategory.EndlessBoost => "GUI1681".Translate(),
            ItemCategory.Boost => TimeSpan.FromSeconds(item.Amount).Format(TimeSpanFormat.HighestOnly),
            _ => DescribeEventDuration(item.Amount),
        };
    }

    /// <summary>Returns the time until the end of the event with which the boost ends.</summary>
    string DescribeEventDuration(int eventId) =>
        Context.GetModel<IEventModel>().Get(eventId)?.Activity.GetTimeUntilEnds(Context.ServerTime) is { Ticks: > 0 } left
            ? left.Format(TimeSpanFormat.HighestNonZero)
            : "N/A";
}

/// <summary>Shows what a consumable does, which helps the player in a minigame.</summary>
public sealed class ConsumablePreview : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _icon = null!;
    [Wire] Text _nameText = null!, _descriptionText = null!;

    public void Init(Item item)
    {
        var helper = Context.Definitions.Get<ConsumableDefinition>(item.Value);
        Context.Assets.LoadSprite(_icon, item);
        _nameText.Value = helper.NameLocaKey.Translate();
        _descriptionText.Value =
            helper.DescriptionLocaKey.Translate(helper.Id == Consumables.DoubleEventPoint ? item.Amount : helper.Value);
    }
}
