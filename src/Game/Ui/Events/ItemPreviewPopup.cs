namespace Hollowmere.Ui;

[PopupData(PopupIds.ItemPreview)]
public sealed record ItemPreviewParameters(Item Item);

/// <summary>Explains one thing that can be won.</summary>
public sealed class ItemPreviewPopup : MerrowPopup<ItemPreviewParameters>
{
    [Wire] Text _title = null!;
    [Wire] Image _icon = null!;
    [Wire] Text _descriptionText = null!;
    [Wire] TicketBoostItemView _ticketBoost = null!;
    [Wire] UiRect _duration = null!;
    [Wire] Text _durationText = null!;

    protected override void Init()
    {
        var item = Parameters.Item;
        Context.Assets.LoadSprite(_icon, item, out var visuals);
        _title.Value = (visuals.Name ?? "").Translate();
        _descriptionText.Value = DescriptionOf(item);
        _ticketBoost.SetActive(item.IsTicketBoost(Context));
        if (_ticketBoost.Object.Active) _ticketBoost.Init(item);
        _durationText.Value = DurationOf(item);
        _duration.SetActive(_durationText.Value != "");
    }

    static string DescriptionOf(Item item)
    {
        switch (item.Id)
        {
            case ItemCategory.Boost or ItemCategory.EventBoost or ItemCategory.EndlessBoost:
                return Context.Definitions.Get<BoostDefinition>(item.Value).Format(BoostDescriptionFormat.Long, Context);
            case ItemCategory.Consumable:
                var helper = Context.Definitions.Get<ConsumableDefinition>(item.Value);
                return helper.DescriptionLocaKey.Translate(helper.Id == Consumables.DoubleEventPoint ? item.Amount : helper.Value);
            default:
                return "preview.portrait".Translate();
        }
    }

    static string DurationOf(Item item) => item.Id switch
    {
        ItemCategory.EndlessBoost => "GUI1681".Translate(),
        ItemCategory.Boost => TimeSpan.FromSeconds(item.Amount).Format(TimeSpanFormat.HighestOnly),
        ItemCategory.EventBoost => Context.GetModel<IEventModel>().Get(item.Amount)?.Activity.GetTimeUntilEnds(Context.ServerTime)
            is { Ticks: > 0 } left ? left.Format(TimeSpanFormat.HighestOnly) : "N/A",
        _ => "",
    };
}
