/*
 * Gives AITrainTask the steps of a trip as objects that it applies and then polls with IsDone.
 * Driving, waiting and cargo changes go to AIVehicleLogic; the train's state, or a flag set in
 * Apply, tells when a step is over. The flags are never reset, so each use needs a new instance.
 */
namespace Hollowmere.World;

/// <summary>One thing that a train does.</summary>
public interface IAITrainSubtask
{
    /// <summary>
    /// Asked only for parallel subtasks; in the sequence, Apply runs without it.
    /// </summary>
    bool CanApply(AITrainBehaviour train) => true;
    void Apply(AITrainBehaviour train);
    bool IsDone(AITrainBehaviour train);
}

/// <summary>Drives along a path or, if the path is null, further along the present one.</summary>
sealed record AITrainSubtaskGoForward(NavigationPath? Path, float NextStopDistanceFromPathStart, SqueezeAtEnd SqueezeTrainAtEnd)
    : IAITrainSubtask
{
    public void Apply(AITrainBehaviour train) =>
        AIVehicleLogic.Go(train.Data, Path, NextStopDistanceFromPathStart, reverse: false, SqueezeTrainAtEnd);
    public bool IsDone(AITrainBehaviour train) => train.IsArrived;
}

sealed record AITrainSubtaskGoBackward(NavigationPath Path, SqueezeAtEnd SqueezeTrainAtEnd) : IAITrainSubtask
{
    public void Apply(AITrainBehaviour train) => AIVehicleLogic.Go(train.Data, Path, float.MaxValue, reverse: true, SqueezeTrainAtEnd);
    public bool IsDone(AITrainBehaviour train) => train.IsArrived;
}

sealed record AITrainSubtaskSwitchCargo(CargoState NewCargoState, float Delay) : IAITrainSubtask
{
    bool _applied;

    public void Apply(AITrainBehaviour train)
    {
        // The step counts as done at once, whatever the delay, so AITrainTask queues a wait of the
        // same 2 seconds behind it.
        AIVehicleLogic.SwitchCargo(train.Data, NewCargoState, wasSpawn: false, Delay);
        _applied = true;
    }

    public bool IsDone(AITrainBehaviour train) => _applied;
}

sealed record AITrainSubtaskWait(float WaitTime) : IAITrainSubtask
{
    public void Apply(AITrainBehaviour train) => AIVehicleLogic.Wait(train.Data, WaitTime);
    public bool IsDone(AITrainBehaviour train) => train.IsWaitingFinished;
}

sealed record AITrainSubtaskHorn(float HornAtDistanceFromStart) : IAITrainSubtask
{
    bool _finished;

    /// <summary>
    /// In parallel, a value of 1000 holds the horn back until the train has travelled that far.
    /// </summary>
    public bool CanApply(AITrainBehaviour train) => HornAtDistanceFromStart <= train.Data.TraveledDistance;

    public void Apply(AITrainBehaviour train)
    {
        train.PlayTrainHornAudio();
        _finished = true;
    }

    public bool IsDone(AITrainBehaviour train) => _finished;
}
