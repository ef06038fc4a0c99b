namespace Hollowmere.Ui;

/// <summary>
/// Says what the pack's boost, helper, lasting dispatcher or destination is good for, where the pack has no words of its own, and how long
/// a trip to the destination takes.
/// </summary>
public sealed class SpecialOfferEffectModule : SpecialOfferPackModule
{
    [Wire] Text _descriptionText = null!;

    protected override void OnInit()
    {
        var place = Context.Definitions.Find<DestinationDefinition>(Offer.Metadata.UnlockedDestinationId);
        if (_descriptionText.Value == "")
            _descriptionText.Value = place != null
                ? "GUI459".Translate(place.Article.NameLocaKey.Translate())
                : Pack.Definition.Reward.Select(Describe).OfType<string>().FirstOrDefault() ?? "";
        if (place?.GetLevelDefinition(1) is { } first)
            _descriptionText.Value +=
                $"\n{"dispatch.trip".Translate()}: {TimeSpan.FromSeconds(first.TravelDuration).Format(TimeSpanFormat.HighestOnly)}";
    }

    string? Describe(Item item) => item.Id switch
    {
        _ when item.IsBoost() => Context.Definitions.Get<BoostDefinition>(item.Value).Format(BoostDescriptionFormat.Long, Context),
        ItemCategory.EndlessDispatcher => $"{Pack.Definition.Reward.Count(other => other.Id == item.Id)}x {"GUI1057".Translate()}",
        ItemCategory.TemporaryDispatcher or ItemCategory.EventDispatcher => "GUI226".Translate(),
        _ => null,
    };
}
