namespace Hollowmere.World;

static class ConvoyExtensions
{
    /// <summary>The engine with these wagons and the sounds of its time.</summary>
    public static ConvoyParameters ConvoyOf(this TrainDefinition train, IReadOnlyList<string> wagons, Transform visualsParent) =>
        new(visualsParent, train.AssetName, wagons, train.Era.TrainRideSound, train.Era.TrainHornSound);
}
