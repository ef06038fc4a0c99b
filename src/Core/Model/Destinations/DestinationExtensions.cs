namespace Hollowmere.Models.Destinations;

public static class DestinationExtensions
{
    /// <summary><paramref name="isLocked"/> is true if the player's level is too low for the next level.</summary>
    public static void GetDestinationState(this DestinationData data, IGameModelContext context,
        out bool isMaxLevel, out bool isLocked, out bool canBeUpgraded)
    {
        var next = data.LevelDefinition.Next;
        isMaxLevel = next is null;
        isLocked = next?.LevelFrom > context.GetReadOnly<IPlayerModel>().Level;
        canBeUpgraded = !isMaxLevel && !isLocked;
    }

    /// <summary>Whether the next level is open to the player, and its price is in stock.</summary>
    public static bool IsUpgradeable(this DestinationData data, IGameModelContext context)
    {
        data.GetDestinationState(context, out _, out _, out bool canBeUpgraded);
        return canBeUpgraded && data.LevelDefinition.Next!.Price is { } price && context.GetReadOnly<IWarehouseModel>().HasEnough(price);
    }
}
