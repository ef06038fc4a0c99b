namespace Corvane.Common.Ads;

/// <summary>The player's data for the advert network, and the callbacks of the game.</summary>
public sealed class AdsConfiguration(string userId)
{
    public string UserId { get; } = userId;

    /// <summary>Null leaves it to the consent platform.</summary>
    public bool? UserConsent { get; init; }

    /// <summary>Chooses the ad units.</summary>
    public string? Segment { get; init; }
    public Func<DateTime> GetTime { get; init; } = static () => Clock.Utc;
    public TimeSpan MinTimeBetweenAds { get; init; }

    /// <summary>The time after which a request for a video is answered even if the video has not ended; zero for no limit.</summary>
    public TimeSpan TimeoutDuration { get; init; }
    public bool IsTimeoutEnabled => TimeoutDuration != TimeSpan.Zero;

    /// <summary>Called before every advert, which is shown when the callback is invoked.</summary>
    public Action<Action> CheckTrackingAuthorizationCallback { get; init; } = static show => show();
    public Action<AdInfo>? AdImpressionInfoCallback { get; init; }
    public Action<AdInfo>? AdLoadedCallback { get; init; }

    /// <summary>Placement, action and error code.</summary>
    public Action<string, string, int>? EventTrackingCallback { get; init; }
    public Action<bool>? AdAvailableCallback { get; init; }
    public Action<AdType>? AdOpenedCallback { get; init; }
    public Action<AdType>? AdClosedCallback { get; init; }

    /// <summary>Enables or disables the player's input. It is disabled while an advert opens.</summary>
    public Action<bool>? UserInteractionCallback { get; init; }
}

/// <summary>The settings of a build for its advert network.</summary>
[Wire]
public sealed class AppLovinConfiguration : DataAsset
{
    public string SdkKey { get; set; } = "";
    public bool VerboseLogging { get; set; }
    public List<AdUnitId> RewardedAdUnits { get; set; } = [];
    public List<AdUnitId> InterstitialAdUnits { get; set; } = [];

    public string? GetRewardedAdUnitId(string? segment) => Choose(RewardedAdUnits, segment);
    public string? GetInterstitialAdUnitId(string? segment) => Choose(InterstitialAdUnits, segment);

    /// <summary>The first unit serves every segment without its own.</summary>
    static string? Choose(List<AdUnitId> units, string? segment) =>
        units.Find(unit => unit.Segment == segment)?.Id ?? units.FirstOrDefault()?.Id;
}

[Wire]
public sealed class AdUnitId
{
    public string Segment { get; set; } = "";
    public string? Id { get; set; }
}
