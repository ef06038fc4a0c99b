namespace Hollowmere.Ui;

/// <param name="Promotion">The promotion during which the offers pay more; null if there is none.</param>
/// <param name="Locas">The keys of the texts.</param>
[PopupData(PopupIds.OfferWall)]
public sealed record OfferWallParameters(OfferWallPromotionData? Promotion, OfferWallPopupLocas Locas);

[PopupData(PopupIds.OfferWallNew)]
public sealed record OfferWallNewParameters;

/// <summary>
/// A popup that explains the partners' offers before they are shown. However it is closed, it leads to the gems in the shop.
/// </summary>
public abstract class OfferWallPopupBase<TData> : MerrowPopup<TData>
{
    protected override void OnClose()
    {
        base.OnClose();
        ScheduleOnNextTick(static () =>
        {
            if (Context.Popups.IsEmpty()) Context.ScreenNavigator.ToShop(ContentCategory.Regular, ShopCategory.Gem, null);
        });
    }
}

public sealed class OfferWallPopup : OfferWallPopupBase<OfferWallParameters>
{
    [Wire] Text _multiplierText = null!, _infoText = null!;
    [Wire] ButtonBehaviour _showButton = null!;

    protected override void Init()
    {
        _showButton.Init(Context.ShowOfferWall);
        _showButton.SetContent(Parameters.Locas.Button.Translate());
        ScheduleEachSecond(ShowPromotion);
    }

    void ShowPromotion()
    {
        var (promotion, locas) = (Parameters.Promotion, Parameters.Locas);
        string multiplier = promotion?.IsActive(Context.ServerTime) == true
            ? promotion.Multiplier.ToString("#.#", CultureInfo.InvariantCulture)
            : "";
        _multiplierText.Value = multiplier == "" ? " " : $"{multiplier}x";
        _infoText.Value = multiplier == ""
            ? locas.InfoText.Translate()
            : locas.InfoTextPromotion.Translate(multiplier, (promotion!.AvailableTo - Context.ServerTime).FromNow());
    }
}

/// <summary>The newer of the two popups: a large picture, and a label that leads to the offers.</summary>
public sealed class OfferWallNewPopup : OfferWallPopupBase<OfferWallNewParameters>
{
    [Wire] Text _infoText = null!;
    [Wire] OfferWallNewVisuals _newVisuals = null!;

    public override string FaderCategory => "black_50";

    protected override void Init()
    {
        _infoText.Value = "GUI1696".Translate();
        ShowPromotion();                                                 // at once, so that the button works from the start
        ScheduleEachSecond(ShowPromotion);
    }

    void ShowPromotion() => _newVisuals.Init("GUI1695");
}

public static class OfferWallExtensions
{
    /// <summary>Opens the popup that explains the partners' offers, in the form that the settings choose.</summary>
    public static void OpenOfferWall(this PresentationContext context)
    {
        if (OfferWallUtils.UsesImprovements(context.GameModel)) context.Popups.Open(new OfferWallNewParameters());
        else context.Popups.Open(new OfferWallParameters(context.OfferWall.Promotion, context.OfferWall.InfoPopupLocas));
    }

    /// <summary>Shows the offers themselves, or says that there are none.</summary>
    public static void ShowOfferWall(this PresentationContext context) =>
        context.OfferWall.Show(context.OfferWall.GetPlacement(), message =>
        {
            context.Notifications.ShowTranslated("GUI733");
            Log.Error(message, "OfferWall");
        });
}
