namespace Corvane.Common.AssetProvider;

sealed class AddressableAssetInstanceHandle(AddressableAssetProvider assetProvider, string key)
    : AddressableAssetHandle<SceneObject>(assetProvider, key), IAssetInstanceHandle
{
    public SceneObject? Instance { get; private set; }
    public override string DebugName => $"AssetInstanceHandle {Key}";

    public float GetDownloadProgress() => AddressableAssetProviderUtils.GetDownloadProgress(Operation);
    public string GetReadableDownloadProgress() => AddressableAssetProviderUtils.GetReadableDownloadProgress(Operation);

    public void SetInstance(SceneObject instance)
    {
        EngineObject.Destroy(Instance);
        Instance = instance;
    }

    public override void Release()
    {
        if (Instance.Alive()) EngineObject.Destroy(Instance);
        Instance = null;
        base.Release();
    }
}

/// <summary>Releases a loaded template when its copy is destroyed.</summary>
sealed class AutoReleaseAssetHandleOnDestroyBehaviour : Behaviour
{
    IAssetInstanceHandle? _handle;

    public void Init(IAssetInstanceHandle handle) => _handle = handle;

    protected override void WhenDestroyed() => _handle?.Release();
}
