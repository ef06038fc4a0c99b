namespace Hollowmere.Presentation;

/// <summary>
/// Claims the unlocked job locations without a contract at the start, and keeps the contract lists of job locations up to date.
/// </summary>
public sealed class ContractPresenter : ManagerBase
{
    public override void Init()
    {
        using var loan = ListPool<UnlockedContentData>.Get(out var unlocks);
        Context.GetModel<IUnlockedContentModel>().GetUnlocks(
            unlocks, static unlock => unlock.Definition.ContentCategory == UnlockedContentCategory.JobLocation && unlock.ClaimedAt == null);
        foreach (var unlock in unlocks)
            if (!HasContract(unlock.DefinitionId)) Context.ProcessCommand(new ClaimContentData(unlock.DefinitionId));
    }

    public override void PostInit()
    {
        foreach (var list in Context.Definitions.Get<ContractListDefinition>(static list => list.JobLocationId > 0) ?? [])
            Context.ContractLists.Add(list.Id, TrackingOptions.Refresh);
    }

    bool HasContract(int locationId) => Context.GetModel<IContractModel>().IsAnyJobContractOnLocation(locationId);
}
