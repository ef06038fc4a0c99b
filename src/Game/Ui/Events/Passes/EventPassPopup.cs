namespace Hollowmere.Ui;

/// <param name="Milestone">The premium track.</param>
/// <param name="Offer">What sells it.</param>
[PopupData(PopupIds.EventPass)]
public sealed record EventPassParameters(MilestoneData Milestone, SpecialOfferData Offer);

/// <summary>Sells a pass of one tier.</summary>
public sealed class EventPassPopup : PassOfferPopup<EventPassParameters>
{
    [Wire] SpecialOfferPackView _packView = null!;
    [Wire] Text _messageText = null!;

    protected override SpecialOfferData Offer => Parameters.Offer;
    protected override Reward Prizes => Parameters.Milestone.RewardsInReach(Context);

    protected override void Init()
    {
        base.Init();
        _messageText.Value = DescribePrizes();
        Show(_packView, PacksFor(Parameters.Milestone).Premium);
    }
}
