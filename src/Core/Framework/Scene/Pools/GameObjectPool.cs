namespace Corvane.Common.Utils;

/// <summary>
/// A pool of copies of object templates. Unused copies are children of an inactive object; their own active flag is never changed.
/// </summary>
public sealed class GameObjectPool
{
    readonly Dictionary<int, Stack<Component>> _pool = [];
    readonly Transform _poolParent = new SceneObject("[GameObjectPool]") { Active = false }.Transform;
    readonly PoolSpawner _spawner = new SceneObject("[GameObjectPoolSpawner]").Add<PoolSpawner>();

    /// <summary>Takes a copy from the pool or creates one. Its position in the world stays, only its scale is reset.</summary>
    public T? Retrieve<T>(T? prefab, Transform? parent) where T : Component
    {
        if (!prefab.Alive()) return null;
        var copy = TakeIdle<T>(GetStack(prefab)) ?? CreateInstance(prefab, null);
        (copy as IPoolable)?.OnRetrieveFromPool();
        copy.Transform.SetParent(parent);
        copy.Transform.LocalScale = Vector3.One;
        return copy;
    }

    public void Return<T>(T? instance, T? prefab) where T : Component
    {
        if (instance.Alive() && prefab.Alive()) Keep(instance, GetStack(prefab));
    }

    /// <summary>Returns a copy to the pool of the template from which it was made.</summary>
    public void Return(Component? instance)
    {
        if (instance.Alive() && instance.Get<PoolInstanceBehaviour>() is { } mark) Keep(instance, GetStack(mark.PrefabInstanceId));
    }

    public void Return<T>(IEnumerable<T> instances, T? prefab) where T : Component
    {
        if (!prefab.Alive()) return;
        var stack = GetStack(prefab);
        foreach (var instance in instances) Keep(instance, stack);
    }

    /// <summary>
    /// Puts the parent's direct children into the pool if they are copies of the template, and destroys those that no pool has made.
    /// </summary>
    public void ReturnChildren<T>(T? prefab, Transform? parent) where T : Component
    {
        if (!prefab.Alive() || !parent.Alive()) return;
        using var loan = ListPool<T>.Get(out var children);
        GameObjectUtils.GetDirectChildren(parent, children);
        children.RemoveAll(child => !IsCopyOf(prefab, child));
        Return(children, prefab);
    }

    /// <summary>Creates copies in advance until <paramref name="amount"/> of them are unused.</summary>
    /// <param name="asyncSpawn">Whether to create only one copy per frame. The first is created at once.</param>
    public void EnsureInstances<T>(T? prefab, int amount, bool asyncSpawn) where T : Component
    {
        if (amount <= 0 || !prefab.Alive()) return;
        var steps = EnsureInstancesAsync(prefab, amount);
        if (asyncSpawn) _spawner.Begin(steps);
        else while (steps.MoveNext()) { }
    }

    IEnumerator<Wait> EnsureInstancesAsync<T>(T prefab, int amount) where T : Component
    {
        var stack = GetStack(prefab);
        for (int count = stack.Count; count < amount; count++)
        {
            stack.Push(CreateInstance(prefab, _poolParent));
            yield return Wait.Frame;
        }
    }

    bool IsCopyOf<T>(T prefab, T child) where T : Component
    {
        if (child.Get<PoolIgnoreMarker>() is not null) return false;
        if (child.Get<PoolInstanceBehaviour>() is { } mark) return mark.PrefabInstanceId == prefab.Uid;
        child.Transform.SetParent(_poolParent);
        EngineObject.Destroy(child.Object);
        return false;
    }

    void Keep(Component instance, Stack<Component> stack)
    {
        (instance as IPoolable)?.OnReturnToPool();
        instance.Transform.SetParent(_poolParent);
        stack.Push(instance);
    }

    /// <summary>Skips copies that were destroyed while they were in the pool.</summary>
    static T? TakeIdle<T>(Stack<Component> stack) where T : Component
    {
        while (stack.TryPop(out var idle))
            if (idle is T copy && copy.Alive()) return copy;
        return null;
    }

    static T CreateInstance<T>(T prefab, Transform? parent) where T : Component
    {
        var copy = EngineObject.Clone(prefab, parent);
        copy.Object.Add<PoolInstanceBehaviour>().PrefabInstanceId = prefab.Uid;
        (copy as IPoolSpawnable)?.OnSpawned();
        return copy;
    }

    Stack<Component> GetStack(Component prefab) => GetStack(prefab.Uid);

    Stack<Component> GetStack(int prefabId)
    {
        if (!_pool.TryGetValue(prefabId, out var stack)) _pool[prefabId] = stack = new Stack<Component>();
        return stack;
    }
}
