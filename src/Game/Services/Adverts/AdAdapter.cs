namespace Corvane.Common.Ads;

/// <param name="Success">Whether the advert was shown to its end.</param>
/// <param name="Reason">The reason of a failure. If it is None, the error code determines the reason.</param>
/// <param name="ErrorCode">The error code of the advert network.</param>
/// <param name="ErrorMessage">The description of the error, for the log.</param>
readonly record struct AdResult(bool Success, AdFailReason Reason = AdFailReason.None, int ErrorCode = 0, string? ErrorMessage = null);

/// <summary>
/// Keeps an advert of one format loaded, and shows it on request. Each request is answered once: when the advert closes, fails or times
/// out, whichever comes first.
/// </summary>
abstract class AdAdapter(AppLovinAdManager manager, CoroutineRunner runner, IAdFormat format, string adUnitId) : IAdListener, IDisposable
{
    const int MostDoublings = 6;

    int _retryAttempt, _lastErrorCode;
    Action<AdResult>? _callback;

    public bool IsReady => format.IsReady(adUnitId);

    protected abstract AdType Type { get; }

    /// <summary>The name of the format in the log.</summary>
    protected abstract string Name { get; }
    protected AppLovinAdManager Manager => manager;
    protected AdsConfiguration Configuration => manager.Configuration;
    protected CoroutineRunner Runner => runner;
    protected string? Placement { get; private set; }

    string LogTag => GetType().Name;

    public void Begin()
    {
        format.Listener = this;
        Load();
    }

    public virtual void Show(string? placement, Action<AdResult> handler)
    {
        if (!IsReady)
        {
            Log.Warning($"{Name} not ready! placement: {placement}", LogTag);
            handler(new(false, _lastErrorCode == 0 ? AdFailReason.AdNotReady : AdFailReason.None, _lastErrorCode, "Ad not ready."));
            return;
        }
        LogStep($"Show {Name.ToLowerInvariant()}. placement: {placement}");
        (_callback, Placement) = (handler, placement);
        format.Show(adUnitId, placement);
    }

    public virtual void Dispose()
    {
        format.Listener = null;
        Clear();
    }

    public virtual void OnLoaded(AdInfo ad)
    {
        LogStep($"{Name} loaded. {ad}");
        (_lastErrorCode, _retryAttempt) = (0, 0);
    }

    public virtual void OnReceivedReward() => LogStep($"{Name} received reward. placement: {Placement}");

    public void OnRevenuePaid(AdInfo ad)
    {
        LogStep($"{Name} revenue paid. placement: {Placement}");
        Configuration.AdImpressionInfoCallback?.Invoke(ad);
    }

    public void OnClicked() => LogStep($"{Name} clicked.");

    public void OnLoadFailed(AdError problem)
    {
        _lastErrorCode = problem.Code;
        int delay = 1 << Math.Min(MostDoublings, ++_retryAttempt);
        Log.Warning($"{Name} failed to load! code={problem.Code} retryDelay={delay} error={problem.Message}", LogTag);
        runner.ExecuteWithDelay(TimeSpan.FromSeconds(delay), Load);
    }

    public void OnDisplayed()
    {
        LogStep($"{Name} displayed.");
        manager.TrackEvent(Placement, "Opened", 0);
        Configuration.AdOpenedCallback?.Invoke(Type);
    }

    public void OnDisplayFailed(AdError problem)
    {
        Log.Warning($"{Name} failed to display! code={problem.Code} placement: {Placement} error={problem.Message}", LogTag);
        manager.TrackEvent(Placement, "Failed", problem.Code);
        Answer(new(false, AdFailReason.None, problem.Code, problem.Message));
        Load();
    }

    public void OnHidden()
    {
        LogStep($"{Name} dismissed.");
        manager.TrackEvent(Placement, "Closed", 0);
        Answer(ResultOfClosing());
        Configuration.AdClosedCallback?.Invoke(Type);
        Load();
    }

    protected abstract AdResult ResultOfClosing();
    protected virtual void Load()
    {
        LogStep($"Loading {Name}. adUnitId={adUnitId}");
        format.Load(adUnitId);
    }

    protected virtual void Clear() => (_callback, Placement) = (null, null);

    protected void LogStep(string text)
    {
        if (manager.VerboseLogging) Log.Debug(text, LogTag);
    }

    /// <summary>Reports the result in the next frame, never from within an event of the network.</summary>
    protected void Answer(AdResult result)
    {
        LogStep($"Schedule {(result.Success ? "reward" : "failed")} on next frame");
        if (_callback is { } callback) runner.ExecuteNextFrame(() => callback(result));
        Clear();
    }
}

sealed class AppLovinInterstitialAdapter(AppLovinAdManager manager, CoroutineRunner runner, IAdFormat format, string adUnitId)
    : AdAdapter(manager, runner, format, adUnitId)
{
    protected override AdType Type => AdType.Interstitial;
    protected override string Name => "Interstitial";

    protected override AdResult ResultOfClosing() => new(true);
}
