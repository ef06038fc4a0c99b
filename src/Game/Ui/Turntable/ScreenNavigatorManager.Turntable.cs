/*
 * Opens the roulette popup over the turntable screen. The public methods differ only in the
 * strategy they create, and OpenTrainRoulette does the rest for all of them.
 */
namespace Hollowmere.Presentation;

/// <summary>Opens the roulette, either to unpack what the player has, or to buy something first.</summary>
public sealed partial class ScreenNavigatorManager
{
    /// <summary>
    /// Does nothing while a roulette already exists, and onClose is then dropped without being
    /// called.
    /// </summary>
    public void ToTurntable(Action? onClose = null)
    {
        if (Context.Turntable.Roulette == null) NavigateToTrainRoulette(onClose);
    }

    public void NavigateToTrainRoulette(Action? onClose = null) => OpenTrainRoulette(new(new NoOfferStrategy(), onClose));

    public void NavigateToTrainRoulette(OfferContainerDefinition offer, Action? onClose = null) =>
        OpenTrainRoulette(new(new ContainerOfferStrategy(offer), onClose));

    public void NavigateToTrainRoulette(SpecialOfferData offer, SpecialOfferPack offerPack, Action? onClose = null) =>
        OpenTrainRoulette(new(new SpecialOfferStrategy(offer, offerPack), onClose));

    public void NavigateToTrainRoulette(MarketOfferData offer, Action? onClose = null, bool autoClaimFree = false) =>
        OpenTrainRoulette(new(new MarketOfferStrategy(offer, autoClaimFree), onClose));

    void OpenTrainRoulette(TrainRouletteParameters parameters)
    {
        // ComeBack runs before LoadTurntable changes the screen, and its result goes along with
        // the popup.
        var back = ComeBack();
        LoadTurntable();
        Context.Popups.Open(parameters, PopupOptions.HideCoveredInstantly, back);
    }
}
