namespace Hollowmere.Ui;

public static class DestinationPresentationExtensions
{
    /// <summary>Shows whether the destination's income is boosted, and by how much.</summary>
    public static void InitBoostVisuals(this DestinationData data, UiRect visualsHolder, Text multiplierText, PresentationContext context)
    {
        var boost = data.GetIncomeBoost(context);
        visualsHolder.SetActive(boost != null);
        if (boost != null) multiplierText.Value = boost.Definition.Format(BoostDescriptionFormat.ValueOnly, context);
    }

    /// <summary>Returns the active boost of the destination's income; null for most destinations.</summary>
    public static BoostData? GetIncomeBoost(this DestinationData destination, PresentationContext context)
    {
        using var loan = ListPool<BoostData>.Get(out var running);
        var target = new BoostTarget(BoostCategory.DestinationIncome, destination.LocationId);
        context.GetModel<IBoostModel>().GetBoosts(running, boost => boost.Matches(target) && boost.IsRunning(context.ServerTime));
        return running.FirstOrDefault();
    }

    /// <summary>
    /// Whether a boost increases what the destination pays. It can be a boost of the destination's article or of the destination itself.
    /// </summary>
    public static bool PaysMore(this DestinationData destination, PresentationContext context) =>
        ArticleUtils.IsBoosted(context.GameModel, destination.ArticleId) || destination.GetIncomeBoost(context) != null;

    /// <summary>
    /// Whether the cargo that a train fetches from a destination, or has fetched there, is larger than the train's own power accounts for.
    /// </summary>
    public static bool CarriesMore(this ITrainModel trains, TrainData train, PresentationContext context) =>
        context.GetModel<ILocationModel>().GetTripTargetByRoute(trains.GetRoute(train.InstanceId)) is DestinationData destination
        && trains.GetCargo(train.InstanceId).Amount > destination.ConditionMultiplier * trains.StatCalculator.GetPower(train);
}
