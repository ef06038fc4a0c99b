namespace Hollowmere.Server;

/// <summary>
/// Keeps a contract in every slot that the player owns. After a contract is done, the next one has a cooldown. Some lists replace all their
/// contracts when their time is over: as soon as the game asks for it, or starts.
/// </summary>
sealed class NewContracts : Life
{
    readonly ContractRows _rows;
    readonly List<ContractSlotDefinition> _slots;
    readonly IReadOnlyList<ListRow> _changing;
    readonly ILookup<int, int> _eventsByList;
    readonly HashSet<int> _ofSeasons;

    public NewContracts(GameServer server)
    {
        _rows = new(server);
        var lists = server.Definitions.Get<ContractListDefinition>()!
            .Where(list => list.Category is not (ContractListCategory.ShipLoop or ContractListCategory.TreasureHunt))
            .Select(list => list.Id).ToList();
        _slots = server.Definitions.Get<ContractSlotDefinition>()!.FindAll(slot => lists.Contains(slot.ContractListId));
        _changing = server.Content.Get<ListRow>();
        _eventsByList = server.Definitions.Get<EventDefinition>()!.ToLookup(timed => timed.ContractListId, timed => timed.Id);
        _ofSeasons = [.. server.Definitions.Get<SeasonDefinition>()!.Select(season => season.ContractListId)];
        After<RefreshContractListInput>((player, command) => Renew(player, command.ContractListId));
        After<SpeedUpContractListInput>((player, command) => Renew(player, command.ContractListId));
        After<AcceptContractInput>((player, command) => Follow(player, command.ContractListId, command.Slot));
        After<AcceptContractForGemsInput>((player, command) => Follow(player, command.ContractListId, command.Slot));
        After<AcceptContractWithVideoRewardInput>((player, command) => Follow(player, command.ContractListId, command.Slot));
        After<RejectContractInput>((player, command) => Follow(player, command.ContractListId, command.Slot));
        After<ReplaceContractInput>((player, command) => Follow(player, command.ContractListId, command.Slot, cooldown: false));
        After<ReplaceContractInstantlyInput>((player, command) => Follow(player, command.ContractListId, command.Slot, cooldown: false));
        After<PurchaseContractInput>((player, command) => Follow(player, command.ContractListId, command.Slot, cooldown: false));
    }

    public override void Begin(Player player, InitialData records)
    {
        if (records.Of<ContractsSessionData>() is not { } held) return;
        var seasons = records.Of<SeasonsSessionData>()?.Seasons ?? [];
        bool AreLast(ContractListSessionData list) => seasons.Exists(season =>
            season.EndsAt <= list.ExpiresAt && player.Time < season.ExpiresAt
            && player.Server.Definitions.Find<SeasonDefinition>(season.DefinitionId)?.ContractListId == list.ContractListId);
        foreach (var list in held.ContractLists.Where(list => list.ExpiresAt != default && list.ExpiresAt <= player.Time && !AreLast(list)))
        {
            list.ExpiresAt = default;
            foreach (var contract in held.Contracts.Where(one => one.ContractListId == list.ContractListId && one.ReservedUntil is null))
                contract.UsableFrom = contract.ExpiresAt = null;
        }
    }

    public override void Replenish(Player player)
    {
        foreach (var slot in _slots)
            if (IsOwned(player, slot)) Fill(player, slot, cooldown: false);
        foreach (var row in _changing)
            if (player.Model.Get<ContractModel>().GetContractList(row.Id)?.ExpiresAt == DateTime.MaxValue) Prolong(player, row);
    }

    /// <summary>
    /// Replaces the contracts of a list. One whose goods are already handed over stays, and so do the last ones of a season until it has
    /// expired.
    /// </summary>
    void Renew(Player player, int list)
    {
        if (_changing.FirstOrDefault(row => row.Id == list) is not { } row) return;
        bool areLast = AreLast(player, list);
        Prolong(player, row);
        if (areLast) return;
        foreach (var contract in player.Model.Get<ContractModel>().GetContracts(list))
            if (contract.ReservedUntil is null) Offer(player, contract.Id, cooldown: false);
    }

    static void Prolong(Player player, ListRow row)
    {
        var list = player.Model.Get<ContractModel>().GetContractList(row.Id)!.Export();
        list.ExpiresAt = player.Time.AddSeconds(row.Refresh);
        player.Send(new ContractListUpdatedData { ContractList = list });
    }

    void Follow(Player player, int list, int slot, bool cooldown = true)
    {
        if (_slots.Find(one => (one.ContractListId, one.SlotId) == (list, slot)) is { } known && IsOwned(player, known))
            Fill(player, known, cooldown);
    }

    void Fill(Player player, ContractSlotDefinition slot, bool cooldown)
    {
        var id = new ContractId(slot.ContractListId, slot.SlotId);
        if (AreLast(player, id.ListId)) return;
        if (!player.Model.Get<ContractModel>().TryGet(id, out var contract) || contract.IsAway()) Offer(player, id, cooldown);
        else if (contract.ReservedUntil is null && contract.IsExpired(player.Time)) Offer(player, id, cooldown: true, contract.ExpiresAt);
    }

    /// <summary>Whether these are a season's last contracts. A player who comes after its end can use each of them once.</summary>
    static bool AreLast(Player player, int list) => player.Model.Get<ContractModel>() is var contracts
        && contracts.GetContractList(list) is { } known && contracts.AreLast(known, player.Time);

    /// <param name="previousEnd">When the slot's previous contract ended; null if that was just now.</param>
    void Offer(Player player, ContractId id, bool cooldown, DateTime? previousEnd = null)
    {
        if (_eventsByList.Contains(id.ListId) && !_eventsByList[id.ListId].Any(player.Plays)) return;
        if (_ofSeasons.Contains(id.ListId) && !(player.Model.Get<SeasonModel>().GetByContractListId(id.ListId) is { } season
            && season.IsActivated() && season.Activity.IsRunning(player.Time))) return;
        if (_rows.Draw(player, id, player.Model.Get<PlayerModel>().Level) is not { } row) return;
        var usableFrom = (previousEnd ?? player.Time).AddSeconds(cooldown ? row.Cooldown : 0);
        // The cooldown also ends when the list is replaced: the player must not pay to skip more time than is left.
        if (player.Model.Get<ContractModel>().GetContractList(id.ListId) is { } list
            && !list.HasExpired(player.Time) && list.ExpiresAt < usableFrom) usableFrom = list.ExpiresAt;
        player.Send(new NewContractReceivedData { Contract = row.Make(id, usableFrom) });
    }

    /// <summary>Whether the player owns the slot. One that has a price must have been bought.</summary>
    static bool IsOwned(Player player, ContractSlotDefinition slot) => slot.PriceArticleId == Articles.Free
        ? slot.UnlockedBy == 0 || player.Model.Get<UnlockedContentModel>().IsClaimed(slot.UnlockedBy, out _)
        : player.Model.Get<ContractModel>().TryGet(new(slot.ContractListId, slot.SlotId), out _);

    [Table("server_contract_list")]
    sealed class ListRow
    {
        [Column("contract_list_id")] public int Id { get; set; }

        /// <summary>Seconds until the next contracts.</summary>
        [Column("refresh")] public int Refresh { get; set; }
    }
}
