namespace Hollowmere.Presentation;

/// <summary>Holds the behaviour that watches the trains en route.</summary>
public sealed class ActiveTrainManager : ManagerBase<ActiveTrainManagerBehaviour>
{
    public readonly record struct OnTrainTripFinishedEvent(int TrainId) : IEvent;
}
