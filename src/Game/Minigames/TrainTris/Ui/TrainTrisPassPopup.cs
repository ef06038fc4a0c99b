namespace Hollowmere.Minigames;

[PopupData(PopupIds.TrainTrisPass)]
public sealed record TrainTrisPassParameters(int EventId, Action? OnClose)
{
    public MilestoneData? Track(PresentationContext context) => context.GetModel<IEventModel>().Get(EventId) is { } data
        ? context.GetModel<IMilestoneModel>().ById(data.RewardPasses.PremiumId)
        : null;

    /// <summary>Returns the offer of the pass, or null while it is not for sale.</summary>
    public SpecialOfferData? Offer(PresentationContext context) =>
        Track(context)?.RewardPassOffer(context) is { } offer && offer.IsAvailable(context.ServerTime) ? offer : null;
}

/// <summary>Sells the event's pass to a player who has tried the locked place of the tray.</summary>
public sealed class TrainTrisPassPopup : PassPopup<TrainTrisPassParameters>
{
    [Wire] SpecialOfferPackView _packView = null!;

    MilestoneData _track = null!;
    SpecialOfferData _offer = null!;

    protected override SpecialOfferData Offer => _offer;
    protected override MilestoneData Track => _track;

    protected override void Init()
    {
        if (Parameters.Offer(Context) is not { } offer)
        {
            Close();
            return;
        }
        (_offer, _track) = (offer, Parameters.Track(Context)!);
        base.Init();
        Show(_packView, _offer.PacksFor(_track, Context).Premium);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Parameters.OnClose?.Invoke();
    }
}
