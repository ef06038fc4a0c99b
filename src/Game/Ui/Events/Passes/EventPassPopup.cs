namespace Hollowmere.Ui;

/// <param name="Milestone">The premium track.</param>
/// <param name="Offer">What sells it.</param>
[PopupData(PopupIds.EventPass)]
public sealed record EventPassParameters(MilestoneData Milestone, SpecialOfferData Offer);

/// <summary>Sells a pass of one tier.</summary>
public sealed class EventPassPopup : PassPopup<EventPassParameters>
{
    [Wire] SpecialOfferPackView _packView = null!;

    protected override SpecialOfferData Offer => Parameters.Offer;
    protected override MilestoneData Track => Parameters.Milestone;

    protected override void Init()
    {
        base.Init();
        Show(_packView, PacksFor(Track).Premium);
    }
}
