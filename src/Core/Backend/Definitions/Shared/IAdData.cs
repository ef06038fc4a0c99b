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

    /// <summary>Whether the player is rewarded even though the video could not be shown for this reason.</summary>
    bool RewardWhenFailed(AdFailReason failReason);
}
