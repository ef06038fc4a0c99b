namespace Hollowmere.Models.Adverts;

public sealed class InterstitialAdSessionData
{
    public bool ShowMenuBanner { get; set; }

    /// <summary>When the next advert is due; null if there is none.</summary>
    public DateTime? ScheduledAt { get; set; }
}

public interface IInterstitialAdModel : IReadOnlyModel
{
    bool ShouldShowInterstitialAd();

    /// <summary>Whether the player gets adverts between two screens at all.</summary>
    bool ShouldShowMenuBanner();
}

/// <summary>Knows when the next advert between two screens is due. The server schedules it after each advert.</summary>
[Model("interstitial_ad")]
public sealed class InterstitialAdModel : ModelBase<InterstitialAdSessionData>, IInterstitialAdModel
{
    bool _showMenuBanner;
    DateTime? _scheduledAt;

    protected override void Init(InterstitialAdSessionData? initialData) =>
        (_showMenuBanner, _scheduledAt) = (initialData?.ShowMenuBanner ?? false, initialData?.ScheduledAt);

    public override InterstitialAdSessionData Export() => new() { ShowMenuBanner = _showMenuBanner, ScheduledAt = _scheduledAt };
    public bool ShouldShowInterstitialAd() => _scheduledAt <= Context.ServerTime;
    public bool ShouldShowMenuBanner() => _showMenuBanner;
    public void Update(DateTime? scheduledAt) => _scheduledAt = scheduledAt;
    public void UpdateShowMenuBanner(bool showMenuBanner) => _showMenuBanner = showMenuBanner;
}

public sealed class InterstitialAdScheduleData : ICommandData
{
    public DateTime? ScheduledAt { get; set; }
}

[BackendCommand("InterstitialAd:Schedule")]
public sealed class InterstitialAdSchedule : BackendCommandBase<GameModelContext, InterstitialAdScheduleData>
{
    protected override void Execute(InterstitialAdScheduleData data) => Context.Get<InterstitialAdModel>().Update(data.ScheduledAt);
}

public sealed record InterstitialAdStartInput : ICommandInputData;

/// <summary>Clears the schedule, so that there is no second advert before the server schedules it.</summary>
[Command]
public sealed class InterstitialAdStartCommand : CommandBase<GameModelContext, InterstitialAdStartInput>
{
    protected override ICommandOutputData Execute(InterstitialAdStartInput input)
    {
        Context.Get<InterstitialAdModel>().Update(null);
        return CommandOutput.Client;
    }
}

public sealed record InterstitialAdEndInput : ICommandInputData;

[Command("InterstitialAd:End")]
public sealed class InterstitialAdEndCommand : EmptyCommand<GameModelContext, InterstitialAdEndInput>;
