namespace Hollowmere.Presentation;

/// <summary>Knows who watches the trains that are on their way.</summary>
public sealed class ActiveTrainManager : ManagerBase<ActiveTrainManagerBehaviour>
{
    public readonly record struct OnTrainTripFinishedEvent(int TrainId) : IEvent;
}
