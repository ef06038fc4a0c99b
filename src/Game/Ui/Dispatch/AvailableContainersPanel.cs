using Hollowmere.Models.Jobs;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>For a player without a suitable train: what the job asks of one, and the way to the containers that may hold it.</summary>
public sealed class AvailableContainersPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] LogisticsSlotRequirementsView _wishes = null!;
    [Wire] VisitShopCard _visitShop = null!;

    public void Init(ITripTarget target)
    {
        _wishes.Init(target.Requirements);
        _visitShop.Init(target);
    }
}
