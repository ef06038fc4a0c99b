using Corvane.Common.AssetProvider;

namespace Hollowmere.Presentation;

/// <summary>Provides all code with pictures, sounds and templates, and with fallbacks for those that are missing.</summary>
public sealed partial class AssetManager : ManagerBase
{
    const string RootDir = "DynamicPrefabs/";
    const string RegionDir = "RegionPrefabs/";
    const string LogTag = nameof(AssetManager);

    readonly AddressableAssetProvider _assetProvider = new();
    AssetCopier? _copier;

    public IAssetProvider AssetProvider => _assetProvider;

    AssetCopier Copier => _copier ??= new SceneObject(nameof(AssetCopier)).Add<AssetCopier>();

    static SceneObject? FallbackLocomotivePrefab =>
        Assets.Find<SceneObject>(GlobalConstants.FallbacksFolder + GlobalConstants.FallbackLocomotiveAsset);
    static SceneObject? FallbackWagonPrefab =>
        Assets.Find<SceneObject>(GlobalConstants.FallbacksFolder + GlobalConstants.FallbackWagonAsset);

    /// <summary>Frees the memory of assets whose last handle was released. It takes longer than a frame.</summary>
    public static void UnloadUnusedAssets() => GC.Collect();

    /// <summary>
    /// Loads an asset. The callback is called when the load has ended. The handle then contains the asset, unless the load has failed.
    /// </summary>
    public IAssetHandle<T> LoadAsset<T>(string path, Action<IAssetHandle<T>>? onCompleted = null) where T : EngineObject =>
        AssetProvider.LoadAsset(path, onCompleted);

    /// <summary>
    /// Puts a copy of a template under the parent once it is loaded. If the template is missing, a fallback is used, if there is one. A
    /// later retry may still replace that by the real one.
    /// </summary>
    public IAssetInstanceHandle InstantiateAsset(
        string asset, Transform parent, Action<SceneObject?>? onCompleted, bool shouldRetry = false) =>
        AssetProvider.InstantiateAsset(asset, handle => Instantiate(handle, parent, onCompleted, shouldRetry));

    /// <summary>Like InstantiateAsset, but in the time that is left between two frames: for things that nobody waits for.</summary>
    public IAssetInstanceHandle InstantiateWhenIdle(string asset, Transform parent, Action<SceneObject?> onCompleted) =>
        AssetProvider.InstantiateAsset(asset, handle => Copier.Begin(() => Instantiate(handle, parent, onCompleted, shouldRetry: false)));

    public AudioClip? GetAudioClip(string audioId) => Assets.Find<AudioClip>(audioId);

    /// <summary>Loads a region and adds it to the parent, inactive.</summary>
    public IAssetInstanceHandle LoadRegion(string id, Transform parent, Action<SceneObject?>? onCompleted) =>
        InstantiateAsset(RegionDir + id, parent, onCompleted, shouldRetry: true);

    public void PreloadRegion(string id) => PreloadAsset(RegionDir + id);

    /// <summary>Downloads an asset before it is needed, unless it shipped with the game.</summary>
    public void PreloadAsset(string path)
    {
        if (!Assets.IsOffered(path)) return;
        Log.Debug($"Download of asset started! key={path}", LogTag);
        Await(Assets.Download(path)).Forget();

        async Task Await(Task download)
        {
            try
            {
                await download;
            }
            finally
            {
                Log.Debug($"Download of asset completed! key={path}, status={download.Status}", LogTag);
            }
        }
    }

    /// <summary>Returns a component of a template that ships with the game; null if there is no such template.</summary>
    public T? LoadPrefab<T>(string path) where T : EngineObject
    {
        var found = Assets.Find<T>(RootDir + path);
        if (found == null) Log.Debug($"Couldn't load object: {path}", LogTag);
        return found;
    }

    public IReadOnlyList<T> LoadPrefabGroup<T>(string path) where T : EngineObject => Assets.Folder<T>(RootDir + path);

    public override void Dispose()
    {
        base.Dispose();
        if (_copier.Alive()) EngineObject.Destroy(_copier.Object);
        _assetProvider.Dispose();
    }

    static void Instantiate(IAssetInstanceHandle handle, Transform parent, Action<SceneObject?>? onCompleted, bool shouldRetry)
    {
        if (!parent.Alive())
        {
            handle.Release();                                            // the player has left the parent's place, which is no error
            return;
        }
        handle.AllowRetry(shouldRetry);
        if ((handle.Asset ?? DefaultFallbackFunction(handle.Key)) is { } template) Copy(handle, template, parent);
        onCompleted?.Invoke(handle.Instance);
    }

    static void Copy(IAssetInstanceHandle handle, SceneObject template, Transform parent)
    {
        var instance = EngineObject.Clone(template, parent);
        if (handle.IsLoaded) instance.Add<AutoReleaseAssetHandleOnDestroyBehaviour>().Init(handle);
        if (handle.Key.StartsWith(RegionDir, StringComparison.Ordinal)) instance.Active = false;
        handle.SetInstance(instance);
    }

    static SceneObject? DefaultFallbackFunction(string key) =>
        key.StartsWith(GlobalConstants.TrainAssetFolder, StringComparison.Ordinal) ? FallbackLocomotivePrefab
        : key.StartsWith(GlobalConstants.WagonAssetFolder, StringComparison.Ordinal) ? FallbackWagonPrefab : null;
}

public sealed partial class PresentationContext
{
    public AssetManager Assets => GetManager<AssetManager>()!;
}
