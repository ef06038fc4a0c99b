namespace Hollowmere.Ui;

/// <summary>An order in the job list. A click beside the card's buttons leads to the order's place.</summary>
public sealed class JobContractCard : JobListEntry, IPoolable
{
    [Wire] ContractCard _contractCard = null!;
    [Wire] Button _backgroundButton = null!;

    /// <summary>Whether this is the card for orders that can be filled, or the one for all others.</summary>
    [Wire] bool _isReadyCard;
    [Wire] JobCardSize _cardSize;

    public override bool IsHandled(JobListEntryData data) =>
        data.Job is JobContractData && data.IsReady == _isReadyCard && data.Size == _cardSize;

    protected override void Show(JobListEntryData data)
    {
        var order = (JobContractData)data.Job!;
        _contractCard.Init(order.ContractId);
        Object.GetOrAddComponent<ReferencableBehaviour>().SetCustomReferenceGuid($"order_{order.LocationId}");
        _backgroundButton.SetOnClickListener(() =>
            Context.ScreenNavigator.ToLocation(
                order, LocationParameters.OpenAndZoomIn, InterstitialPlacement.JobToRegion, createReturnHandler: false));
    }

    public void OnRetrieveFromPool() { }
    public void OnReturnToPool() => _contractCard.OnReturnToPool();
}
