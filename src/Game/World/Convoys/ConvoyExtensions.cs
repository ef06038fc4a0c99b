namespace Hollowmere.World;

static class ConvoyExtensions
{
    /// <summary>Returns a convoy of the train's engine and these wagons, with the sounds of its era.</summary>
    public static ConvoyParameters ConvoyOf(this TrainDefinition train, IReadOnlyList<string> wagons, Transform visualsParent) =>
        new(visualsParent, train.AssetName, wagons, train.Era.TrainRideSound, train.Era.TrainHornSound);
}
