namespace Hollowmere.Models.Events;

public partial interface IEventModel
{
    /// <summary>The event that is played in a region, by the rule of <see cref="Get"/>.</summary>
    EventData? GetByRegionId(int regionId);
}
