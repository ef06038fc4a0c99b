namespace Corvane.Common.AssetProvider;

/// <summary>Loads one asset. The callback is called when the first attempt has ended, and again if a later one succeeds.</summary>
class AddressableAssetHandle<T>(AddressableAssetProvider assetProvider, string key)
    : BaseHandle(assetProvider.GetNextInternalId()), IAssetHandle<T> where T : EngineObject
{
    Action? _callback;
    bool _retryAllowed, _isReleased;

    public string Key => key;
    public override string DebugName => $"AssetHandle {key}";
    public T? Asset => Operation?.Result;
    public bool IsLoaded => Asset != null;

    /// <summary>
    /// Whether the load is under way. This only becomes false right before the callback is called, so that the handle doesn't count as
    /// failed earlier.
    /// </summary>
    public bool IsLoading { get; private set; }
    public override bool IsFailed => !IsLoading && !IsLoaded;

    protected AssetRequest<T>? Operation { get; private set; }

    public void AllowRetry(bool retryAllowed)
    {
        _retryAllowed = retryAllowed;
        if (!retryAllowed) RetryStatus = RetryFlags.NotAvailable;
    }

    public void Initiate(Action callback)
    {
        _callback = callback;
        InitiateLoading();
    }

    public override void Release()
    {
        (_isReleased, _callback, RetryStatus) = (true, null, RetryFlags.NotAvailable);
        assetProvider.OnHandleReleased(this);
        GiveUp();
    }

    protected override void InitiateLoading()
    {
        (LastLoadTime, RetryStatus, IsLoading) = (Clock.Real, RetryFlags.NotAvailable, true);
        Load().Forget();
    }

    async Task Load()
    {
        Exception? error = null;
        try
        {
            if (string.IsNullOrEmpty(key)) throw AddressableAssetProviderUtils.CreateNotSupportedKeyException(key);
            await (Operation = Assets.LoadAsync<T>(key));
        }
        catch (Exception problem)
        {
            error = problem;
        }
        if (!_isReleased) Complete(error);
    }

    void Complete(Exception? error)
    {
        IsLoading = false;
        if (error != null) GiveUp();
        if (error == null || RetryNo == 0) error = TellOwner() ?? error;
        if (_isReleased) return;
        if (error != null && _retryAllowed) RetryStatus = assetProvider.GetRetryStatus(RetryNo, error);
        if (RetryStatus == RetryFlags.NotAvailable) _callback = null;
        assetProvider.OnHandleCompleted(this, error);
    }

    /// <summary>
    /// Calls the callback. If that throws an exception, the asset is released and not tried again, since it would fail again.
    /// </summary>
    Exception? TellOwner()
    {
        try
        {
            _callback?.Invoke();
            return null;
        }
        catch (Exception problem)
        {
            AllowRetry(false);
            GiveUp();
            return problem;
        }
    }

    void GiveUp()
    {
        Operation?.Release();
        (Operation, IsLoading) = (null, false);
    }
}
