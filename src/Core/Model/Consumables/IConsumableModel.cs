namespace Hollowmere.Models.Consumable;

public interface IConsumableModel : IReadOnlyModel
{
    /// <summary>How many the player has.</summary>
    int ById(int id);

    /// <summary>Adds to the amount; a negative one spends.</summary>
    void Change(int id, int amount);
}
