namespace Corvane.Common.Ads;

/// <summary>Why an advert was not shown.</summary>
public enum AdFailReason
{
    None = 0,
    Unknown = 1,
    NoAdsToShow = 2,
    NoInternetConnection = 3,
    AdNotReady = 4,
}

/// <summary>What an advert is shown for.</summary>
public interface IAdData
{
    string? Placement { get; }

    /// <summary>Whether a video that could not be shown for this reason is rewarded all the same.</summary>
    bool RewardWhenFailed(AdFailReason failReason);
}
