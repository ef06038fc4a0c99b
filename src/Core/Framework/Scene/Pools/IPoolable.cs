namespace Corvane.Common.Utils;

/// <summary>A component that wants to know when it leaves a pool and comes back.</summary>
public interface IPoolable
{
    void OnRetrieveFromPool();
    void OnReturnToPool();
}

/// <summary>A component that wants to know that a pool has made it.</summary>
public interface IPoolSpawnable
{
    void OnSpawned();
}
