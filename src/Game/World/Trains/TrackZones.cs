namespace Hollowmere.World;

/// <summary>A stretch of track without shadows, such as a tunnel.</summary>
public sealed class ShadowColliderBehaviour : Behaviour
{
    [Wire] bool _disableOnEnter = true, _enableOnExit = true;

    protected override void WhenEntered(Collider c)
    {
        if (_disableOnEnter) c.GetInParents<AIVehicleBehaviour>()?.SetShadowMode(false);
    }

    protected override void WhenLeft(Collider c)
    {
        if (_enableOnExit) c.GetInParents<AIVehicleBehaviour>()?.SetShadowMode(true);
    }
}

/// <summary>A place on the track that gives each passing train a new random top speed.</summary>
public sealed class SpeedColliderBehaviour : Behaviour
{
    [Wire] float _minSpeed = 60, _maxSpeed = 90;

    protected override void WhenEntered(Collider c)
    {
        if (c.GetInParents<AITrainLocomotiveBehaviour>() != null && c.GetInParents<AITrainBehaviour>() is { } train)
            train.Data.MaxSpeed = Rng.Range(_minSpeed, _maxSpeed);
    }
}
