/*
 * Identifies a slot by its list and its number in that list, and sorts by list first: (1, 9) comes
 * before (2, 1).
 */
namespace Hollowmere.Models.Contracts;

/// <summary>A slot of a contract list.</summary>
public readonly record struct ContractId(int ListId, int SlotId) : IComparable<ContractId>
{
    public int CompareTo(ContractId other) => (ListId, SlotId).CompareTo((other.ListId, other.SlotId));
    public override int GetHashCode() => unchecked(SlotId ^ (ListId * 397));
    public override string ToString() => $"contractListId={ListId} slot={SlotId}";
}
