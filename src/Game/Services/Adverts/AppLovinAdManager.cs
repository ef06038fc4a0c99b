/*
 * Puts a single answer behind each advert request, whatever the network reports. Init makes the
 * runner and starts the network, which calls CreateAdapters when it is ready; until then both
 * adapters are null and a request is answered with AdNotReady. ShowRewardedVideo and
 * ShowInterstitial both go through Show, which waits for the tracking authorization, blocks the
 * player's input, hands the request to the adapter and translates its result. The block is ended
 * by the result or by a timer, whichever comes first, and _block is the state they share.
 */
using System.Net.NetworkInformation;

namespace Corvane.Common.Ads;

/// <summary>Starts the advert network, and turns what it reports into the answers that the game waits for.</summary>
public sealed class AppLovinAdManager(AdsConfiguration config, AppLovinConfiguration pluginConfiguration, IAdNetwork network)
    : IAds, IAdManagerAdapter, IDisposable
{
    const string LogTag = nameof(AppLovinAdManager);
    const int NoFill = 204, LoadFailed = -5001, NetworkError = -1000, NetworkTimeout = -1001, NoNetwork = -1009;

    /// <summary>After this time the player's input is enabled again, even if the network never answers.</summary>
    static readonly TimeSpan LongestBlock = TimeSpan.FromSeconds(3);

    AppLovinRewardedVideoAdapter? _rewardedVideoAdapter;
    AppLovinInterstitialAdapter? _interstitialAdapter;
    CoroutineRunner _runner = null!;
    /// <summary>
    /// The timer of the present block. Null means that this class is not blocking the input.
    /// </summary>
    Routine? _block;

    public AdsConfiguration Configuration => config;

    /// <summary>Whether each step of an advert is logged, and not only failures.</summary>
    public bool VerboseLogging => pluginConfiguration.VerboseLogging;
    public bool IsRewardedVideoAvailable => _rewardedVideoAdapter?.IsReady == true;
    public bool IsInterstitialAvailable => _interstitialAdapter?.IsReady == true;
    /// <summary>
    /// Without an adapter this is the earliest possible time: there is no pause to wait for, but
    /// also no video.
    /// </summary>
    public DateTime NextAdAvailable => _rewardedVideoAdapter?.NextAdAvailable ?? DateTime.MinValue;

    /// <summary>
    /// The order of the cases matters. Code 0 comes first, so a success stays None even offline.
    /// The connection is tested next and outweighs the code: 204 gives NoInternetConnection
    /// offline, but NoAdsToShow online.
    /// </summary>
    public static AdFailReason GetVideoAdFailReason(int errorCode) => errorCode switch
    {
        0 => AdFailReason.None,
        _ when !NetworkInterface.GetIsNetworkAvailable() => AdFailReason.NoInternetConnection,
        NoFill or LoadFailed => AdFailReason.NoAdsToShow,
        NetworkError or NetworkTimeout or NoNetwork => AdFailReason.NoInternetConnection,
        _ => AdFailReason.Unknown,
    };

    public void Init()
    {
        if (VerboseLogging) Log.Debug("Initializing AppLovin...", LogTag);
        // The runner must exist before the network starts, because a network such as NoAdNetwork
        // calls CreateAdapters within Initialize, and the adapters receive the runner.
        _runner = CoroutineRunner.Create();
        network.Initialize(pluginConfiguration, config, CreateAdapters);
    }

    public void ShowDebugger() => network.ShowDebugger();

    public void ShowRewardedVideo(IAdData adData, IAds.RewardedVideoCallback callback) =>
        Show("VideoAd", _rewardedVideoAdapter, adData, (shown, reason) => callback(shown || adData.RewardWhenFailed(reason), shown, reason));

    public void ShowInterstitial(IAdData adData, IAds.InterstitialCallback callback) =>
        Show("Interstitial", _interstitialAdapter, adData, (_, reason) => callback(reason));

    public void TrackEvent(string? placement, string action, int errorCode)
    {
        if (!string.IsNullOrEmpty(placement)) config.EventTrackingCallback?.Invoke(placement, action, errorCode);
    }

    public void Dispose()
    {
        _rewardedVideoAdapter?.Dispose();
        _interstitialAdapter?.Dispose();
        if (_runner.Alive()) EngineObject.Destroy(_runner.Object);
    }

    void CreateAdapters()
    {
        // A null or empty id for the player's segment leaves the adapter null, which turns this
        // kind of advert off. The field is set before Begin runs, so callbacks that Begin sets off
        // already see the adapter.
        if (pluginConfiguration.GetRewardedAdUnitId(config.Segment) is { Length: > 0 } rewarded)
            (_rewardedVideoAdapter = new(this, _runner, network.Rewarded, rewarded)).Begin();
        if (pluginConfiguration.GetInterstitialAdUnitId(config.Segment) is { Length: > 0 } interstitial)
            (_interstitialAdapter = new(this, _runner, network.Interstitial, interstitial)).Begin();
    }

    void Show(string kind, AdAdapter? adapter, IAdData adData, Action<bool, AdFailReason> answer) => config.CheckTrackingAuthorizationCallback(() =>
    {
        if (adapter == null)
        {
            answer(false, AdFailReason.AdNotReady);
            return;
        }
        if (network.ShowsVideos) BlockUserInteractions();
        adapter.Show(adData.Placement, result =>
        {
            // A reason given by the adapter is kept, for instance AdNotReady with code 0 during a
            // pause. Otherwise the code decides, and 0 gives None.
            var reason = result.Reason == AdFailReason.None ? GetVideoAdFailReason(result.ErrorCode) : result.Reason;
            if (!result.Success)
                Log.Warning(
                    $"{kind} failed. placement: {adData.Placement}. rewarded: {adData.RewardWhenFailed(reason)}. code: {result.ErrorCode}. "
                    + $"reason {reason}. message: {result.ErrorMessage}",
                    LogTag);
            // Input is enabled before the answer, so that a callback which blocks it again is not
            // undone here.
            EnableUserInteractions();
            answer(result.Success, reason);
        });
    });

    void BlockUserInteractions()
    {
        config.UserInteractionCallback?.Invoke(false);
        _block?.Stop();
        // The old timer is stopped first, or it would end this newer block too early.
        _block = _runner.ExecuteWithDelay(LongestBlock, EnableUserInteractions);
    }

    /// <summary>Ends the blocking of the player's input. Only once for each block, since something else may block it afterwards.</summary>
    void EnableUserInteractions()
    {
        // A result that arrives after the timer has fired finds null here, and so does not enable
        // the input a second time.
        if (_block == null) return;
        _block.Stop();
        _block = null;
        config.UserInteractionCallback?.Invoke(true);
    }
}
