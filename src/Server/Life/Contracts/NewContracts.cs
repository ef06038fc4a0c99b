using Hollowmere.Models;
using Hollowmere.Models.Contracts;
using Hollowmere.Models.Player;
using Hollowmere.Models.UnlockedContents;

namespace Hollowmere.Server;

/// <summary>Every slot that the player has holds a contract. After one that was done the next takes its time.</summary>
sealed class NewContracts : Life
{
    readonly ContractRows _rows;
    readonly List<ContractSlotDefinition> _slots;

    public NewContracts(GameServer server)
    {
        _rows = new(server);
        var lists = server.Definitions.Get<ContractListDefinition>()!.Where(list => list.Category != ContractListCategory.ShipLoop)
            .Select(list => list.Id).ToList();
        _slots = server.Definitions.Get<ContractSlotDefinition>()!.FindAll(slot => lists.Contains(slot.ContractListId));
        After<AcceptContractInput>((player, command) => Follow(player, command.ContractListId, command.Slot));
        After<AcceptContractForGemsInput>((player, command) => Follow(player, command.ContractListId, command.Slot));
        After<AcceptContractWithVideoRewardInput>((player, command) => Follow(player, command.ContractListId, command.Slot));
        After<RejectContractInput>((player, command) => Follow(player, command.ContractListId, command.Slot));
    }

    public override void Tend(Player player)
    {
        foreach (var slot in _slots)
            if (IsOwned(player, slot)) Fill(player, slot, cooldown: false);
    }

    void Follow(Player player, int list, int slot)
    {
        if (_slots.Find(one => (one.ContractListId, one.SlotId) == (list, slot)) is { } known) Fill(player, known, cooldown: true);
    }

    void Fill(Player player, ContractSlotDefinition slot, bool cooldown)
    {
        var id = new ContractId(slot.ContractListId, slot.SlotId);
        if (player.Model.Get<ContractModel>().TryGet(id, out var contract) && !contract.IsAway()) return;
        if (_rows.Draw(player, id, player.Model.Get<PlayerModel>().Level) is { } row)
            player.Send(new NewContractReceivedData { Contract = row.Make(id, player.Time.AddSeconds(cooldown ? row.Cooldown : 0)) });
    }

    /// <summary>Slots that cost something are the player's once he has bought them.</summary>
    static bool IsOwned(Player player, ContractSlotDefinition slot) => slot.PriceArticleId == Articles.Free
        ? slot.UnlockedBy == 0 || player.Model.Get<UnlockedContentModel>().IsClaimed(slot.UnlockedBy, out _)
        : player.Model.Get<ContractModel>().TryGet(new(slot.ContractListId, slot.SlotId), out _);
}
