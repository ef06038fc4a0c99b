using System.Net;

namespace Corvane.Common.AssetProvider;

/// <summary>Decides what a failed load waits for, works to bring that about, and tries the load again.</summary>
sealed class AddressableFailedHandleRetryerBehaviour : Behaviour
{
    const float LongestCheckInterval = 1;

    readonly List<BaseHandle> _retryAfterTimeHandles = [];
    readonly Remedy _connection = new(RetryFlags.RetryAfterInternetConnectionIsRestored);
    readonly Remedy _memory = new(RetryFlags.RetryAfterMemoryIsReleased);
    readonly Remedy _storage = new(RetryFlags.RetryAfterStorageIsCleared);
    AssetProviderConfiguration _configuration = new();
    double _delayedUntil;

    enum Status { Unavailable, Available, InProgress, Successful, Unsuccessful }

    public void Init(AssetProviderConfiguration configuration)
    {
        _configuration = configuration;
        if (configuration.AllowAfterInternetReconnectedRetries) _connection.Status = Status.Available;
        if (configuration.AllowMemoryToBeReleased) _memory.Status = Status.Available;
        if (configuration.AllowStorageToBeCleared) _storage.Status = Status.Available;
        Scenes.Keep(Object);
    }

    /// <summary>
    /// Returns what a failed load has to wait for. Only retries after a delay are limited in number: a machine without a
    /// connection waits as long as it must.
    /// </summary>
    public RetryFlags GetRetryStatus(int retryNo, Exception exception)
    {
        if (exception is OutOfMemoryException) return _memory.Offer;
        if (IsDiskFull(exception)) return _storage.Offer;
        if (!IsPassingDownloadError(exception)) return RetryFlags.NotAvailable;
        if (_connection.Status == Status.InProgress || (_connection.Status == Status.Available && !_configuration.IsOnline()))
            return _connection.Offer;
        return _configuration.AllowAfterTimeRetries && retryNo <= _configuration.MaxRetryCount
            ? RetryFlags.RetryAfterTime
            : RetryFlags.NotAvailable;
    }

    public void QueueFailedHandle(BaseHandle handle)
    {
        if (handle.RetryStatus == RetryFlags.RetryAfterTime) _retryAfterTimeHandles.Add(handle);
        else if (_connection.Takes(handle)) Warn("Waiting for internet reconnection!");
        else if (_memory.Takes(handle)) ReleaseMemory().Forget();
        else if (_storage.Takes(handle)) ClearStorage().Forget();
    }

    /// <summary>Returns the time of the next retry: by default 2, 4, 8, 14 and 22 seconds after the failed attempt began.</summary>
    public double GetNextRetryTime(BaseHandle assetHandle) =>
        assetHandle.LastLoadTime + _configuration.MinRetryDelay * (1 + assetHandle.RetryNo * (assetHandle.RetryNo + 1) / 2.0);

    /// <summary>
    /// Retries failed loads, one group per check: those that waited for the connection, for memory or for storage, or else those whose
    /// delay is over. The game can wait for the connection many times, but frees memory and storage only once.
    /// </summary>
    protected override void EveryFrameLate()
    {
        double now = Clock.Real;
        if (now < _delayedUntil) return;
        _delayedUntil = now + MathF.Min(_configuration.RetryCheckInterval, LongestCheckInterval);
        if (_connection.Status == Status.InProgress && _configuration.IsOnline())
        {
            _connection.Status = Status.Successful;
            Warn("Internet was reconnected!");
        }
        if (!_connection.Ends(Status.Available) && !_memory.Ends(Status.Unavailable) && !_storage.Ends(Status.Unavailable)) RetryDue(now);
    }

    void RetryDue(double now)
    {
        for (int i = _retryAfterTimeHandles.Count - 1; i >= 0; i--)
        {
            var handle = _retryAfterTimeHandles[i];
            if (handle.RetryStatus == RetryFlags.RetryAfterTime && GetNextRetryTime(handle) >= now) continue;
            _retryAfterTimeHandles.RemoveAt(i);
            handle.Retry(RetryFlags.RetryAfterTime);
        }
    }

    Task ReleaseMemory() =>
        Work(_memory, "Memory release", "Memory was released!", _configuration.OnBeforeMemoryIsReleased, AssetManager.UnloadUnusedAssets);

    Task ClearStorage() =>
        Work(_storage, "Storage cleanup", "Storage was cleaned-up!", _configuration.OnBeforeStorageIsCleared, Assets.ClearCache);

    static async Task Work(Remedy remedy, string name, string success, Func<Task<bool>>? mayBegin, Action work)
    {
        Warn($"{name} was requested!");
        try
        {
            if (mayBegin != null && !await mayBegin()) throw new OperationCanceledException("Canceled by custom callback!");
            work();
            remedy.Status = Status.Successful;
            Warn(success);
        }
        catch (Exception problem)
        {
            remedy.Status = Status.Unsuccessful;
            Warn($"{name} failed! Reason: {problem.Message}");
        }
    }

    /// <summary>Recognises the two error codes of Windows, and the one of other systems.</summary>
    static bool IsDiskFull(Exception exception) =>
        exception is IOException { HResult: unchecked((int)0x80070070) or unchecked((int)0x80070027) or 28 };

    static bool IsPassingDownloadError(Exception exception) => exception is HttpIOException or TaskCanceledException or HttpRequestException
    {
        StatusCode: null or HttpStatusCode.RequestTimeout or HttpStatusCode.TooManyRequests or >= HttpStatusCode.InternalServerError,
    };

    static void Warn(string message) => Log.Warning(message, nameof(AddressableFailedHandleRetryerBehaviour));

    /// <summary>A remedy for failed loads, such as freeing memory, with the handles that wait for it.</summary>
    sealed class Remedy(RetryFlags flag)
    {
        readonly List<BaseHandle> _handles = [];

        public Status Status { get; set; }

        /// <summary>
        /// What a failed load is told to wait for. The remedy is still offered when its work has just succeeded, since several loads may
        /// have failed for the same reason.
        /// </summary>
        public RetryFlags Offer => Status is Status.Unavailable or Status.Unsuccessful ? RetryFlags.NotAvailable : flag;

        /// <summary>Keeps a handle if it waits for this remedy. Returns true if the remedy's work has to begin now.</summary>
        public bool Takes(BaseHandle handle)
        {
            if (handle.RetryStatus != flag) return false;
            _handles.Add(handle);
            if (Status != Status.Available) return false;
            Status = Status.InProgress;
            return true;
        }

        /// <summary>
        /// If the remedy's work has ended, retries the handles that waited for it, or gives them up if the work has failed. Returns whether
        /// the work had ended.
        /// </summary>
        public bool Ends(Status afterwards)
        {
            if (Status is not (Status.Successful or Status.Unsuccessful)) return false;
            var waiting = Status == Status.Successful ? _handles.ToArray() : [];
            _handles.Clear();
            Status = afterwards;
            for (int i = waiting.Length - 1; i >= 0; i--) waiting[i].Retry(flag);
            return true;
        }
    }
}
