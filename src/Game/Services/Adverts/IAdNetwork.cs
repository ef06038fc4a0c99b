namespace Corvane.Common.Ads;

/// <summary>The service that delivers adverts. It reports on the main thread.</summary>
public interface IAdNetwork
{
    /// <summary>Whether the player sees a video between the click and the reward.</summary>
    bool ShowsVideos { get; }
    IAdFormat Rewarded { get; }
    IAdFormat Interstitial { get; }

    void Initialize(AppLovinConfiguration settings, AdsConfiguration player, Action initialized);
    void ShowDebugger();
}

/// <summary>The adverts of one kind: one is loaded, then shown.</summary>
public interface IAdFormat
{
    IAdListener? Listener { get; set; }

    bool IsReady(string adUnitId);
    void Load(string adUnitId);
    void Show(string adUnitId, string? placement);
}

public readonly record struct AdError(int Code, string Message);

public interface IAdListener
{
    void OnLoaded(AdInfo ad);
    void OnLoadFailed(AdError problem);
    void OnDisplayed();
    void OnDisplayFailed(AdError problem);
    void OnClicked();
    void OnReceivedReward();
    void OnRevenuePaid(AdInfo ad);
    void OnHidden();
}

/// <summary>Used if there is no network: every video is over as soon as it begins, and counts as watched.</summary>
public sealed class NoAdNetwork : IAdNetwork
{
    public bool ShowsVideos => false;
    public IAdFormat Rewarded { get; } = new Format(AdType.RewardedVideo);
    public IAdFormat Interstitial { get; } = new Format(AdType.Interstitial);

    public void Initialize(AppLovinConfiguration settings, AdsConfiguration player, Action initialized) => initialized();
    public void ShowDebugger() { }

    sealed class Format(AdType type) : IAdFormat
    {
        public IAdListener? Listener { get; set; }

        public bool IsReady(string adUnitId) => true;
        public void Load(string adUnitId) => Listener?.OnLoaded(new("none", "none", adUnitId, type.ToString(), "USD", 0, "", null, ""));

        public void Show(string adUnitId, string? placement)
        {
            Listener?.OnDisplayed();
            Listener?.OnReceivedReward();
            Listener?.OnHidden();
        }
    }
}
