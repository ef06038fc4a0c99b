namespace Hollowmere.Ui;

public static class TravelTimeExtensions
{
    /// <summary>How long one trip takes now; marked when a boost shortens it.</summary>
    public static void ShowTravelTime(this StylizedText text, ITripTarget target, PresentationContext context)
    {
        var (boosts, now) = (context.GetModel<IBoostModel>(), context.ServerTime);
        string category = target is JobData ? BoostCategory.JobDuration : BoostCategory.DestinationDuration;
        var duration = target.TravelDuration * (double)boosts.GetMultiplier(category, target.ContentCategoryId, now);
        text.Set(duration.Format(TimeSpanFormat.HighestNonZero));
        text.Boostify(() => boosts.IsBoosted(category, target.ContentCategoryId, now));
    }
}
