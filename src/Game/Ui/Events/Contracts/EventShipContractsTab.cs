namespace Hollowmere.Ui;

/// <summary>Ships that call for the event. Those in port can still be loaded after its end.</summary>
public sealed class EventShipContractsTab : ContractListTab
{
    [Wire] UiRect _cardsParent = null!;
    [Wire] ContractCard _cardPrefab = null!;

    IContractModel Contracts => Context.GetModel<IContractModel>();

    public override bool HasContent() => base.HasContent() || (List != null && List.Slots.Any(IsInPort));

    protected override void OnShow()
    {
        Context.Pool.ReturnChildren(_cardPrefab, _cardsParent);
        var slots = List!.Slots.Where(slot => !Event.Activity.HasEnded(Context.ServerTime) || IsInPort(slot));
        foreach (var slot in slots.OrderBy(Rank).ThenBy(static slot => slot.SlotId))
            Context.Pool.Retrieve(_cardPrefab, _cardsParent)!.Init(slot.ContractId);
        Listen<ContractEvents.OnContractRemoved>(_ =>
        {
            if (Event.Activity.HasEnded(Context.ServerTime)) Popup.OnReopen(TabId);
        });
    }

    bool IsInPort(ContractSlotDefinition slot) =>
        Contracts.TryGet(slot.ContractId, out var contract) && Context.GameModel.CanPay(contract);

    /// <summary>Ships in port by when they leave, then the others by when they come, then berths for sale from the cheapest.</summary>
    (int Group, double Within) Rank(ContractSlotDefinition slot)
    {
        var now = Context.ServerTime;
        if (!Contracts.TryGet(slot.ContractId, out var contract)) return (2, slot.Price.IsVideo() ? -1 : slot.Price.Amount);
        return contract.IsUsable(now) ? (0, contract.RemainingTime(now).TotalSeconds) : (1, contract.UsableInTime(now).TotalSeconds);
    }
}
