using Corvane.Common.AssetProvider;
using Definitions;
using Hollowmere.Backend;

namespace Hollowmere.Presentation;

/// <summary>The place where all code gets pictures, sounds and templates, and what stands in for those that are missing.</summary>
public sealed partial class AssetManager : ManagerBase
{
    const string RootDir = "DynamicPrefabs/";
    const string RegionDir = "RegionPrefabs/";
    const string LogTag = nameof(AssetManager);

    /// <summary>The handle tells when it is there; the callback hears it too.</summary>
    public IAssetHandle<T> LoadAsset<T>(string path, Action<IAssetHandle<T>>? onCompleted = null) where T : EngineObject
    {
        var handle = new AddressableAssetHandle<T>(path);
        handle.Load(() => onCompleted?.Invoke(handle)).Forget();
        return handle;
    }

    /// <summary>
    /// Puts a copy of a template under the parent once it is loaded, a stand-in where there is one for a missing template,
    /// else nothing. After a stand-in a later try may still bring the real one.
    /// </summary>
    public IAssetInstanceHandle InstantiateAsset(string asset, Transform parent, Action<SceneObject?>? onCompleted, bool shouldRetry = false)
    {
        var handle = new AddressableAssetInstanceHandle(asset);
        handle.Load(() => Instantiate(handle, parent, onCompleted, shouldRetry)).Forget();
        return handle;
    }

    /// <summary>A region comes to its parent hidden.</summary>
    public IAssetInstanceHandle LoadRegion(string id, Transform parent, Action<SceneObject?>? onCompleted) =>
        InstantiateAsset(RegionDir + id, parent, onCompleted, shouldRetry: true);

    /// <summary>A component of a template that ships with the game; none when there is no such template.</summary>
    public T? LoadPrefab<T>(string path) where T : EngineObject
    {
        var found = Assets.Find<T>(RootDir + path);
        if (found == null) Log.Debug($"Couldn't load object: {path}", LogTag);
        return found;
    }

    public IReadOnlyList<T> LoadPrefabGroup<T>(string path) where T : EngineObject => Assets.Folder<T>(RootDir + path);

    static void Instantiate(AddressableAssetInstanceHandle handle, Transform parent, Action<SceneObject?>? onCompleted, bool shouldRetry)
    {
        if (!parent.Alive())
        {
            handle.Release();
            return;
        }
        handle.AllowRetry(shouldRetry);
        if ((handle.Asset ?? FallbackOf(handle.Key)) is { } template)
        {
            var instance = EngineObject.Clone(template, parent);
            if (handle.Key.StartsWith(RegionDir, StringComparison.Ordinal)) instance.Active = false;
            handle.SetInstance(instance, releaseWithIt: handle.IsLoaded);
        }
        onCompleted?.Invoke(handle.Instance);
    }

    static SceneObject? FallbackOf(string key) =>
        key.StartsWith(GlobalConstants.TrainAssetFolder, StringComparison.Ordinal) ? Fallback(GlobalConstants.FallbackLocomotiveAsset)
        : key.StartsWith(GlobalConstants.WagonAssetFolder, StringComparison.Ordinal) ? Fallback(GlobalConstants.FallbackWagonAsset) : null;

    static SceneObject? Fallback(string name) => Assets.Find<SceneObject>(GlobalConstants.FallbacksFolder + name);
}
