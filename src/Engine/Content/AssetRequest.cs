using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>How much of a download has arrived, in bytes.</summary>
public readonly record struct DownloadStatus(long DownloadedBytes, long TotalBytes);

/// <summary>
/// A request for an asset, which is read in the background. The asset stays in memory until all who requested it have released it.
/// </summary>
public sealed class AssetRequest<T> where T : EngineObject
{
    readonly TaskCompletionSource<T> _finished = new(TaskCreationOptions.RunContinuationsAsynchronously);
    Action? _release;

    internal AssetRequest(Action release) => _release = release;

    public bool Done { get; private set; }
    public T? Result { get; private set; }
    public Exception? Error { get; private set; }
    /// <summary>How much of the download has arrived. Both numbers are 0 if nothing has to be downloaded.</summary>
    public DownloadStatus DownloadStatus => Download?.Invoke() ?? default;
    internal Func<DownloadStatus>? Download { get; init; }

    /// <summary>Ends when the request is finished. Routines wait for it with <c>Wait.For(request.Task)</c>.</summary>
    public Task<T> Task => _finished.Task;

    public TaskAwaiter<T> GetAwaiter() => _finished.Task.GetAwaiter();

    /// <summary>Tells that the asset is no longer needed here. A second call does nothing.</summary>
    public void Release()
    {
        var release = _release;
        _release = null;
        release?.Invoke();
    }

    internal void Finish(T? result, Exception? error)
    {
        (Result, Error, Done) = (result, error, true);
        if (error == null) _finished.SetResult(result!);
        else
        {
            _finished.SetException(error);
            _ = _finished.Task.Exception;                                // marks the failure as observed: callers may only look at Error
        }
    }
}
