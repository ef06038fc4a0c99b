namespace Corvane.Common.Ads;

public enum AdType { RewardedVideo, Interstitial }

/// <summary>One advert, for reports of loads and revenue.</summary>
public sealed record AdInfo(
    string Platform, string AdSource, string AdUnit, string AdFormat, string Currency, double Revenue, string RevenuePrecision,
    string? Placement, string Country);

/// <summary>The game's access to adverts. Every request gets exactly one answer.</summary>
public interface IAds
{
    delegate void RewardedVideoCallback(bool rewarded, bool adShown, AdFailReason failReason);

    /// <param name="failReason">None if the advert was shown and closed.</param>
    delegate void InterstitialCallback(AdFailReason failReason);

    bool IsRewardedVideoAvailable { get; }

    /// <summary>No video is shown before this time.</summary>
    DateTime NextAdAvailable { get; }

    void Init();
    void ShowDebugger();
    void ShowRewardedVideo(IAdData adData, RewardedVideoCallback callback);
    void ShowInterstitial(IAdData adData, InterstitialCallback callback);
}

public interface IAdManagerAdapter
{
    void TrackEvent(string? placement, string action, int errorCode);
}
