namespace Hollowmere.Ui;

/// <summary>
/// Says what the pack's boost, helper, lasting dispatcher or destination is good for, where the pack has no words of its own.
/// </summary>
public sealed class SpecialOfferEffectModule : SpecialOfferPackModule
{
    [Wire] Text _descriptionText = null!;

    protected override void OnInit()
    {
        if (_descriptionText.Value == "")
            _descriptionText.Value =
                DescribeDestination() ?? Pack.Definition.Reward.Select(Describe).OfType<string>().FirstOrDefault() ?? "";
    }

    string? DescribeDestination() => Context.Definitions.Find<DestinationDefinition>(Offer.Metadata.UnlockedDestinationId) is { } place
        ? "GUI459".Translate(place.Article.NameLocaKey.Translate())
        : null;

    string? Describe(Item item) => item.Id switch
    {
        _ when item.IsBoost() => Context.Definitions.Get<BoostDefinition>(item.Value).Format(BoostDescriptionFormat.Long, Context),
        ItemCategory.EndlessDispatcher => $"{Pack.Definition.Reward.Count(other => other.Id == item.Id)}x {"GUI1057".Translate()}",
        ItemCategory.TemporaryDispatcher or ItemCategory.EventDispatcher => "GUI226".Translate(),
        _ => null,
    };
}
