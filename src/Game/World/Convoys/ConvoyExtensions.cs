namespace Hollowmere.World;

static class ConvoyExtensions
{
    /// <summary>
    /// Returns the engine with this id. If there is none, logs an error and returns another engine, because the trains that are due later
    /// must still come.
    /// </summary>
    public static TrainDefinition GetEngine(this PresentationContext context, int trainId, string use = "Train")
    {
        if (context.Definitions.Find<TrainDefinition>(trainId) is { } train) return train;
        Log.Error($"{use} with id {trainId} doesn't exist! Check definitions! (using fallback)");
        var all = context.Definitions.Get<TrainDefinition>()!;
        return all.Find(static one => one.AssetName == GlobalConstants.FallbackLocomotiveAsset) ?? all[0];
    }

    /// <summary>Returns a convoy of the train's engine and these wagons, with the sounds of its era.</summary>
    public static ConvoyParameters ConvoyOf(this TrainDefinition train, IReadOnlyList<string> wagons, Transform visualsParent) =>
        new(visualsParent, train.AssetName, wagons, train.Era.TrainRideSound, train.Era.TrainHornSound);
}
