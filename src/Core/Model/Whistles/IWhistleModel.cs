namespace Hollowmere.Models.Whistles;

public interface IWhistleModel : IReadOnlyModel
{
    /// <summary>Appends the whistles that the predicate accepts; all of them without one.</summary>
    void Get(List<WhistleData> result, Predicate<WhistleData>? predicate);
}

public static class WhistleEvents
{
    public readonly record struct OnWhistleAdded(WhistleData WhistleData) : IEvent;
    public readonly record struct OnWhistleRemoved(int Category, int Position) : IEvent;
}
