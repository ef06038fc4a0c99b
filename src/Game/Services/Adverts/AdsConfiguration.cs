namespace Corvane.Common.Ads;

/// <summary>Who sees the adverts, and how the game hears of them.</summary>
public sealed class AdsConfiguration(string userId)
{
    public string UserId { get; } = userId;

    /// <summary>None leaves it to the consent platform.</summary>
    public bool? UserConsent { get; init; }

    /// <summary>Chooses the ad units.</summary>
    public string? Segment { get; init; }
    public Func<DateTime> GetTime { get; init; } = static () => Clock.Utc;
    public TimeSpan MinTimeBetweenAds { get; init; }

    /// <summary>After it a video that has not ended is answered all the same; zero waits for ever.</summary>
    public TimeSpan TimeoutDuration { get; init; }
    public bool IsTimeoutEnabled => TimeoutDuration != TimeSpan.Zero;

    /// <summary>Asked before every advert, which follows when it calls back.</summary>
    public Action<Action> CheckTrackingAuthorizationCallback { get; init; } = static show => show();
    public Action<AdInfo>? AdImpressionInfoCallback { get; init; }
    public Action<AdInfo>? AdLoadedCallback { get; init; }

    /// <summary>Placement, action and error code.</summary>
    public Action<string, string, int>? EventTrackingCallback { get; init; }
    public Action<bool>? AdAvailableCallback { get; init; }
    public Action<AdType>? AdOpenedCallback { get; init; }
    public Action<AdType>? AdClosedCallback { get; init; }

    /// <summary>False while an advert opens.</summary>
    public Action<bool>? UserInteractionCallback { get; init; }
}

/// <summary>What a build knows of its advert network.</summary>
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
