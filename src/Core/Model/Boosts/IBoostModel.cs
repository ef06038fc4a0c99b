namespace Hollowmere.Models.Boosts;

public interface IBoostModel : IReadOnlyModel
{
    /// <summary>Adds the player's boosts to the list, including those that have expired since the last refresh.</summary>
    void GetBoosts(List<BoostData> result, Predicate<BoostData>? predicate);

    /// <summary>Returns the player's boost of a definition, running or not.</summary>
    BoostData? Get(int id);

    bool IsBoosted(string category, int affectedId, DateTime time);

    /// <summary>Returns the factor of the boosts that run; 1 without boosts. Factors add up: two of 1.5 make 2.</summary>
    decimal GetMultiplier(string category, int affectedId, DateTime time);

    /// <summary>Returns the sum of the boosts that run; 0 without boosts.</summary>
    decimal GetSum(string category, int affectedId, DateTime time);

    void Calculate(string category, int affectedId, DateTime time, out decimal multiplier, out decimal sum);

    /// <summary>The market of the boost shop.</summary>
    string? MarketId { get; }
}
