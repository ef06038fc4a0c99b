namespace Hollowmere.Models.Events;

public partial interface IEventModel
{
    /// <summary>The event to which a contract list belongs, by the rule of <see cref="Get"/>.</summary>
    EventData? GetByContractListId(int id);
}
