namespace Hollowmere.World;

/// <summary>The events of the trains in the world. Both are raised in the next frame.</summary>
public static class AIEvents
{
    /// <summary>The player has clicked a train, or the marker over it.</summary>
    public readonly record struct OnTrainClicked(int InstanceId, SceneObject TrainInstance, bool IsWaitingForInteraction) : IEvent;

    /// <summary>A train has come home with its load and stands still.</summary>
    public readonly record struct OnTrainWaitingForUnload(int InstanceId, SceneObject TrainInstance) : IEvent;
}
