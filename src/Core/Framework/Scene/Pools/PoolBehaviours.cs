namespace Corvane.Common.Utils;

/// <summary>Remembers the template that a pooled copy was made from.</summary>
public sealed class PoolInstanceBehaviour : Behaviour
{
    public int PrefabInstanceId { get; set; }
}

/// <summary>Marks a child that stays when the pooled ones beside it are returned.</summary>
public sealed class PoolIgnoreMarker : Behaviour;

/// <summary>Runs the routines of a pool.</summary>
public sealed class PoolSpawner : Behaviour
{
    internal void Begin(IEnumerator<Wait> steps) => Run(steps);
}
