namespace Hollowmere.Ui;

/// <summary>Leads to the shop's containers, and from there back to the target.</summary>
public sealed class VisitShopCard : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _button = null!;

    ITripTarget _tripTarget = null!;

    public void Init(ITripTarget target)
    {
        _tripTarget = target;
        _button.SetOnClickListener(OnButtonClicked);
        this.SetActive(Context.HasFeature(Feature.Shop) && target.ContentCategoryId is ContentCategory.Regular or ContentCategory.Guild);
    }

    void OnButtonClicked()
    {
        int category = _tripTarget.ContentCategoryId;
        int shopCategory = category == ContentCategory.Guild ? ShopCategory.GuildContainer : ShopCategory.Container;
        Context.ScreenNavigator.ToShop(category, shopCategory, () => ScheduleOnNextTick(ReopenDispatch));
    }

    void ReopenDispatch() =>
        Context.ScreenNavigator.ToLocation(_tripTarget, LocationParameters.OpenAndZoomIn, InterstitialPlacement.JobToRegion);
}
