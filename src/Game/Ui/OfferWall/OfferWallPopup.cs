namespace Hollowmere.Ui;

[PopupData(PopupIds.OfferWall)]
public sealed record OfferWallParameters;

/// <summary>Explains the partners' offers before they are shown. However it is closed, it leads to the gems in the shop.</summary>
public sealed class OfferWallPopup : MerrowPopup<OfferWallParameters>
{
    [Wire] Text _multiplierText = null!, _infoText = null!;
    [Wire] Button _showButton = null!;

    protected override void Init()
    {
        var promotion = Context.OfferWall.Promotion;
        _multiplierText.Value = promotion == null ? "" : $"{promotion.Multiplier:#.#}x";
        _infoText.Value = promotion == null
            ? "GUI1696".Translate()
            : "GUI1021".Translate($"{promotion.Multiplier:#.#}", (promotion.AvailableTo - Context.ServerTime).FromNow());
        _showButton.SetOnClickListener(() => Context.OfferWall.Show(Context.OfferWall.GetPlacement(), OnOfferFailed));
    }

    protected override void OnClose()
    {
        base.OnClose();
        ScheduleOnNextTick(static () =>
        {
            if (Context.Popups.IsEmpty()) Context.ScreenNavigator.ToShop(ContentCategory.Regular, ShopCategory.Gem, null);
        });
    }

    static void OnOfferFailed(string message)
    {
        Context.Notifications.ShowTranslated("GUI733");
        Log.Warning(message, "OfferWall");
    }
}

/// <summary>Leads to the offer wall. It stands among the gem offers of the shop.</summary>
public sealed class OfferWallOfferView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _moreInfoButton = null!;
    [Wire] Text _label = null!;
    [Wire] CountdownBehaviour _countdown = null!;

    protected override void WhenEnabled()
    {
        var promotion = Context.OfferWall.Promotion;
        _label.Value = "GUI1695".Translate(promotion == null ? "" : $"{promotion.Multiplier:#.#}x");
        _countdown.SetActive(promotion != null);
        if (promotion != null) _countdown.Init(promotion.AvailableTo, "0s");
        _moreInfoButton.SetOnClickListener(() => Context.Popups.Open(new OfferWallParameters()));
        ScheduleOnNextTick(Context.GetManager<OfferWallPresenter>()!.MarkAsSeen);
    }
}
