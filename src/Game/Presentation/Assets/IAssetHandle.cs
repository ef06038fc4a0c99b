namespace Corvane.Common.AssetProvider;

/// <summary>A handle to something that is loaded while the game runs. It stays in memory until the handle is released.</summary>
public interface IBaseHandle
{
    bool IsLoading { get; }
    bool IsLoaded { get; }
    bool IsFailed { get; }

    void Release();

    /// <summary>Sets whether a failed load may be tried again. To be called in the callback.</summary>
    void AllowRetry(bool retryAllowed);
}

public interface IAssetHandle<out T> : IBaseHandle where T : EngineObject
{
    string Key { get; }
    T? Asset { get; }
}

/// <summary>A handle to a template of which a copy stands in a scene. Both are released together.</summary>
public interface IAssetInstanceHandle : IAssetHandle<SceneObject>
{
    SceneObject? Instance { get; }

    /// <summary>Returns the progress of the download, from 0 to 1.</summary>
    float GetDownloadProgress();

    /// <summary>Returns "3.5 MB/12 MB", or an empty text if nothing has to be downloaded.</summary>
    string GetReadableDownloadProgress();

    /// <summary>Sets the copy. It replaces an earlier one, which may have been a fallback.</summary>
    void SetInstance(SceneObject instance);
}
