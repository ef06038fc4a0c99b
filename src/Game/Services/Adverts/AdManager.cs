/*
 * Connects the game to its adverts. Init builds an AppLovinAdManager whose callbacks lead back
 * into the game's events, tracking, sound and input, and the show methods pass requests on to it.
 * Without an advert configuration _ads stays null, and requests are answered at once with
 * AdNotReady, except videos that the player may skip. Whether an interstitial is due is a separate
 * question, which callers settle through CheckInterstitialConditions or
 * GetInterstitialPlacementLock, because ShowInterstitial doesn't check it.
 */
using Corvane.Common.Ads;

namespace Hollowmere.Presentation;

public static class AdEvents
{
    public readonly record struct OnAdAvailable(bool Available) : IEvent;
    public readonly record struct OnOfferWallAvailable(bool Available) : IEvent;
}

public interface IAdManager : IAds
{
    /// <summary>Whether videos are shown. If not, the reward follows the click at once, and no button should promise a video.</summary>
    bool ShowsVideos { get; }

    /// <summary>Whether the player gets adverts between places at all.</summary>
    bool HasInterstitialFeature();
    bool CheckInterstitialConditions();
    void CheckAndShowAdRemovalPopup();
}

/// <summary>
/// Gives access to all adverts. Videos are shown when the player asks for them, interstitials between two places when the server has
/// scheduled one.
/// </summary>
public sealed class AdManager : ManagerBase, IAdManager
{
    static readonly TimeSpan MinTimeBetweenAds = TimeSpan.FromSeconds(30);

    AppLovinAdManager? _ads;

    public bool ShowsVideos => PlatformServices.Current.AdNetwork.ShowsVideos;
    public bool IsRewardedVideoAvailable => _ads?.IsRewardedVideoAvailable == true;
    /// <summary>
    /// Without an advert manager this is the earliest possible date, so a comparison with the
    /// current time finds no waiting time.
    /// </summary>
    public DateTime NextAdAvailable => _ads?.NextAdAvailable ?? DateTime.MinValue;

    IInterstitialAdModel Interstitials => Context.GetModel<IInterstitialAdModel>();

    public override void Init()
    {
        if (Context.AppConfig.GetConfiguration<AppLovinConfiguration>() is not { } settings)
        {
            Log.Warning("The advert configuration is missing.", nameof(AdManager));
            return;
        }
        _ads = new(CreateConfiguration(), settings, PlatformServices.Current.AdNetwork);
        _ads.Init();
    }

    public override void Dispose()
    {
        _ads?.Dispose();
        base.Dispose();
    }

    public void ShowDebugger() => _ads?.ShowDebugger();

    public void ShowRewardedVideo(IAdData adData, IAds.RewardedVideoCallback callback)
    {
        // The skip is tested before _ads, so it succeeds even without an advert configuration. If
        // _ads is null, the advert's own data decides through RewardWhenFailed whether the player
        // still gets the reward.
        if (Context.HasSkipAd())
        {
            TrackEvent(adData.Placement, "Skipped", 0);
            callback(true, true, AdFailReason.None);
        }
        else if (_ads != null) _ads.ShowRewardedVideo(adData, callback);
        else callback(adData.RewardWhenFailed(AdFailReason.AdNotReady), false, AdFailReason.AdNotReady);
    }

    public void ShowInterstitial(IAdData adData, IAds.InterstitialCallback callback)
    {
        // Tracked before _ads is tested, so a request that fails for lack of an advert manager is
        // counted too.
        TrackEvent(adData.Placement, "Trigger", 0);
        if (_ads != null) _ads.ShowInterstitial(adData, callback);
        else callback(AdFailReason.AdNotReady);
    }

    public bool HasInterstitialFeature() => Context.HasFeature(Feature.InterstitialAds) && Interstitials.ShouldShowMenuBanner();
    public bool CheckInterstitialConditions() => Interstitials.ShouldShowInterstitialAd() && HasInterstitialFeature();

    /// <summary>
    /// Null means that no interstitial is due at the moment of the call, so callers must expect it.
    /// </summary>
    public ILock? GetInterstitialPlacementLock(string placement) =>
        CheckInterstitialConditions() ? new InterstitialLock(Context, this, placement) : null;

    public void CheckAndShowAdRemovalPopup()
    {
        var remindsAt = Context.GetModel<IReminderModel>().GetTime(new(ReminderCategory.AdRemoval));
        // If remindsAt is null, the comparison is false, and the negation makes the method return
        // without a popup.
        if (!HasInterstitialFeature() || !(remindsAt < Context.ServerTime)) return;
        // Accepted before the popup opens, so this doesn't depend on what the player does there.
        Context.ProcessCommand(new AcceptReminderInput(new ReminderId(ReminderCategory.AdRemoval)));
        Context.Popups.Open(new AdRemovalParameters());
    }

    /// <summary>
    /// The player's id, segment, consent and timeout are read once, during Init, and later changes
    /// don't reach the configuration; the time is asked for anew through its callback. The timeout
    /// needs both settings: EnableTimeout 1 with a duration of 20 gives 20 seconds, while any other
    /// EnableTimeout gives zero, which turns the limit off.
    /// </summary>
    AdsConfiguration CreateConfiguration() =>
        new AdsConfiguration.Builder(Context.GetModel<IPlayerModel>().Id!)
            .WithUserConsent(Context.AppConfig.RequireConsent ? null : true)
            .WithSegment(Context.GetModel<IAdSettingModel>().SegmentName)
            .WithTimeProvider(() => Context.ServerTime)
            .WithMinTimeBetweenAds(MinTimeBetweenAds)
            .WithTimeoutDuration(TimeSpan.FromSeconds(
                Setting(GameSettingKey.EnableTimeout).Get(0) == 1 ? Setting(GameSettingKey.TimeoutDuration).Get(0f) : 0))
            .WithCheckTrackingAuthorizationCallback(Context.TrackingAuthorization.CheckTrackingAuthorization)
            .WithAdImpressionCallback(OnImpression)
            .WithAdLoadedCallback(ad => Context.EventTracking.Send(new VideoAdLoad(ad)))
            .WithEventTrackingCallback(TrackEvent)
            .WithAdAvailableCallback(available => TriggerEventAsync(new AdEvents.OnAdAvailable(available)))
            .WithAdOpenedAndClosedCallbacks(type => SetOverlay(type, isOpen: true), type => SetOverlay(type, isOpen: false))
            .WithUserInteractionCallback(SetUserInteractions)
            .Build();

    GameSettingDefinition Setting(string key) => Context.Definitions.GetSetting("ads", key);

    void TrackEvent(string? placement, string action, int errorCode) =>
        Context.EventTracking.Send(new VideoAdStateEvent(placement, action, errorCode));

    void OnImpression(AdInfo ad)
    {
        // An empty currency selects the overload that takes none. AppsFlyer gets the whole AdInfo
        // in both cases.
        if (ad.Currency == "") Context.Analytics.SendAdImpression(ad.Platform, ad.AdSource, ad.AdUnit, ad.AdFormat, ad.Revenue);
        else Context.Analytics.SendAdImpression(ad.Platform, ad.AdSource, ad.AdUnit, ad.AdFormat, ad.Currency, ad.Revenue);
        Context.GetManager<AppsFlyerManager>()!.SendAdImpression(ad);
    }

    /// <summary>
    /// Opening and closing must come in pairs, since the mute stays on until a call with isOpen
    /// false.
    /// </summary>
    void SetOverlay(AdType type, bool isOpen)
    {
        if (ShowsVideos)
        {
            Context.Music.SetAdOverlayMute(isOpen);
            Context.Sounds.SetAdOverlayMute(isOpen);
        }
        // Stands outside the test of ShowsVideos, so the model learns of the start and end of an
        // interstitial even where no sound is muted.
        if (type == AdType.Interstitial) Context.ProcessCommand(isOpen ? new InterstitialAdStartInput() : new InterstitialAdEndInput());
    }

    void SetUserInteractions(bool allowed)
    {
        if (allowed) Context.Input.EnableUserInteractions();
        else Context.Input.DisableUserInteractions();
    }
}

public sealed partial class PresentationContext
{
    public IAdManager Ads => GetManager<AdManager>()!;
}
