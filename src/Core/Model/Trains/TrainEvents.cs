namespace Hollowmere.Models.Trains;

public static class TrainEvents
{
    public interface ITrainEvent : IEvent
    {
        /// <summary>The instance id.</summary>
        int TrainId { get; set; }
    }

    /// <summary>The fleet or a train's level changed.</summary>
    public interface ITrainChangedEvent : ITrainEvent;

    public interface ITrainTripEvent : ITrainEvent;

    public record struct OnTrainDispatched(int TrainId) : ITrainTripEvent;
    /// <summary>IsCollected tells whether the train brought the article back; otherwise it has delivered it.</summary>
    public record struct OnTrainUnloaded(int TrainId, Article Article, bool IsCollected) : ITrainTripEvent;
    public record struct OnTrainSentToDepot(int TrainId) : ITrainEvent;
    public record struct OnTrainAdded(int TrainId) : ITrainChangedEvent;
    public record struct OnTrainRemoved(int TrainId) : ITrainChangedEvent;
    public record struct OnTrainUpgraded(int TrainId) : ITrainChangedEvent;
    public record struct OnTrainDuplicateAdded(int TrainId) : ITrainChangedEvent;

    /// <summary>The lists belong to the event, and must not be changed after it is raised.</summary>
    public record struct OnTrainsDismantled(List<int> InstanceIds, List<Article> Parts) : IEvent;

    public record struct OnTrainSpedUp(int TrainId) : ITrainTripEvent;
}
