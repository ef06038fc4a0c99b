namespace Corvane.Common.AssetProvider;

sealed class AddressableAssetInstanceHandle(string key) : AddressableAssetHandle<SceneObject>(key), IAssetInstanceHandle
{
    public SceneObject? Instance { get; private set; }

    /// <summary>A later copy takes the place of the earlier one, which may have stood in for it.</summary>
    public void SetInstance(SceneObject instance, bool releaseWithIt)
    {
        EngineObject.Destroy(Instance);
        Instance = instance;
        if (releaseWithIt) instance.Add<AutoReleaseAssetHandleOnDestroyBehaviour>().Handle = this;
    }

    public override void Release()
    {
        if (Instance.Alive()) EngineObject.Destroy(Instance);
        Instance = null;
        base.Release();
    }
}

/// <summary>Lets a loaded template go when its copy goes.</summary>
sealed class AutoReleaseAssetHandleOnDestroyBehaviour : Behaviour
{
    public IAssetInstanceHandle? Handle { get; set; }

    protected override void WhenDestroyed() => Handle?.Release();
}
