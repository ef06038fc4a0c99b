namespace Corvane.Common.AssetProvider;

/// <summary>Loads assets that take time, because they are large or have to be downloaded first.</summary>
public interface IAssetProvider
{
    /// <summary>To be called once. Without a configuration, the default one is used.</summary>
    void Initialize(AssetProviderConfiguration? configuration, Action<bool, Exception?>? callback);

    /// <summary>
    /// Updates the lists of assets. To be called before anything is loaded. The callback receives whether it succeeded, whether
    /// there was an update, and the error.
    /// </summary>
    void UpdateCatalogs(Action<bool, bool, Exception?>? callback);

    /// <summary>
    /// Loads a sprite for an image. The image shows the fallback if that fails, and the sprite if a later retry succeeds.
    /// </summary>
    void LoadSprite(Image image, string key, Sprite? loadingSprite, Sprite? fallbackSprite, bool setNativeSize);

    /// <summary>Releases the sprite that was loaded for an image, without changing what the image shows.</summary>
    void UnloadSprite(Image image);

    IAssetHandle<T> LoadAsset<T>(string key, Action<IAssetHandle<T>>? callback) where T : EngineObject;

    /// <summary>Loads a template. The callback has to make the copy.</summary>
    IAssetInstanceHandle InstantiateAsset(string key, Action<IAssetInstanceHandle> callback);
}

/// <summary>
/// The settings for content that did not ship with the game: from where it is loaded, and what is tried if that fails. Times are in
/// seconds.
/// </summary>
public sealed record AssetProviderConfiguration
{
    /// <summary>The address of the downloads; empty if everything shipped with the game.</summary>
    public string RemoteUrl { get; init; } = "";

    public int MaxRetryCount { get; init; } = 4;
    public float MinRetryDelay { get; init; } = 2;

    /// <summary>The time between two checks whether failed loads can be retried; at most 1.</summary>
    public float RetryCheckInterval { get; init; } = 1;

    public bool AllowMemoryToBeReleased { get; init; } = true;
    public bool AllowStorageToBeCleared { get; init; } = true;
    public bool AllowAfterTimeRetries { get; init; } = true;
    public bool AllowAfterInternetReconnectedRetries { get; init; } = true;

    /// <summary>Called before memory is released; false prevents it.</summary>
    public Func<Task<bool>>? OnBeforeMemoryIsReleased { get; init; }
    public Func<Task<bool>>? OnBeforeStorageIsCleared { get; init; }

    public Func<bool> IsOnline { get; init; } = System.Net.NetworkInformation.NetworkInterface.GetIsNetworkAvailable;
}
