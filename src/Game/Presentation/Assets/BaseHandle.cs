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

/// <summary>A handle as its provider and the retrier see it.</summary>
abstract class BaseHandle(int internalId)
{
    public int InternalId => internalId;
    public abstract string DebugName { get; }
    public abstract bool IsFailed { get; }

    /// <summary>0 for the first load.</summary>
    public int RetryNo { get; private set; }

    /// <summary>When the last load began, in real seconds.</summary>
    public double LastLoadTime { get; protected set; }

    /// <summary>Something only while it has failed and waits.</summary>
    public RetryFlags RetryStatus { get; protected set; }

    /// <summary>False when it waits for something else, or for nothing.</summary>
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
