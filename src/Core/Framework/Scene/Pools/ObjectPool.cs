namespace Corvane.Common.Utils;

/// <summary>
/// The object pool that all screens of a game share. It does not mark its copies, so their template has to be given when they are returned.
/// </summary>
public static class ObjectPool
{
    public static T RetrieveInstanceFromPool<T>(Transform parent, T prefab) where T : Component
    {
        var stack = Copies.Of(prefab);
        while (stack.TryPop(out var idle))
        {
            if (!idle.Alive()) continue;
            var copy = (T)idle;
            (copy as IPoolable)?.OnRetrieveFromPool();
            copy.Transform.SetParent(parent);
            copy.Transform.LocalScale = Vector3.One;
            return copy;
        }
        return GameObjectUtils.InstantiatePrefab(parent, prefab);
    }

    public static void ReturnInstanceToPool(Component? instance, Component originPrefab)
    {
        if (!instance.Alive()) return;
        (instance as IPoolable)?.OnReturnToPool();
        instance.Transform.SetParent(Copies.Parent);
        Copies.Of(originPrefab).Push(instance);
    }

    public static void ReturnInstancesToPool<T>(IEnumerable<T> enumerable, T originPrefab) where T : Component
    {
        foreach (var instance in enumerable) ReturnInstanceToPool(instance, originPrefab);
    }

    /// <summary>Puts every active component of the type that is on the parent, or below it, back into the pool.</summary>
    public static void ReturnChildrenInstancesToPool<T>(Transform parent, T originPrefab) where T : Component
    {
        using var loan = ListPool<T>.Get(out var found);
        parent.GetAllInChildren(found);
        ReturnInstancesToPool(found, originPrefab);
    }

    static ComponentPool Copies => Host.Current.Get<ComponentPool>();

    /// <summary>One per game, because the unused copies are destroyed with it.</summary>
    sealed class ComponentPool
    {
        readonly Dictionary<int, Stack<Component>> _idle = [];
        Transform? _poolParent;

        /// <summary>The parent of unused copies. It is created again after it was destroyed with its scene.</summary>
        public Transform Parent =>
            _poolParent.Alive() ? _poolParent : _poolParent = new SceneObject("PoolParent") { Active = false }.Transform;

        public Stack<Component> Of(Component prefab)
        {
            if (!_idle.TryGetValue(prefab.Uid, out var stack)) _idle[prefab.Uid] = stack = new Stack<Component>();
            return stack;
        }
    }
}
