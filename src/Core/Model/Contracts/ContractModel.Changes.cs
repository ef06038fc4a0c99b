namespace Hollowmere.Models.Contracts;

/// <summary>Changes contracts, at the time of the command. The methods return false if the slot does not exist.</summary>
public sealed partial class ContractModel
{
    const string LogTag = "Contracts";

    /// <summary>In the order of their arrival, in which the event popup shows them.</summary>
    readonly Dictionary<ContractId, ContractData> _contracts = [];

    readonly Dictionary<ContractId, JobContractData> _jobContracts = [];
    readonly Dictionary<int, ContractListData> _contractLists = [];

    /// <summary>Adds a contract or an empty slot. It replaces what was in the slot before.</summary>
    public void Add(ContractSlotSessionData data)
    {
        var id = data.Id;
        var slot = ContractSlotDefinition.Find(Context.Definitions, id);
        if (slot is null)
            Log.Error($"Contract slot definition for contractListId={id.ListId} and slot={id.SlotId} not found!", LogTag);
        var contract = new ContractData(data, slot, Context);
        _contracts[id] = contract;
        TriggerEventAsync(new ContractEvents.OnContractAdded(id));

        if (Context.Definitions.Find<ContractListDefinition>(id.ListId) is not { } list)
        {
            Log.Error($"Contract list definition for contractListId={id.ListId} and slot={id.SlotId} not found!", LogTag);
            return;
        }
        _contractLists.TryAdd(list.Id, new ContractListData(list));
        if (list.JobLocationId > 0) AddJobContract(contract, list);
    }

    /// <summary>Replaces the data of a list, but not its contracts.</summary>
    public void Add(ContractListSessionData data)
    {
        int id = data.ContractListId;
        if (id == 0) return;
        _contractLists[id] = new ContractListData(data, Context.Definitions.Get<ContractListDefinition>(id));
        TriggerEventAsync(new ContractEvents.OnContractListUpdated(id));
    }

    /// <summary>Adds the empty slots with which a list begins.</summary>
    public void Add(int contractListId)
    {
        if (contractListId == 0) return;
        foreach (int slot in Context.Definitions.Get<ContractListDefinition>(contractListId).IntroSlots)
            Add(ContractSlotSessionData.CreateEmpty(new ContractId(contractListId, slot)));
    }

    /// <summary>Empties a slot, or removes it if it was for a single contract.</summary>
    public bool Remove(ContractId id, DateTime time)
    {
        if (!TryGet(id, out var contract)) return false;
        contract.ExpiresAt = contract.UsableFrom = null;
        if (contract.Definition?.IsOneTimeContract == true)
        {
            _contracts.Remove(id);
            StartRentCooldown(contract, time);
        }
        TriggerEventAsync(new ContractEvents.OnContractRemoved(id));
        if (_jobContracts.Remove(id, out var jobContract))
            TriggerEventAsync(new JobContractEvents.OnJobContractRemoved(jobContract));
        return true;
    }

    /// <summary>
    /// Marks a list as being refreshed and removes its contracts, because the server may already have replaced them. The last contracts of
    /// a season stay, because no others follow.
    /// </summary>
    public void RequestRefresh(ContractListData list, DateTime time)
    {
        list.IsRefreshRequested = true;
        if (AreLast(list, time)) return;
        foreach (var contract in GetContracts(list.Id))
            if (contract.ReservedUntil is null && contract.Definition?.IsOneTimeContract != true) Remove(contract.Id, time);
    }

    /// <summary>
    /// Whether the contracts of a list are the last of its season. If the list had expired before the end of the
    /// season, it is still refreshed.
    /// </summary>
    public bool AreLast(ContractListData list, DateTime time) => !list.ExpiresAt.IsNever()
        && Context.Get<SeasonModel>().GetByContractListId(list.Id)?.Activity is { } season
        && season.HasEnded(time) && season.EndsAt <= list.ExpiresAt;

    /// <summary>Empties all slots of a list.</summary>
    public void Remove(int contractListId, DateTime time)
    {
        foreach (var contract in GetContracts(contractListId)) Remove(contract.Id, time);
    }

    /// <summary>Activates a contract. Fails for an emptied slot, which still contains the old reward: it would be paid again.</summary>
    public bool Activate(ContractId id, DateTime time)
    {
        if (!TryGet(id, out var contract) || contract.IsAway() || contract.AvailableTo < time) return false;
        contract.SetExpiration(time);
        TriggerEventAsync(new ContractEvents.OnContractActivated(id));
        if (_jobContracts.ContainsKey(id)) TriggerEventAsync(new JobContractEvents.OnJobContractActivated(id));
        return true;
    }

    /// <summary>
    /// Marks a contract as accepted. The command has to handle the articles and the reward, and also has to empty the slot.
    /// </summary>
    public bool Accept(ContractId id, DateTime time)
    {
        if (!TryGet(id, out var contract)) return false;
        if (contract.Definition?.IsOneTimeContract == true) StartRentCooldown(contract, time);
        TriggerEventAsync(new ContractEvents.OnContractAccepted(id));
        contract.ExpiresAt = time;
        return true;
    }

    /// <summary>Accepts a contract whose reward has been paid, and empties its slot for the next one.</summary>
    public void Finish(ContractId id, DateTime time)
    {
        Accept(id, time);
        Remove(id, time);
    }

    public bool Reserve(ContractId id, DateTime time)
    {
        if (!TryGet(id, out var contract)) return false;
        contract.ReservedUntil = time + contract.ReservationDuration;
        TriggerEventAsync(new ContractEvents.OnContractReserved(id));
        return true;
    }

    public bool SpeedUpReservation(ContractId id, DateTime time)
    {
        if (!TryGet(id, out var contract)) return false;
        contract.ReservedUntil = time;
        TriggerEventAsync(new ContractEvents.OnContractReservationSpedUp(id));
        return true;
    }

    /// <summary>Makes a contract usable at once, and activates it.</summary>
    public bool SpeedUp(ContractId id, DateTime time)
    {
        if (!TryGet(id, out var contract)) return false;
        contract.UsableFrom = time;
        Activate(id, time);
        TriggerEventAsync(new ContractEvents.OnContractSpedUp(id));
        return true;
    }

    public bool SpeedUpWithVideo(ContractId id, DateTime time)
    {
        if (!SpeedUp(id, time)) return false;
        SetNextVideoSpeedUpAt(id.ListId, time);
        return true;
    }

    public bool Replace(ContractId id, DateTime time)
    {
        SetNextReplaceAt(id.ListId, time);
        return Remove(id, time);
    }

    /// <summary>Removes a contract so that another one can follow. For a video this requires that the list's cooldown is over.</summary>
    public bool ReplaceInstantly(ContractId id, DateTime time, int replaceForArticles)
    {
        bool isAllowed = replaceForArticles != Articles.VideoReward || GetContractList(id.ListId)?.TryVideoReplace(time) == true;
        return isAllowed && Remove(id, time);
    }

    public void SetNextReplaceAt(int listId, DateTime time) => GetContractList(listId)?.TryReplace(time);
    public void SetNextVideoReplaceAt(int listId, DateTime time) => GetContractList(listId)?.TryVideoReplace(time);
    public void SetNextVideoRentAt(int listId, DateTime time) => GetContractList(listId)?.TryVideoRent(time);
    public void SetNextVideoSpeedUpAt(int listId, DateTime time) => GetContractList(listId)?.TryVideoSpeedUp(time);

    void AddJobContract(ContractData contract, ContractListDefinition list)
    {
        if (Context.Definitions.Find<JobLocationDefinition>(list.JobLocationId) is not { } location)
        {
            Log.Error($"Job location definition for contractListId={list.Id} and jobLocationId={list.JobLocationId} not found!", LogTag);
            return;
        }
        _jobContracts[contract.Id] = new JobContractData(contract, location);
        TriggerEventAsync(new JobContractEvents.OnJobContractAdded(contract.Id));
    }

    void StartRentCooldown(ContractData contract, DateTime time)
    {
        if (contract.Definition?.Price.IsVideo() == true) SetNextVideoRentAt(contract.Id.ListId, time);
    }
}
