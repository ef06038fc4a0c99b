namespace Corvane.Common.AssetProvider;

/// <summary>What must happen before a failed load is worth another try.</summary>
[Flags]
public enum RetryFlags
{
    NotAvailable = 0,
    RetryAfterTime = 1,
    RetryAfterInternetConnectionIsRestored = 2,
    RetryAfterMemoryIsReleased = 4,
    RetryAfterStorageIsCleared = 8,
    Any = 15,
}

/// <summary>The members of a handle that its provider and the retrier use.</summary>
abstract class BaseHandle(int internalId)
{
    public int InternalId => internalId;
    public abstract string DebugName { get; }
    public abstract bool IsFailed { get; }

    /// <summary>The number of retries so far.</summary>
    public int RetryNo { get; private set; }

    /// <summary>When the last load began, in real seconds.</summary>
    public double LastLoadTime { get; protected set; }

    /// <summary>What the handle waits for before it tries again. Only set after a load has failed.</summary>
    public RetryFlags RetryStatus { get; protected set; }

    /// <summary>Retries the load if the handle waits for one of these flags. Otherwise returns false.</summary>
    public bool Retry(RetryFlags retryFlags)
    {
        if ((RetryStatus & retryFlags) == 0) return false;
        RetryNo++;
        InitiateLoading();
        return true;
    }

    public abstract void Release();

    protected abstract void InitiateLoading();
}
