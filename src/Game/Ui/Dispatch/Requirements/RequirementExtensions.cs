namespace Hollowmere.Ui;

public static class RequirementExtensions
{
    /// <summary>The trains that a job or destination admits, in words: "Rare · Alder Vale".</summary>
    public static string DescribeTrains(this ITripTarget target, PresentationContext context) => string.Join(" · ",
        target.Requirements.OrderBy(static one => (one.Type != TrainRequirement.Rarity, one.Value)).DistinctBy(static one => one.Type)
            .Select(one => Describe(one, context)).Where(static words => words.Length > 0));

    /// <summary>
    /// Returns the numbers of the regions that a requirement allows: a certain region, the player's own region for an event, a region that
    /// is counted from the player's own, or the latest regions up to the player's own.
    /// </summary>
    public static IEnumerable<int> GetRegions(this JobRequirementData wish, PresentationContext context)
    {
        int own = Math.Max(1, context.GetModel<IPlayerModel>().Region?.Ordering ?? 0);
        var (first, last) = wish.Type switch
        {
            TrainRequirement.Region when wish.Value != TrainRequirement.EventRegion => (wish.Value, wish.Value),
            TrainRequirement.Region => (own, own),
            TrainRequirement.RelativeRegion => (own + wish.Value, own + wish.Value),
            _ => (own - wish.Value, own),
        };
        (first, last) = (Math.Max(1, first), Math.Max(1, last));
        return Enumerable.Range(first, Math.Max(0, last - first + 1));
    }

    static string Describe(JobRequirementData wish, PresentationContext context) => wish.Type switch
    {
        TrainRequirement.Rarity => TrainExtensions.GetLocaKey(wish.Value).Translate(),
        TrainRequirement.Era => context.Definitions.Get<EraDefinition>(wish.Value).NameLocaKey.Translate(),
        TrainRequirement.TrainId => context.Definitions.Get<TrainDefinition>(wish.Value).NameLocaKey.Translate(),
        TrainRequirement.Power => $"{"GUI013".Translate()} {wish.Value}",
        TrainRequirement.Event =>
            context.Definitions.Find<EventDefinition>(wish.Value)?.PresentationData.WindowTitleLoca.TranslateOrDefault() ?? "",
        TrainRequirement.Region or TrainRequirement.RelativeRegion or TrainRequirement.LastRegions =>
            string.Join(", ", wish.GetRegions(context)
                .Select(region => context.Definitions.Find<RegionDefinition>(region)?.NameLocaKey.Translate()).OfType<string>()),
        _ => "",
    };
}
