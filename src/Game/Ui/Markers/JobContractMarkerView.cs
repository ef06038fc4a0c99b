using Hollowmere.Models.Contracts;
using Hollowmere.Models.Player;
using Hollowmere.Models.Warehouse;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>An order that the warehouse serves: it counts the goods of which there are enough.</summary>
public sealed class JobContractMarkerView : JobMarkerView<JobContractData>
{
    protected override void WhenCreated()
    {
        base.WhenCreated();
        RefreshOn<JobContractEvents.OnJobContractActivated>();
        RefreshOn<ContractEvents.OnContractReserved>();
        RefreshOn<ContractEvents.OnContractListUpdated>();
    }

    protected override void Refresh()
    {
        base.Refresh();
        if (Job?.Contract.Conditions is [var first, ..]) ShowArticle(first.Id, Job.BackgroundColor);
    }

    protected override JobMarkerState GetState()
    {
        if (Context.GetModel<IPlayerModel>().Level < GetLevelFrom()) return JobMarkerState.LevelLocked;
        if (!Context.Storage.Load<List<int>>(StorageKeys.HasSeenJobContract, []).Contains(Job!.UniqueId)) return JobMarkerState.New;
        if (Context.GetModel<IContractModel>().IsAcceptable(Job.ContractId)) return JobMarkerState.Collectable;
        return Job.ReservedUntil > Context.ServerTime ? JobMarkerState.Waiting : JobMarkerState.Standard;
    }

    protected override int GetLevelFrom() => Job!.Contract.LevelFrom;
    protected override DateTime GetNextChange(JobMarkerState state) => state == JobMarkerState.Waiting ? Job!.ReservedUntil!.Value : DateTime.MinValue;

    protected override (int, int) GetProgress() =>
        (Job!.Contract.Conditions.Count(Context.GetModel<IWarehouseModel>().HasEnough), Job.Contract.Conditions.Count);
}
