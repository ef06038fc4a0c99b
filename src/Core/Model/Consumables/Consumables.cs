namespace Hollowmere.Models.Consumable;

/// <summary>The consumables that code knows by name.</summary>
public static class Consumables
{
    public const int DoubleEventPoint = 5;
    public const int TrainTrisMorph = 9;
    public const int TrainTrisRotate = 10;
    public const int TrainTrisCarve = 11;
    public const int TrainTrisDiscard = 12;
}

public static class ConsumableErrors
{
    public const int NotEnoughConsumables = 12001;
}
