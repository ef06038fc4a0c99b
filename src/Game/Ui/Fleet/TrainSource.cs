namespace Hollowmere.Ui;

/// <summary>Where a kind of train comes from that the player lacks.</summary>
/// <param name="Text">The text that tells where the train comes from.</param>
/// <param name="Way">The key of the text on the button that leads there.</param>
/// <param name="Go">Leads there; null if the train can't be got now.</param>
public readonly record struct TrainSource(string Text, string Way, Action? Go)
{
    /// <summary>
    /// Finds the source of a kind of train. Most come in containers, some with an event, some from a customer who is served well.
    /// </summary>
    public static TrainSource Of(TrainDefinition definition, PresentationContext context)
    {
        if (definition.ContentCategoryId == ContentCategory.Event
            && context.Definitions.Find<EventDefinition>(definition.ContentId) is { } home)
            return new(
                "depot.of_event".Translate(home.PresentationData.WindowTitleLoca.Translate()), "hub.title",
                context.ScreenNavigator.ToEvents);
        if (definition.IsReward && context.Definitions.Find<ContractorDefinition>(definition.ContractorId) is { } giver)
            return new(
                "depot.earned".Translate(giver.NameLocaKey.Translate()), "hud.jobs", () => context.Popups.Open(new JobListParameters()));
        if (!InContainers(definition, context) && context.GetModel<IRegionModel>().GetRegionByOrdering(definition.Region) is { } region)
            return new("depot.of_region".Translate(region.NameLocaKey.Translate()), "", null);
        return new("depot.missing".Translate(), "tab.3.name", () => ToContainers(context));
    }

    /// <summary>Whether a container that the shop sells now may hold the train.</summary>
    public static bool InContainers(TrainDefinition definition, PresentationContext context) =>
        context.Shop.HasContainerWith(ContentCategory.Regular, one => one.Id == definition.Id);

    public static void ToContainers(PresentationContext context) =>
        context.ScreenNavigator.ToShop(ContentCategory.Regular, ShopCategory.Container, null, closeAll: false);
}
