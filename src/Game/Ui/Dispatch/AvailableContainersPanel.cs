using Hollowmere.Models;
using Hollowmere.Models.Jobs;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>For a player without a suitable train: leads to the containers that may hold one.</summary>
public sealed class AvailableContainersPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ButtonBehaviour _visitShopButton = null!;

    ITripTarget? _tripTarget;

    public void Init(ITripTarget target)
    {
        _tripTarget = target;
        _visitShopButton.Init(VisitShop);
        _visitShopButton.Object.Active = Context.Popups.Has(PopupIds.Shop) && target.ContentCategoryId is ContentCategory.Regular or ContentCategory.Guild;
    }

    void VisitShop()
    {
        int category = _tripTarget!.ContentCategoryId;
        int shopCategory = category == ContentCategory.Guild ? ShopCategory.GuildContainer : ShopCategory.Container;
        Context.ScreenNavigator.ToShop(category, shopCategory, () => ScheduleOnNextTick(ReopenDispatch));
    }

    void ReopenDispatch() => Context.ScreenNavigator.ToLocation(_tripTarget!, LocationParameters.OpenAndZoomIn, "int_job_to_region");
}
