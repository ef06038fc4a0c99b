using Corvane.Common.Ads;

namespace Hollowmere.Ui;

/// <param name="VideoRewardType">The id of the video reward.</param>
/// <param name="AvailableFrom">The server time from which the video can be watched.</param>
/// <param name="IsDouble">Whether the button says "2x".</param>
/// <param name="IsAvailable">Returns whether the video would win anything now. If not, the button is disabled.</param>
/// <param name="OnAdStarted">Called with the time at which the player has asked for the video.</param>
/// <param name="CustomText">The translated text on the button.</param>
/// <param name="HideTimer">Whether the button shows no countdown while it waits.</param>
public record struct VideoStrategyParameters(
    int VideoRewardType, DateTime AvailableFrom, bool IsDouble, Func<bool>? IsAvailable, PresentationContext Context,
    Action<DateTime>? OnAdStarted = null, string? CustomText = null, bool HideTimer = false)
{
    public bool HideAdButton { get; set; }
}

public static class VideoButtonEvents
{
    public readonly record struct OnShowVideo(int Category, DateTime StartedAt) : IEvent;
    public readonly record struct OnVideoClosed(int Category, bool Success) : IEvent;
}

/// <summary>
/// The strategy for something that the player gets for watching a video. There is a waiting time between two videos. If the game shows no
/// videos, the button says that it is free.
/// </summary>
public sealed class VideoStrategy(VideoStrategyParameters parameters) : TimedBuyButtonStrategy(parameters.Context)
{
    const string DoubleText = "2x";

    readonly VideoRewardDefinition? _videoDefinition = Find(parameters);

    /// <summary>The button's text if the video is skipped, and nothing but the doubled reward is left to claim.</summary>
    public static string ClaimDoubled => $"{"GUI196".Translate()} {DoubleText}";

    public override bool OverrideEnabledState => true;

    bool ShowsVideo => Context.Ads.ShowsVideos && !parameters.HideAdButton;
    Sprite? Icon => ShowsVideo ? Button!.VideoSprite : null;

    string? Caption => parameters switch
    {
        { CustomText: { Length: > 0 } text } => text,
        { IsDouble: true } => DoubleText,
        _ => ShowsVideo ? null : "GUI040".Translate(),
    };

    public override void Init(BuyButtonBehaviour button)
    {
        base.Init(button);
        UpdateState();
        RegisterEvent<AdEvents.OnAdAvailable>(OnAdAvailable);
        RegisterEvent<VideoButtonEvents.OnShowVideo>(OnShowVideo);
    }

    public override void Dispose()
    {
        if (Button.Alive()) Button.VideoRivu.StopAndSendEventSafe("Disable");
        base.Dispose();
    }

    public override void OnButtonClick(Action<bool> onClick)
    {
        var (video, now) = (_videoDefinition!, Context.ServerTime);
        parameters.OnAdStarted?.Invoke(now);
        Context.EventAggregator.TriggerAsync(new VideoButtonEvents.OnShowVideo(video.Id, now));
        Context.Ads.ShowRewardedVideo(video, (rewarded, adShown, failReason) =>
        {
            Tell(rewarded, adShown, failReason);
            SetEnabled(false);                                           // before onClick, which may give the button a new task
            onClick(rewarded);
            Context.EventAggregator.TriggerAsync(new VideoButtonEvents.OnVideoClosed(video.Id, rewarded));
            Context.EventTracking.SendVideoAd(new(video.Placement, rewarded, adShown, failReason));
        });
    }

    protected override void UpdateState()
    {
        if (!Button.Alive()) return;
        var availableFrom = parameters.AvailableFrom > Context.Ads.NextAdAvailable ? parameters.AvailableFrom : Context.Ads.NextAdAvailable;
        SetEnabled(_videoDefinition != null && availableFrom <= Context.ServerTime);
        if (IsWaitingFor(availableFrom, showTimer: false) && !parameters.HideTimer) Button.SetContent(availableFrom, Icon);
    }

    static VideoRewardDefinition? Find(VideoStrategyParameters parameters)
    {
        var video = parameters.Context.Definitions.Find<VideoRewardDefinition>(parameters.VideoRewardType);
        if (string.IsNullOrEmpty(video?.Placement))
            Log.Error($"Invalid video reward definition for type '{parameters.VideoRewardType}'.", nameof(VideoStrategy));
        return video;
    }

    void SetEnabled(bool enable)
    {
        if (!Button.Alive()) return;
        enable = enable && parameters.IsAvailable?.Invoke() != false;
        Button.SetContent(Caption, Icon);
        Button.SetEnabled(enable);
        Button.VideoRivu.StopAndSendEventSafe(enable ? "Enable" : "Disable");
    }

    void Tell(bool rewarded, bool adShown, AdFailReason failReason)
    {
        if (!rewarded) Log.Error(failReason.ToString(), nameof(VideoStrategy));
        if (!rewarded || !adShown) Context.Notifications.ShowTranslated(rewarded ? "GUI647" : "GUI308");
    }

    void OnAdAvailable(AdEvents.OnAdAvailable e) => UpdateSoon(nameof(OnAdAvailable));

    /// <summary>Updates the button, since one video delays all others.</summary>
    void OnShowVideo(VideoButtonEvents.OnShowVideo e)
    {
        if (!Context.HasSkipAd()) UpdateSoon(nameof(OnShowVideo));
    }

    void UpdateSoon(string reason)
    {
        Log.Debug($"{reason}. Button: {Button}", nameof(VideoStrategy));
        Context.Scheduler!.ScheduleOnce(UpdateState, 0);
    }
}
