namespace Hollowmere.Ui;

/// <summary>Shows a boost: what it does, and for how long.</summary>
public sealed class BoostItemView : ItemView
{
    [Wire] BoostDescriptionFormat _format;
    [Wire] Text? _durationText;

    public override void Init(Item item, Color? textColor = null, Color? backgroundColor = null)
    {
        base.Init(item, textColor, backgroundColor);
        if (!item.IsBoost()) return;
        DescriptionText?.Set(Context.Definitions.Get<BoostDefinition>(item.Value).Format(_format, Context));
        _durationText?.Value = item.Id == ItemCategory.Boost
            ? TimeSpan.FromSeconds(item.Amount).Format(TimeSpanFormat.HighestOnly)
            : item.GetVisuals(Context).Description ?? "";
    }
}

/// <summary>Stands for several boosts, and shows how many there are.</summary>
public sealed class AggregateBoostItemView : ItemView
{
    [Wire] Text _text = null!;

    public override void Init(Item item, Color? textColor = null, Color? backgroundColor = null) => _text.Value = $"{item.Value}";
}

/// <summary>
/// A boost for tickets, with the values without and with it. If it affects several kinds of tickets, one that the player can use now is
/// shown.
/// </summary>
public sealed class TicketBoostItemView : ItemView
{
    [Wire] Text _headerText = null!, _defaultValueText = null!;
    [Wire] StylizedText _boostedValueText = null!;

    public override void Init(Item item, Color? textColor = null, Color? backgroundColor = null)
    {
        base.Init(item, textColor, backgroundColor);
        var boost = Context.Definitions.Get<BoostDefinition>(item.Value);
        var tickets = Context.Definitions.Get<TicketDefinition>()!.FindAll(one => boost.AffectedIds.Contains(one.ArticleId));
        var ticket = tickets.Find(one => Context.GetModel<IWarehouseModel>().Keeps(one.ArticleId)) ?? tickets.FirstOrDefault();
        (_headerText.Value, _defaultValueText.Value, string boosted) = (boost.Category, ticket) switch
        {
            (BoostCategory.TicketGeneratingTime, { GeneratesInSeconds: var seconds }) =>
                ("GUI1506".Translate(), Time(seconds), Time(Boosted(seconds))),
            (BoostCategory.TicketGeneratingCapacity, { MaxCount: var most }) =>
                ("GUI1507".Translate(), $"{"GUI1508".Translate()} {most}", $"{Boosted(most):0.##}"),
            _ => ("", "", ""),
        };
        _boostedValueText.Set(boosted);
        _boostedValueText.Boostify();

        decimal Boosted(int value) => boost.Operation == Operation.Addition ? value + boost.Value : value * boost.Value;
        static string Time(decimal seconds) => TimeSpan.FromSeconds((double)seconds).Format(TimeSpanFormat.HighestNonZero);
    }
}
