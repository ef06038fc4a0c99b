/*
 * Loads assets by key, puts loaded sprites into images and switches asset catalogs. Initialize
 * comes first, because no failed load is retried without the retryer it creates. LoadAsset and
 * InstantiateAsset register their handle in one table before starting it, and OnHandleReleased
 * takes it out again. Sprite loads go through LoadAsset and are also listed by image, so that a
 * new request replaces the old one. Handles still in the main table block a catalog update, and
 * Dispose releases them.
 */
namespace Corvane.Common.AssetProvider;

/// <summary>Knows every handle until it is released, and hands those that failed to the retrier.</summary>
public sealed class AddressableAssetProvider : IAssetProvider, IDisposable
{
    const string LogTag = nameof(AddressableAssetProvider);
    const int NamedHandles = 3;

    static readonly TimeSpan DownloadTimeout = TimeSpan.FromSeconds(10);

    readonly Dictionary<int, BaseHandle> _handleByInternalId = [];
    readonly Dictionary<Image, IAssetHandle<Sprite>> _spriteHandles = [];
    AddressableFailedHandleRetryerBehaviour? _failedHandleRetryer;
    bool _isDisposingOrDisposed, _isUpdatingCatalogs;
    int _nextInternalId = 1;

    public void Initialize(AssetProviderConfiguration? configuration, Action<bool, Exception?>? callback)
    {
        Exception? error = _failedHandleRetryer == null
            ? Initialize(configuration ?? new())
            : new InvalidOperationException("Provider was already initialized!");
        callback?.Invoke(error == null, error);
    }

    public void UpdateCatalogs(Action<bool, bool, Exception?>? callback)
    {
        if (_isUpdatingCatalogs)
            callback?.Invoke(false, false, new InvalidOperationException("Catalog update or check is already in progress!"));
        else CheckAndUpdateCatalogs(callback).Forget();
    }

    public void LoadSprite(Image image, string key, Sprite? loadingSprite, Sprite? fallbackSprite, bool setNativeSize)
    {
        // A repeated request for the same key keeps its handle. If that is still loading, the
        // first call's callback shows the sprite later, with that call's fallback and size
        // setting. A failed handle is replaced by a new load.
        if (_spriteHandles.TryGetValue(image, out var known) && known.Key == key && !known.IsFailed)
        {
            Show(image, known.Asset ?? loadingSprite, setNativeSize);
            return;
        }
        UnloadSprite(image);
        // Images destroyed without UnloadSprite would keep their handles, and these block catalog
        // updates, so each new load sweeps them out. The array is a snapshot, because UnloadSprite
        // removes entries from the dictionary being searched.
        foreach (var gone in _spriteHandles.Keys.Where(static other => !other.Alive()).ToArray()) UnloadSprite(gone);
        image.Sprite = loadingSprite;
        _spriteHandles[image] = LoadAsset<Sprite>(key, handle =>
        {
            // A failed load is worth retrying only while there is still an image to show the
            // sprite.
            handle.AllowRetry(image.Alive());
            if (image.Alive()) Show(image, handle.Asset ?? fallbackSprite, setNativeSize);
        });
    }

    public void UnloadSprite(Image image)
    {
        if (_spriteHandles.Remove(image, out var handle)) handle.Release();
    }

    public IAssetHandle<T> LoadAsset<T>(string key, Action<IAssetHandle<T>>? callback) where T : EngineObject
    {
        var handle = new AddressableAssetHandle<T>(this, key);
        // Registered before the load starts: if the handle were released during Initiate and added
        // afterwards, it would stay in the table and block catalog updates.
        _handleByInternalId[handle.InternalId] = handle;
        handle.Initiate(() => callback?.Invoke(handle));
        return handle;
    }

    public IAssetInstanceHandle InstantiateAsset(string key, Action<IAssetInstanceHandle> callback)
    {
        var handle = new AddressableAssetInstanceHandle(this, key);
        _handleByInternalId[handle.InternalId] = handle;
        handle.Initiate(() => callback(handle));
        return handle;
    }

    public void Dispose()
    {
        _isDisposingOrDisposed = true;
        if (_failedHandleRetryer.Alive()) EngineObject.Destroy(_failedHandleRetryer.Object);
        // No handle is lost here, since LoadAsset registered the sprite handles in the main table
        // too. The loop below walks a copy of that table, because OnHandleReleased removes entries
        // from it.
        _spriteHandles.Clear();
        foreach (var handle in _handleByInternalId.Values.ToArray()) handle.Release();
    }

    internal int GetNextInternalId() => _nextInternalId++;

    internal RetryFlags GetRetryStatus(int retryNo, Exception error) =>
        _failedHandleRetryer?.GetRetryStatus(retryNo, error) ?? RetryFlags.NotAvailable;

    internal void OnHandleReleased(BaseHandle handle) => _handleByInternalId.Remove(handle.InternalId);

    internal void OnHandleCompleted(BaseHandle handle, Exception? error)
    {
        if (!handle.IsFailed) return;
        // A retryer exists in this branch, because GetRetryStatus offers no retry without one.
        if (handle.RetryStatus != RetryFlags.NotAvailable) _failedHandleRetryer!.QueueFailedHandle(handle);
        else Log.Error($"{handle.DebugName} failed. RetryNo: {handle.RetryNo}. Retry: {handle.RetryStatus}. Exception: {error}", LogTag);
    }

    UriFormatException? Initialize(AssetProviderConfiguration configuration)
    {
        var holder = new SceneObject(nameof(AddressableFailedHandleRetryerBehaviour));
        // From here on a second Initialize is refused, even if the address below is rejected.
        _failedHandleRetryer = holder.Add<AddressableFailedHandleRetryerBehaviour>();
        _failedHandleRetryer.Init(configuration);
        if (configuration.RemoteUrl == "") return null;
        // Leaves exactly one closing slash. Without it, resolving a relative path against the
        // address would replace the last segment instead of adding to it.
        if (!Uri.TryCreate(configuration.RemoteUrl.TrimEnd('/') + "/", UriKind.Absolute, out var address))
            return new($"This is no address: {configuration.RemoteUrl}");
        Assets.SetRemote(address, new HttpClient(HttpHandlers.Create()) { Timeout = DownloadTimeout });
        return null;
    }

    async Task CheckAndUpdateCatalogs(Action<bool, bool, Exception?>? callback)
    {
        // Set before the first await, so UpdateCatalogs already turns away a second call while
        // this one waits.
        _isUpdatingCatalogs = true;
        bool available = false;
        Exception? error = null;
        try
        {
            available = await Assets.CheckCatalogs();
            if (available && !_isDisposingOrDisposed) TakeOverCatalogs();
        }
        catch (Exception problem)
        {
            // A refusal by TakeOverCatalogs ends up here too. The callback then receives false,
            // true and the error: there is an update, but it was not applied.
            error = problem;
        }
        // Cleared before the callback, which can therefore start another update at once.
        _isUpdatingCatalogs = false;
        if (!_isDisposingOrDisposed) callback?.Invoke(error == null, available, error);
    }

    /// <summary>
    /// Switches to the new catalogs. This fails while any asset is loaded: an asset from the old catalog would load its dependencies from
    /// the new one.
    /// </summary>
    void TakeOverCatalogs()
    {
        int count = _handleByInternalId.Count;
        if (count == 0)
        {
            Assets.UpdateCatalogs();
            return;
        }
        string names = string.Join(", ", _handleByInternalId.Values.Take(NamedHandles).Select(static handle => $"[{handle.DebugName}]"));
        // With 5 handles, three are named and "and 2 more" follows; with 3 or fewer, nothing is
        // added.
        string rest = count > NamedHandles ? $" and {count - NamedHandles} more" : "";
        throw new InvalidOperationException($"There should be no active handles while updating catalogs! Active handles: {names}{rest}");
    }

    static void Show(Image image, Sprite? sprite, bool setNativeSize)
    {
        image.Sprite = sprite;
        if (setNativeSize) image.FitToSprite();
    }
}
