namespace Hollowmere.Models.City;

public static partial class CityModelEvents
{
    /// <summary>A reward holds a building, which the server will send into the stash.</summary>
    public readonly record struct OnBuildingExpectedToInventory : IEvent;
}
