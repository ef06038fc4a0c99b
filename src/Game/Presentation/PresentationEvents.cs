namespace Hollowmere.Presentation;

// Events between views, in addition to those of the models. All of them are triggered asynchronously.

public static class TrainPresentationEvents
{
    /// <param name="Position">The place on the screen at which the player has sent the train off.</param>
    public readonly record struct OnDispatchConfirmed(int InstanceId, Vector3 Position) : IEvent;
    public readonly record struct OnFleetTrainUpdated(int InstanceId) : IEvent;
    public readonly record struct OnTrainSelected(int TrainId) : IEvent;

    /// <param name="TrainIds">The trains that are selected in a picker.</param>
    /// <param name="MaxSelected">Whether no further train can be selected.</param>
    public readonly record struct OnTrainSelectionChanged(IReadOnlyCollection<int> TrainIds, bool MaxSelected) : IEvent;
}

public static class TurntablePresentationEvents
{
    /// <summary>Raised when the strip of the roulette begins to come to rest.</summary>
    public readonly record struct OnRouletteStopping : IEvent;
}

public static class MapPresentationEvents
{
    public readonly record struct OnMapSpotSelected(string MapId, int SpotId) : IEvent;
    public readonly record struct OnMapSpotDeselected(string MapId, int SpotId) : IEvent;

    /// <summary>Raised when the player has seen that a place is done.</summary>
    public readonly record struct OnQuestSpotCompleted(string MapId, int SpotId) : IEvent;
}

public static class FactoryPresentationEvents
{
    /// <param name="Position">The position of the product's button, in window pixels.</param>
    public readonly record struct OnProductSelected(int ProductId, int FactoryId, Vector2 Position) : IEvent;
    public readonly record struct OnProductDeselected(int ProductId) : IEvent;
    public readonly record struct OnOrderProductionStarted(int FactoryId) : IEvent;
    public readonly record struct OnOrderProductionFinished(int FactoryId, ProductOrder Order, bool WasSpeededUp) : IEvent;
}
