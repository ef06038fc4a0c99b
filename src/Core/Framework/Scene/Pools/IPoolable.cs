namespace Corvane.Common.Utils;

/// <summary>A component that is notified when it is taken from a pool or returned to it.</summary>
public interface IPoolable
{
    void OnRetrieveFromPool();
    void OnReturnToPool();
}

/// <summary>A component that is notified when a pool has created it.</summary>
public interface IPoolSpawnable
{
    void OnSpawned();
}
