/*
 * Keeps the manager that created the train and hands the click callback on to the base class's
 * Init.
 */
namespace Hollowmere.World;

/// <summary>Handles the clicks on a player's train.</summary>
public sealed class TrainInstanceBehaviour : VehicleInstanceBehaviour
{
    public TrainManagerBehaviour? TrainManager { get; private set; }

    public void Init(TrainManagerBehaviour trainManager, Action callOnClick)
    {
        TrainManager = trainManager;
        Init(callOnClick);
    }
}
