namespace Hollowmere.Models.Hunt;

public interface ITreasureHuntModel : IReadOnlyModel
{
    void Get(List<TreasureHuntData> results, Predicate<TreasureHuntData>? predicate);

    TreasureHuntData? Get(int id);

    /// <summary>Returns the hunt of a map, even if the hunt has left that map.</summary>
    TreasureHuntData? GetByMapId(string? mapId);
}
