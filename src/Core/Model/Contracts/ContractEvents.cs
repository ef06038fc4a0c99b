/*
 * Declares the events with which ContractModel reports changes to slots and lists, and the error
 * codes for contract operations. Most events carry just an id, so a listener looks up the current
 * state in the model. A contract shown like a job raises a job event in addition to the ordinary
 * one when it is added, activated or removed.
 */
namespace Hollowmere.Models.Contracts;

public static class ContractEvents
{
    public interface IContractEvent : IEvent
    {
        ContractId ContractId { get; set; }
    }

    /// <summary>
    /// Also raised for an empty slot, and when new data replaces what a slot held.
    /// </summary>
    public record struct OnContractAdded(ContractId ContractId) : IContractEvent;
    /// <summary>
    /// The slot usually stays in the model, emptied; a one-time contract is already gone, so TryGet
    /// fails for it.
    /// </summary>
    public record struct OnContractRemoved(ContractId ContractId) : IContractEvent;
    public record struct OnContractActivated(ContractId ContractId) : IContractEvent;
    public record struct OnContractAccepted(ContractId ContractId) : IContractEvent;
    public record struct OnContractReserved(ContractId ContractId) : IContractEvent;
    public record struct OnContractReservationSpedUp(ContractId ContractId) : IContractEvent;

    /// <summary>
    /// Follows the activation event. It is not an <see cref="IContractEvent"/>, so that listeners of all
    /// contract events are not called twice.
    /// </summary>
    public record struct OnContractSpedUp(ContractId ContractId) : IEvent;

    public record struct OnContractListRefreshRequested(int ContractListId) : IEvent;
    public record struct OnContractListUpdated(int ContractListId) : IEvent;
}

/// <summary>The events of contracts that are shown like jobs.</summary>
public static class JobContractEvents
{
    public interface IJobContractEvent : IEvent
    {
        ContractId ContractId { get; set; }
    }

    public record struct OnJobContractAdded(ContractId ContractId) : IJobContractEvent;
    /// <summary>
    /// Carries the data instead of an id, because the job contract has already left the model and
    /// TryGetJob can no longer find it.
    /// </summary>
    public record struct OnJobContractRemoved(JobContractData JobContract) : IEvent;
    public record struct OnJobContractActivated(ContractId ContractId) : IJobContractEvent;

    /// <summary><c>Reward</c> is the contract's reward without boosts.</summary>
    public record struct OnJobContractRewardCollected(JobContractData JobContract, Reward Reward) : IEvent;
}

public static class ContractErrors
{
    public const int ListDoesNotExist = 7001;
    public const int ContractDoesNotExist = 7002;
    public const int CannotReplace = 7011;
    public const int CannotVideoReplace = 7012;
    public const int SlotAlreadyPurchased = 7022;
    public const int SlotDefinitionNotFound = 7023;
    public const int VideoOnCooldown = 7024;
    public const int NoValidEventFound = 7025;
    public const int InsufficientCurrency = 7026;
}
