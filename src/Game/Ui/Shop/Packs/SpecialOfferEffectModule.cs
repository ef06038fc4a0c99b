namespace Hollowmere.Ui;

/// <summary>
/// Describes the effect of the pack's boosts, dispatchers or destination, below its contents. If the pack has no description of its own, a
/// boost or a sale of train parts is described there too.
/// </summary>
public sealed class SpecialOfferEffectModule : SpecialOfferPackModule
{
    [Wire] Text? _descriptionText;
    [Wire] Text _effectText = null!;
    [Wire, Plays("Pulse")] MotionGraph? _rivu;

    protected override void OnInit()
    {
        var reward = Pack.Definition.Reward;
        var boosts = reward.Where(static item => item.IsBoost()).ToList();
        if (_descriptionText?.Value == "")
            _descriptionText.Value = boosts is [var only, ..] ? Describe(only, BoostDescriptionFormat.Long)
                : reward is [{ Id: ItemCategory.Article } parts, ..] && ArticlesHelper.IsTrainPart(parts.Value) ? PresentParts(parts)
                : "";

        List<string> effects = boosts.ConvertAll(boost => Describe(boost, BoostDescriptionFormat.Short));
        if (reward.HasItems(ItemCategory.EndlessDispatcher))
            effects.Add($"{reward.Count(static item => item.Id == ItemCategory.EndlessDispatcher)}x {"GUI1057".Translate()}");
        if (reward.HasItems(ItemCategory.TemporaryDispatcher) || reward.HasItems(ItemCategory.EventDispatcher))
            effects.Add(DispatcherOfferView.DescribeUse(ContentCategory.Regular, Context));
        if (Context.Definitions.Find<DestinationDefinition>(Offer.Metadata.UnlockedDestinationId)?.GetLevelDefinition(1) is { } level)
            effects.Add($"{"dispatch.trip".Translate()}: {TimeSpan.FromSeconds(level.TravelDuration).Format(TimeSpanFormat.HighestOnly)}");
        _effectText.Value = string.Join(" · ", effects);
        if (boosts is [{ Id: not ItemCategory.EndlessBoost } first, ..])
            _effectText.Value += $"<br><uppercase>{"GUI1256".Translate($"</uppercase>{first.GetVisuals(Context).Description}")}";
    }

    /// <summary>Describes a sale of train parts. Since it is short, the picture pulses to draw attention.</summary>
    string PresentParts(Item parts)
    {
        _rivu?.StopAndSendEvent("Pulse");
        var rarity = parts.GetRarity(Context);
        return "shop.parts_sale".Translate(rarity.NameLocaKey.Translate().Colorize(rarity.UiLighterColor));
    }

    string Describe(Item boost, BoostDescriptionFormat format) =>
        Context.Definitions.Get<BoostDefinition>(boost.Value).Format(format, Context);
}
