namespace Corvane.Common.Utils;

/// <summary>Remembers the template that a pooled copy was made from.</summary>
public sealed class PoolInstanceBehaviour : Behaviour
{
    public int PrefabInstanceId { get; set; }
}

/// <summary>Marks an object that stays when the other children of its parent are returned to their pool.</summary>
public sealed class PoolIgnoreMarker : Behaviour;

/// <summary>
/// Runs the routines of a pool. Each does its first step at once. After that there is only one step per frame for all of them, in the time
/// that is left between two frames if there is any.
/// </summary>
public sealed class PoolSpawner : Behaviour
{
    int _steppedIn;

    internal void Begin(IEnumerator<Wait> steps) => Run(InTurn(steps));

    IEnumerator<Wait> InTurn(IEnumerator<Wait> steps)
    {
        while (steps.MoveNext())
        {
            _steppedIn = Clock.Frame;
            do yield return Wait.Idle; while (Clock.Frame <= _steppedIn);
        }
    }
}
