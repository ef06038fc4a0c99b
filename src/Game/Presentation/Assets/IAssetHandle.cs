namespace Corvane.Common.AssetProvider;

/// <summary>An owner's grip on something that is loaded beside the game. It stays in memory until it is released.</summary>
public interface IBaseHandle
{
    bool IsLoading { get; }
    bool IsLoaded { get; }
    bool IsFailed { get; }

    void Release();

    /// <summary>Whether a failed load may be tried again. To be said in the callback.</summary>
    void AllowRetry(bool retryAllowed);
}

public interface IAssetHandle<out T> : IBaseHandle where T : EngineObject
{
    string Key { get; }
    T? Asset { get; }
}

/// <summary>The same for a template of which a copy stands in a scene: the two go together.</summary>
public interface IAssetInstanceHandle : IAssetHandle<SceneObject>
{
    SceneObject? Instance { get; }

    /// <summary>0 to 1.</summary>
    float GetDownloadProgress();

    /// <summary>A later copy takes the place of the earlier one, which may have stood in for it.</summary>
    void SetInstance(SceneObject instance);
}
