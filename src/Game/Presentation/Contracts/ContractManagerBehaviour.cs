namespace Hollowmere.Presentation;

/// <summary>
/// Rejects contracts that expired before the player accepted them, and activates contracts without a time limit that belong to job
/// locations.
/// </summary>
public sealed class ContractManagerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const int Period = 4;

    readonly List<ContractData> _expired = [];

    protected override void EveryFrame()
    {
        if (Clock.Frame % Period != 0 || Context.GetModel<IContractModel>() is not { } contracts) return;
        var now = Context.ServerTime;
        foreach (var contract in contracts.GetAll())
        {
            bool isOrder = contracts.TryGetJob(contract.Id, out _);
            if (!isOrder && contract.IsExpired(now)) _expired.Add(contract);
            if (isOrder && contract.CanActivate(now) && contract.Definition!.AvailableFor == 0)
                Context.ProcessCommand(new ActivateContractInput(contract.Id.ListId, contract.Id.SlotId));
        }
        if (_expired.Count == 0) return;
        if (!Context.Popups.IsVisible(PopupIds.ShipTrade))               // there, the player may be looking at an expired contract
            foreach (var contract in _expired) Context.ProcessCommand(new RejectContractInput(contract.Id.ListId, contract.Id.SlotId));
        _expired.Clear();
    }
}
