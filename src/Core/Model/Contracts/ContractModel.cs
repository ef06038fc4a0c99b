/*
 * Loads the contract state, answers questions about it and exports it again. Init registers the
 * lists and then passes each contract to Add, which also creates the job contracts; PostInit
 * fetches the warehouse that the article checks need. Contracts and job contracts share the same
 * ContractId as key, while lists are kept under their own id. Some queries take the time from the
 * caller and others read the server time themselves, so their answers can differ if a caller
 * passes another time.
 */
namespace Hollowmere.Models.Contracts;

/// <summary>
/// The contract lists with their slots. A slot whose contract is gone waits for the server to send the next one; nothing
/// expires by itself.
/// </summary>
[Model("contracts")]
public sealed partial class ContractModel : ModelBase<ContractsSessionData>, IContractModel
{
    /// <summary>
    /// Null until PostInit has run, so IsContractCompleted, IsAcceptable and IsReservable must not
    /// be called during Init.
    /// </summary>
    WarehouseModel _warehouse = null!;

    protected override void Init(ContractsSessionData? initialData)
    {
        // Without data the model starts with no lists and no contracts.
        if (initialData is null) return;
        // With the lists registered first, the TryAdd in Add keeps their loaded cooldowns. Only a
        // contract whose list has no data of its own gets a new list without cooldowns.
        foreach (var list in initialData.ContractLists)
            _contractLists[list.ContractListId] =
                new ContractListData(list, Context.Definitions.Get<ContractListDefinition>(list.ContractListId));
        // Loading goes through Add, so it raises the added events too. If two entries name the
        // same slot, the later one wins.
        foreach (var contract in initialData.Contracts) Add(contract);
    }

    protected override void PostInit(ContractsSessionData? initialData) => _warehouse = Context.Get<WarehouseModel>();

    /// <summary>
    /// Sorting by id makes the output independent of the order in which contracts arrived. Job
    /// contracts are left out because Add rebuilds them from the contracts when loading.
    /// </summary>
    public override ContractsSessionData Export() => new()
    {
        ContractLists = [.. _contractLists.Values.OrderBy(list => list.Id).Select(list => list.Export())],
        Contracts = [.. _contracts.Values.OrderBy(contract => contract.Id).Select(contract => contract.Export())]
    };

    public bool TryGet(ContractId id, [NotNullWhen(true)] out ContractData? contract) => _contracts.TryGetValue(id, out contract);

    public bool TryGetJob(ContractId id, [NotNullWhen(true)] out JobContractData? jobContract) =>
        _jobContracts.TryGetValue(id, out jobContract);

    /// <summary>
    /// A live view, not a copy: later changes show in it, and adding a new slot while enumerating
    /// it throws.
    /// </summary>
    public IReadOnlyCollection<ContractData> GetAll() => _contracts.Values;

    /// <summary>
    /// Appends to the given list without clearing it, so a caller that reuses a list has to empty
    /// it first.
    /// </summary>
    public void GetJobContracts(List<JobContractData> result, Predicate<JobContractData>? predicate = null)
    {
        foreach (var (_, contract) in _jobContracts)
            if (predicate is null || predicate(contract)) result.Add(contract);
    }

    /// <summary>
    /// A list that the model does not hold counts as replaceable. A known list needs a replacement
    /// id and an elapsed cooldown.
    /// </summary>
    public bool CanReplaceContract(int listId, DateTime time) => GetContractList(listId)?.CanReplace(time) ?? true;

    public TimeSpan GetTimeUntilNextContractReplacement(int listId, DateTime time) =>
        GetContractList(listId)?.GetTimeUntilNextReplacement(time) ?? TimeSpan.Zero;

    /// <summary>
    /// Returns the first definition whose dates match, whether or not the model holds that list.
    /// One without dates matches at any time.
    /// </summary>
    public ContractListDefinition? GetActiveList(DateTime time) =>
        Context.Definitions.Get<ContractListDefinition>()?.Find(list => list.IsValid(time));

    public ContractListData? GetContractList(int listId) => _contractLists.GetValueOrDefault(listId);

    /// <summary>
    /// An unknown id gives false, because IsValid accepts a null definition.
    /// </summary>
    public bool IsListActive(int listId, DateTime time) => Context.Definitions.Find<ContractListDefinition>(listId).IsValid(time);

    /// <summary>
    /// Returns a copy, which lets Remove and RequestRefresh take slots out of the dictionary while
    /// they loop over the result.
    /// </summary>
    public List<ContractData> GetContracts(int listId) => [.. _contracts.Values.Where(contract => contract.Id.ListId == listId)];

    public bool IsAnyContractCompleted(int listId) => Any(listId, IsContractCompleted);

    public bool IsAnyJobContractOnLocation(int locationId) =>
        _jobContracts.Values.Any(contract => contract.LocationId == locationId);

    public bool IsAnyVisibleJobContractOnLocation(int locationId) =>
        _jobContracts.Values.Any(contract => contract.LocationId == locationId && contract.IsVisible(Context));

    /// <summary>
    /// DateTime.MinValue stands for both an unknown list and a cooldown that was never started.
    /// </summary>
    public DateTime GetNextVideoReplaceAt(int listId) => GetContractList(listId)?.NextVideoReplaceAt ?? DateTime.MinValue;
    public DateTime GetNextVideoRentAt(int listId) => GetContractList(listId)?.NextVideoRentAt ?? DateTime.MinValue;
    public DateTime GetNextVideoSpeedUpAt(int listId) => GetContractList(listId)?.NextVideoSpeedUpAt ?? DateTime.MinValue;

    public bool IsAnyContractCompletedOrCanBeActivated(int listId) =>
        IsAnyContractCompleted(listId) || Any(listId, contract => contract.CanActivate(Context.ServerTime));

    /// <summary>Whether the contract is offered now and the warehouse has the required articles.</summary>
    public bool IsContractCompleted(ContractData? contract)
    {
        // Read once, so that the three time checks judge the same moment.
        var now = Context.ServerTime;
        return contract is not null && contract.IsValid(now) && !contract.IsExpired(now) && contract.IsUsable(now)
            && _warehouse.HasEnough(contract.Conditions);
    }

    /// <summary>
    /// Whether an activated contract can be completed: either its reservation is over or, if it needs none, the warehouse has the articles.
    /// </summary>
    public bool IsAcceptable(ContractId id)
    {
        if (!TryGet(id, out var contract) || !contract.WasActivated()) return false;
        // With a reservation only the time counts, since the articles were due when it began.
        // Requiring them in the warehouse again would block the reward.
        return contract.IsReservationRequired
            ? contract.IsReservationFinished(Context.ServerTime)
            : _warehouse.HasEnough(contract.Conditions);
    }

    /// <summary>
    /// The check for null refuses a second reservation, even after the first one has run out.
    /// </summary>
    public bool IsReservable(ContractId id) =>
        TryGet(id, out var contract)
        && contract.WasActivated()
        && contract.IsReservationRequired
        && contract.ReservedUntil is null
        && _warehouse.HasEnough(contract.Conditions);

    bool Any(int listId, Predicate<ContractData> predicate) =>
        _contracts.Values.Any(contract => contract.Id.ListId == listId && predicate(contract));
}
