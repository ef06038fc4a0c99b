namespace Corvane.Common.AssetProvider;

/// <summary>The one way to assets that take time: those that are large, and those that must be fetched first.</summary>
public interface IAssetProvider
{
    /// <summary>Once; without a configuration the usual one holds.</summary>
    void Initialize(AssetProviderConfiguration? configuration, Action<bool, Exception?>? callback);

    /// <summary>Before anything is loaded. The callback hears: success, whether there was an update, the error.</summary>
    void UpdateCatalogs(Action<bool, bool, Exception?>? callback);

    /// <summary>The image shows the fallback when the sprite cannot be had, and the sprite when a later try brings it.</summary>
    void LoadSprite(Image image, string key, Sprite? loadingSprite, Sprite? fallbackSprite, bool setNativeSize);

    /// <summary>The image keeps what it shows.</summary>
    void UnloadSprite(Image image);

    IAssetHandle<T> LoadAsset<T>(string key, Action<IAssetHandle<T>>? callback) where T : EngineObject;

    /// <summary>Loads a template; the callback makes the copy.</summary>
    IAssetInstanceHandle InstantiateAsset(string key, Action<IAssetInstanceHandle> callback);
}

/// <summary>Where content comes from that did not ship with the game, and what is tried when it does not come. Times are seconds.</summary>
public sealed record AssetProviderConfiguration
{
    /// <summary>Empty: everything shipped with the game.</summary>
    public string RemoteUrl { get; init; } = "";

    public int MaxRetryCount { get; init; } = 4;
    public float MinRetryDelay { get; init; } = 2;

    /// <summary>More than 1 counts as 1.</summary>
    public float RetryCheckInterval { get; init; } = 1;

    public bool AllowMemoryToBeReleased { get; init; } = true;
    public bool AllowStorageToBeCleared { get; init; } = true;
    public bool AllowAfterTimeRetries { get; init; } = true;
    public bool AllowAfterInternetReconnectedRetries { get; init; } = true;

    /// <summary>Asked first; false calls it off.</summary>
    public Func<Task<bool>>? OnBeforeMemoryIsReleased { get; init; }
    public Func<Task<bool>>? OnBeforeStorageIsCleared { get; init; }

    public Func<bool> IsOnline { get; init; } = System.Net.NetworkInformation.NetworkInterface.GetIsNetworkAvailable;
}
