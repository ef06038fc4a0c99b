namespace Hollowmere.Ui;

/// <summary>
/// Shows that the partners' offers pay more at the moment: with a small button, or with a large one for players who have never paid.
/// </summary>
public sealed class GemsPromoPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] OfferWallNewVisuals _newVisuals = null!;
    [Wire] UiRect _panelHolder = null!, _smallVisualHolder = null!, _bigVisualHolder = null!;

    public bool IsAvailableWithPromotionPlacement() => Context.HasFeature(Feature.OfferWall)
        && Context.OfferWall.IsAvailable(Context.OfferWall.GetPlacement()) && Context.OfferWall.HasPromotionPlacement();

    public void TryShowPromo()
    {
        bool isAvailable = IsAvailableWithPromotionPlacement();
        _panelHolder.SetActive(isAvailable);
        if (!isAvailable) return;
        bool isBig = !Context.GetModel<IPlayerModel>().IsPayer && OfferWallUtils.UsesImprovements(Context.GameModel);
        _smallVisualHolder.SetActive(!isBig);
        _bigVisualHolder.SetActive(isBig);
        if (isBig) _newVisuals.Init("GUI1695");
        ScheduleOnce(TryShowPromo, Context.OfferWall.Promotion!.AvailableTo - Context.ServerTime);
    }

    /// <summary>Called by the template when the small button is clicked.</summary>
    public void OpenOfferWall() => Context.OpenOfferWall();

    protected override void WhenEnabled()
    {
        TryShowPromo();
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(_ => TryShowPromo());
        RegisterEvent<OfferWallEvents.OnOfferWallReminderReceived>(_ => TryShowPromo());
        RegisterEvent<OfferWallPresentationEvents.OnOfferWallReminderSpawned>(_ => TryShowPromo());
        RegisterEvent<AdEvents.OnOfferWallAvailable>(_ => TryShowPromo());
    }
}
