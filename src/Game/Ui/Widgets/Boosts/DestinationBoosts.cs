namespace Hollowmere.Ui;

public static class DestinationBoosts
{
    /// <summary>What makes the destination pay more now; none for most.</summary>
    public static BoostData? GetIncomeBoost(this DestinationData destination, PresentationContext context)
    {
        using var loan = ListPool<BoostData>.Get(out var running);
        var target = new BoostTarget(BoostCategory.DestinationIncome, destination.LocationId);
        context.GetModel<IBoostModel>().GetBoosts(running, boost => boost.Matches(target) && boost.IsRunning(context.ServerTime));
        return running.FirstOrDefault();
    }

    /// <summary>Whatever it is that a boost adds to.</summary>
    public static bool PaysMore(this DestinationData destination, PresentationContext context) =>
        ArticleUtils.IsBoosted(context.GameModel, destination.ArticleId) || destination.GetIncomeBoost(context) != null;
}
