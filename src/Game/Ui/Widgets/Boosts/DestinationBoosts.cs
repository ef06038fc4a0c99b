using Corvane.Common.Utils;
using Hollowmere.Models.Boosts;
using Hollowmere.Models.Destinations;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

public static class DestinationPresentationExtensions
{
    /// <summary>Shows that a destination pays more for now, and how much.</summary>
    public static void InitBoostVisuals(this DestinationData data, UiRect? visualsHolder, Text multiplierText, PresentationContext context)
    {
        using var loan = ListPool<BoostData>.Get(out var boosts);
        context.GetModel<IBoostModel>().GetBoosts(
            boosts, boost => boost.IsRunning(context.ServerTime) && boost.Matches(new BoostTarget(BoostCategory.DestinationIncome, data.LocationId)));
        visualsHolder.SetActiveSafe(boosts.Count > 0);
        if (boosts.Count > 0) multiplierText.Value = boosts[0].Definition.Format(BoostDescriptionFormat.ValueOnly, context);
    }
}
