namespace Hollowmere.Ui;

/// <summary>
/// The last entry in the list of trains that are out, shown if further trains wait for a dispatcher. It offers the easiest way to get one
/// more dispatcher.
/// </summary>
public sealed class FleetOfferView : OrvelKestraBehavior<PresentationContext>, IVirtualLayoutElement<TrainFleetEntry>
{
    [Wire] TemporaryDispatcherOfferView _temporaryOffer = null!;
    [Wire] VideoDispatcherOfferView _videoOffer = null!;
    [Wire] SpecialOfferPackView _specialOffer = null!;

    public Component Component => this;

    public static bool HasOffer(int contentCategory, PresentationContext context) =>
        context.HasFeature(Feature.Shop) && context.Dispatchers.CanSendWithAnother(contentCategory)
        && (FindPack(contentCategory, context).Pack != null || FindHire(contentCategory, context) != null);

    public bool IsHandled(TrainFleetEntry data) => data.Data == null;

    public void Init(TrainFleetEntry data)
    {
        var (offer, pack) = FindPack(data.ContentCategory, Context);
        var hire = pack == null ? FindHire(data.ContentCategory, Context) : null;
        _specialOffer.SetActive(pack != null);
        bool isForVideo = hire != null && VideoDispatcherOfferView.IsFor(hire, Context);
        _temporaryOffer.SetActive(hire != null && !isForVideo);
        _videoOffer.SetActive(isForVideo);
        if (hire != null) (isForVideo ? _videoOffer : _temporaryOffer).Init(hire);
        if (pack == null) return;
        _specialOffer.Init(offer!, pack);
        Context.Shop.Present(offer!);
    }

    static (SpecialOfferData? Offer, SpecialOfferPack? Pack) FindPack(int contentCategory, PresentationContext context) =>
        context.Shop.GetDispatcherPacks(contentCategory)
            .Where(static one => one.Pack.IsAvailable && one.Offer.Definition.ShopElement == SpecialOfferShopElement.TemporaryDispatcher)
            .Select(static one => (one.Offer, one.Pack)).FirstOrDefault();

    /// <summary>
    /// Returns the dispatcher that can be hired next. The one for a video is the first in the table, so nobody is asked to pay while that
    /// one is available.
    /// </summary>
    static TemporaryDispatcherDefinition? FindHire(int contentCategory, PresentationContext context) =>
        context.Shop.GetTemporaryDispatchers(contentCategory)
            .FirstOrDefault(one => context.GetModel<IDispatcherModel>().CanHire(one, context.ServerTime));
}
