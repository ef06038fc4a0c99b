namespace Hollowmere.Ui;

/// <summary>The card of an order, which is served from the warehouse.</summary>
public sealed class JobContractMarkerView : BaseJobMarkerView<JobContractData, JobContractMarkerData>
{
    IContractModel Contracts => Context.GetModel<IContractModel>();

    protected override void WhenCreated()
    {
        base.WhenCreated();
        RefreshOn<JobContractEvents.OnJobContractActivated>(e => TakesAnew(e.ContractId));
        RefreshOn<ContractEvents.OnContractReserved>(e => e.ContractId == Data?.ContractId);
        RefreshOn<ContractEvents.OnContractListUpdated>(e => e.ContractListId == Data?.Contract.Definition?.ContractListId);
    }

    protected override void OnInit(JobContractData data)
    {
        MarkerData.BackgroundImage.Color = data.BackgroundColor;
        Context.Assets.LoadSprite(MarkerData.ContractImage, data.Contract.Definition?.SpriteId);
    }

    protected override bool IsLevelLocked(JobContractData data) => Context.GetModel<IPlayerModel>().Level < data.Contract.LevelFrom;
    protected override bool HasBonusToActivate(JobContractData data) => false;
    protected override bool IsNew(JobContractData data) => Context.PlayerPrefs.IsContractNew(data);
    protected override bool IsCollectable(JobContractData data) => Contracts.IsAcceptable(data.ContractId);
    protected override bool HasEnough(JobContractData data, Article article) => Context.GetModel<IWarehouseModel>().HasEnough(article);
    protected override JobUrgency GetChance(JobContractData data) =>
        Context.GetModel<IWarehouseModel>().HasEnough(data.Contract.Conditions) ? JobUrgency.Ready : JobUrgency.Closed;

    bool TakesAnew(ContractId id)
    {
        if (id != Data?.ContractId) return false;
        using var loan = ListPool<JobContractData>.Get(out var found);
        Contracts.GetJobContracts(found, one => one.ContractId == id);
        Data = found.FirstOrDefault() ?? Data;
        return true;
    }
}
