/*
 * Adds the reward, a time limit and the pause between requests to the common course of an advert.
 * Show starts the pause and the time limit before it passes the request on. The network's reward
 * is noted in _hasBeenRewarded, and the advert's closing or the time limit turns that flag into
 * the result.
 */
namespace Corvane.Common.Ads;

/// <summary>
/// Shows videos for a reward, which the player has earned as soon as the network says so. Each request begins a pause before the next one.
/// The pause ends early when another video is loaded.
/// </summary>
sealed class AppLovinRewardedVideoAdapter(AppLovinAdManager manager, CoroutineRunner runner, IAdFormat format, string adUnitId)
    : AdAdapter(manager, runner, format, adUnitId)
{
    static readonly TimeSpan Grace = TimeSpan.FromSeconds(1);

    Routine? _adTimeoutCoroutine, _adAvailableCoroutine;
    bool _hasBeenRewarded;

    public DateTime NextAdAvailable { get; private set; }

    protected override AdType Type => AdType.RewardedVideo;
    protected override string Name => "Rewarded ad";

    public override void Show(string? placement, Action<AdResult> handler)
    {
        // A request during the pause is refused before Clear, so it leaves the timer and the
        // reward of an advert that is still running untouched.
        if (NextAdAvailable > Configuration.GetTime())
        {
            handler(new(false, AdFailReason.AdNotReady, 0, "Not available yet!"));
            return;
        }
        Clear();
        BeginPause();
        Manager.TrackEvent(placement, "Requested", 0);
        // The timer is set after Clear, which would stop it, and before the base call, since a
        // network may report the whole advert within its Show. A limit of 60 seconds fires after
        // 61.
        if (IsReady && Configuration.IsTimeoutEnabled)
            _adTimeoutCoroutine = Runner.ExecuteWithDelay(Configuration.TimeoutDuration + Grace, OnAdTimedOut);
        base.Show(placement, handler);
    }

    public override void Dispose()
    {
        base.Dispose();
        _adAvailableCoroutine?.Stop();
    }

    public override void OnLoaded(AdInfo ad)
    {
        Configuration.AdLoadedCallback?.Invoke(ad);
        base.OnLoaded(ad);
        RewardedVideoAvailabilityChanged();
    }

    public override void OnReceivedReward()
    {
        base.OnReceivedReward();
        Manager.TrackEvent(Placement, "Rewarded", 0);
        _hasBeenRewarded = true;
    }

    protected override AdResult ResultOfClosing()
    {
        LogStep($"Ad closed! rewarded: {_hasBeenRewarded}");
        return Result("Ad closed without reward.");
    }

    protected override void Load()
    {
        RewardedVideoAvailabilityChanged();
        base.Load();
    }

    protected override void Clear()
    {
        base.Clear();
        _adTimeoutCoroutine?.Stop();
        (_adTimeoutCoroutine, _hasBeenRewarded) = (null, false);
    }

    /// <summary>
    /// The reward alone decides success, so an advert that times out after its reward still counts,
    /// and one closed early does not.
    /// </summary>
    AdResult Result(string withoutReward) => _hasBeenRewarded ? new(true) : new(false, AdFailReason.Unknown, 0, withoutReward);

    void OnAdTimedOut()
    {
        LogStep("Ad timed out.");
        Answer(Result("Ad timed out without reward."));
    }

    void BeginPause()
    {
        // With no minimum time there is neither a pause nor a later call of AdAvailableCallback
        // from here.
        if (Configuration.MinTimeBetweenAds == TimeSpan.Zero) return;
        NextAdAvailable = Configuration.GetTime() + Configuration.MinTimeBetweenAds;
        _adAvailableCoroutine = Runner.ExecuteWithDelay(Configuration.MinTimeBetweenAds, DispatchOnAdAvailable);
    }

    void RewardedVideoAvailabilityChanged()
    {
        if (!IsReady) return;
        // The pending timer is stopped because availability is announced now. With a pause of 30
        // seconds begun at 12:00:00, a video loaded at 12:00:10 allows the next request at once,
        // not at 12:00:30.
        _adAvailableCoroutine?.Stop();
        (NextAdAvailable, _adAvailableCoroutine) = (DateTime.MinValue, null);
        DispatchOnAdAvailable();
    }

    void DispatchOnAdAvailable() => Configuration.AdAvailableCallback?.Invoke(NextAdAvailable <= Configuration.GetTime());
}
