using Hollowmere;

namespace Corvane.Common.AssetProvider;

/// <summary>
/// Loads one asset. Its owner hears how the first try ended, and once more when a later one succeeds: a file that cannot be
/// read or fetched now, or a machine short of memory, deserves further tries after growing pauses.
/// </summary>
class AddressableAssetHandle<T>(string key) : IAssetHandle<T> where T : EngineObject
{
    const int MaxRetryCount = 4;
    const double MinRetryDelay = 2;

    AssetRequest<T>? _request;
    bool _retryAllowed, _released;

    public string Key => key;
    public T? Asset => _request?.Result;
    public bool IsLoading => _request is { Done: false };
    public bool IsLoaded => Asset != null;
    public bool IsFailed => !IsLoading && !IsLoaded;

    public void AllowRetry(bool retryAllowed) => _retryAllowed = retryAllowed;

    public async Task Load(Action? completed)
    {
        for (int retryNo = 0; !_released; retryNo++)
        {
            var problem = await Try();
            if (_released) return;
            if (problem == null || retryNo == 0) completed?.Invoke();
            if (problem == null || _released) return;
            if (!_retryAllowed || retryNo > MaxRetryCount || problem is not (IOException or HttpRequestException or OutOfMemoryException))
            {
                Log.Error($"{key} failed. RetryNo: {retryNo}. Exception: {problem}", "AddressableAssetProvider");
                return;
            }
            await Task.Delay(TimeSpan.FromSeconds(GetRetryDelay(retryNo)));
        }
    }

    public virtual void Release()
    {
        _released = true;
        _request?.Release();
        _request = null;
    }

    /// <summary>2, 4, 8, 14 and 22 seconds.</summary>
    static double GetRetryDelay(int retryNo) => MinRetryDelay * (1 + retryNo * (retryNo + 1) / 2.0);

    async Task<Exception?> Try()
    {
        _request?.Release();
        _request = Assets.LoadAsync<T>(key);
        try
        {
            await _request;
            return null;
        }
        catch (Exception problem)
        {
            return problem;
        }
    }
}
