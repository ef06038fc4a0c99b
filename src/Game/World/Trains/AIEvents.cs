namespace Hollowmere.World;

/// <summary>What trains of the world tell. Both reach their listeners with the next frame.</summary>
public static class AIEvents
{
    /// <summary>A train was tapped, or the marker over it.</summary>
    public readonly record struct OnTrainClicked(int InstanceId, SceneObject TrainInstance, bool IsWaitingForInteraction) : IEvent;

    /// <summary>A train has come home with its load and stands still.</summary>
    public readonly record struct OnTrainWaitingForUnload(int InstanceId, SceneObject TrainInstance) : IEvent;
}
