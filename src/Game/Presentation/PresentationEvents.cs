namespace Hollowmere.Presentation;

// What views tell each other, next to the events of the models. All of these travel asynchronously.

public static class TrainPresentationEvents
{
    /// <param name="InstanceId">The train.</param>
    /// <param name="Position">Where the player has sent it off.</param>
    public readonly record struct OnDispatchConfirmed(int InstanceId, Vector3 Position) : IEvent;
    public readonly record struct OnFleetTrainUpdated(int InstanceId) : IEvent;
    public readonly record struct OnTrainSelected(int TrainId) : IEvent;
}

public static class MapPresentationEvents
{
    public readonly record struct OnMapSpotSelected(string MapId, int SpotId) : IEvent;
    public readonly record struct OnMapSpotDeselected(string MapId, int SpotId) : IEvent;
}

public static class FactoryPresentationEvents
{
    /// <param name="ProductId">The product.</param>
    /// <param name="FactoryId">Its factory.</param>
    /// <param name="Position">Of its button, in window pixels.</param>
    public readonly record struct OnProductSelected(int ProductId, int FactoryId, Vector2 Position) : IEvent;
    public readonly record struct OnProductDeselected(int ProductId) : IEvent;
    public readonly record struct OnOrderProductionStarted(int FactoryId) : IEvent;
    public readonly record struct OnOrderProductionFinished(int FactoryId, ProductOrder Order, bool WasSpeededUp) : IEvent;
}
