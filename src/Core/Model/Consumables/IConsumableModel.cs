namespace Hollowmere.Models.Consumable;

public interface IConsumableModel : IReadOnlyModel
{
    /// <summary>How many the player has.</summary>
    int ById(int id);

    /// <summary>Adds to the player's amount. A negative number removes from it.</summary>
    void Change(int id, int amount);
}
