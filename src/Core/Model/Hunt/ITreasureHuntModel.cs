namespace Hollowmere.Models.Hunt;

public interface ITreasureHuntModel : IReadOnlyModel
{
    void Get(List<TreasureHuntData> results, Predicate<TreasureHuntData>? predicate);

    TreasureHuntData? Get(int id);

    /// <summary>Also finds a hunt by a map that it has left.</summary>
    TreasureHuntData? GetByMapId(string? mapId);
}
