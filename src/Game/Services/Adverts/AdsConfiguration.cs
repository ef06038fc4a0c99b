namespace Corvane.Common.Ads;

/// <summary>The player's data for the advert network, and the callbacks of the game.</summary>
public sealed class AdsConfiguration
{
    AdsConfiguration(string userId) => UserId = userId;

    public string UserId { get; }

    /// <summary>Whether the player has given their consent; null if the consent platform decides that.</summary>
    public bool? UserConsent { get; private set; }

    /// <summary>The segment of players to which this player belongs. It decides which ad units are used.</summary>
    public string? Segment { get; private set; }
    public Func<DateTime> GetTime { get; private set; } = static () => Clock.Utc;
    public TimeSpan MinTimeBetweenAds { get; private set; }

    /// <summary>The time after which a request for a video is answered even if the video has not ended; zero for no limit.</summary>
    public TimeSpan TimeoutDuration { get; private set; }
    public bool IsTimeoutEnabled => TimeoutDuration != TimeSpan.Zero;

    /// <summary>Called before every advert, which is shown when the callback is invoked.</summary>
    public Action<Action> CheckTrackingAuthorizationCallback { get; private set; } = static show => show();
    public Action<AdInfo>? AdImpressionInfoCallback { get; private set; }
    public Action<AdInfo>? AdLoadedCallback { get; private set; }

    /// <summary>Called with the placement, the action and an error code when something happens to an advert.</summary>
    public Action<string, string, int>? EventTrackingCallback { get; private set; }
    public Action<bool>? AdAvailableCallback { get; private set; }
    public Action<AdType>? AdOpenedCallback { get; private set; }
    public Action<AdType>? AdClosedCallback { get; private set; }

    /// <summary>Enables or disables the player's input. It is disabled while an advert opens.</summary>
    public Action<bool>? UserInteractionCallback { get; private set; }

    /// <summary>Puts a configuration together. Each operation returns the builder.</summary>
    public sealed class Builder(string userId)
    {
        readonly AdsConfiguration _configuration = new(userId);

        public AdsConfiguration Build() => _configuration;

        public Builder WithUserConsent(bool? consent) => With(one => one.UserConsent = consent);
        public Builder WithSegment(string? segment) => With(one => one.Segment = segment);
        public Builder WithTimeProvider(Func<DateTime> getTime) => With(one => one.GetTime = getTime);
        public Builder WithMinTimeBetweenAds(TimeSpan time) => With(one => one.MinTimeBetweenAds = time);
        public Builder WithTimeoutDuration(TimeSpan time) => With(one => one.TimeoutDuration = time);
        public Builder WithAdImpressionCallback(Action<AdInfo> callback) => With(one => one.AdImpressionInfoCallback = callback);
        public Builder WithAdLoadedCallback(Action<AdInfo> callback) => With(one => one.AdLoadedCallback = callback);
        public Builder WithEventTrackingCallback(Action<string, string, int> callback) => With(one => one.EventTrackingCallback = callback);
        public Builder WithAdAvailableCallback(Action<bool> callback) => With(one => one.AdAvailableCallback = callback);
        public Builder WithUserInteractionCallback(Action<bool> callback) => With(one => one.UserInteractionCallback = callback);

        public Builder WithCheckTrackingAuthorizationCallback(Action<Action> callback) =>
            With(one => one.CheckTrackingAuthorizationCallback = callback);

        public Builder WithAdOpenedAndClosedCallbacks(Action<AdType> opened, Action<AdType> closed) =>
            With(one => (one.AdOpenedCallback, one.AdClosedCallback) = (opened, closed));

        Builder With(Action<AdsConfiguration> set)
        {
            set(_configuration);
            return this;
        }
    }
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

    /// <summary>Returns the ad unit of a segment. Segments without a unit of their own use the first one.</summary>
    static string? Choose(List<AdUnitId> units, string? segment) =>
        units.Find(unit => unit.Segment == segment)?.Id ?? units.FirstOrDefault()?.Id;
}

[Wire]
public sealed class AdUnitId
{
    public string Segment { get; set; } = "";
    public string? Id { get; set; }
}
