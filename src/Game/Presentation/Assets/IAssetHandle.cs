namespace Corvane.Common.AssetProvider;

/// <summary>An owner's grip on an asset that is loaded beside the game. It stays in memory until it is released.</summary>
public interface IAssetHandle<out T> where T : EngineObject
{
    string Key { get; }
    T? Asset { get; }
    bool IsLoading { get; }
    bool IsLoaded { get; }
    bool IsFailed { get; }

    /// <summary>Whether a failed load may be tried again after a while. To be said in the callback.</summary>
    void AllowRetry(bool retryAllowed);

    void Release();
}

/// <summary>The same for a template of which a copy stands in a scene: the two go together.</summary>
public interface IAssetInstanceHandle : IAssetHandle<SceneObject>
{
    SceneObject? Instance { get; }
}
