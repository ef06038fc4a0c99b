namespace Hollowmere.Models.Contracts;

public interface IContractModel : IReadOnlyModel
{
    bool TryGet(ContractId id, [NotNullWhen(true)] out ContractData? contract);
    bool TryGetJob(ContractId id, [NotNullWhen(true)] out JobContractData? jobContract);

    /// <summary>Returns a live view of all contracts.</summary>
    IReadOnlyCollection<ContractData> GetAll();

    /// <summary>Appends the job contracts that the predicate accepts, or all.</summary>
    void GetJobContracts(List<JobContractData> result, Predicate<JobContractData>? predicate = null);

    /// <summary>Also returns true for a list that the player does not have.</summary>
    bool CanReplaceContract(int listId, DateTime time);

    TimeSpan GetTimeUntilNextContractReplacement(int listId, DateTime time);

    /// <summary>The first list whose dates include the time.</summary>
    ContractListDefinition? GetActiveList(DateTime time);

    ContractListData? GetContractList(int listId);
    bool IsListActive(int listId, DateTime time);
    List<ContractData> GetContracts(int listId);
    bool IsAnyContractCompleted(int listId);
    bool IsAnyJobContractOnLocation(int locationId);
    bool IsAnyVisibleJobContractOnLocation(int locationId);
    DateTime GetNextVideoReplaceAt(int listId);
    DateTime GetNextVideoRentAt(int listId);
    DateTime GetNextVideoSpeedUpAt(int listId);
    bool IsAnyContractCompletedOrCanBeActivated(int listId);
    bool IsContractCompleted(ContractData? contract);
    bool IsAcceptable(ContractId id);
    bool IsReservable(ContractId id);
}
