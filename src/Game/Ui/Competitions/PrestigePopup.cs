namespace Hollowmere.Ui;

/// <param name="Data">The prestige shown.</param>
/// <param name="InitialTab">The page that is shown first; null for the usual one.</param>
/// <param name="OnClose">Called when the popup closes.</param>
[PopupData(PopupIds.Prestige)]
public sealed record PrestigeParameters(PrestigeData Data, string? InitialTab, Action? OnClose);

/// <summary>Shows a prestige's track of rewards and, to players at the last level, the leaderboard of all players there.</summary>
public sealed class PrestigePopup : ActivityPopup<PrestigeParameters>
{
    [Wire] PrestigeInfoButtonBehaviour _help = null!;

    protected override ITimedActivity Subject => Prestige;
    protected override string ExpiredLocaKey => "GUI918";

    PrestigeData Prestige => Parameters.Data;

    protected override void Init()
    {
        var competition = Prestige.Ranked(Context);
        if (competition == null && Prestige.PrestigeType == PrestigeCategory.LAST_LEVEL)
            Log.Error($"Could not find active competition for prestige id={Prestige.DefinitionId}", "Prestige");
        Join(competition);
        _help.Init(Prestige);
        Build(CurrentTab ?? Parameters.InitialTab);
    }

    protected override string? GetDefaultTab() => PreferNews(PrestigeTabs.Rewards);

    protected override void InitTab(PopupTab tab)
    {
        (tab as PrestigeInfoTab)?.Init(Prestige);
        (tab as LeaderboardTab)?.Init(Prestige.Ranked(Context));
        (tab as MilestonesTab)?.Init(new(null, Context.GetModel<IMilestoneModel>().ById(Prestige.RewardPasses.FreeId),
            Prestige.PresentationData, new(Context, ReopenRewards), Prestige));
    }

    protected override void InitHeader(PopupTab tab)
    {
        base.InitHeader(tab);
        if (Prestige.Activity.HasEnded(Context.ServerTime)) TimeLeft.Init(Prestige.Activity.ExpiresAt, textPrefix: "GUI901".Translate());
        Standing.ShowDescription(tab is not PrestigeInfoTab);
    }

    /// <summary>Leads back to the track from the turntable.</summary>
    void ReopenRewards() => UpdateSelf(Parameters with { InitialTab = PrestigeTabs.Rewards });

    protected override void OnClose()
    {
        base.OnClose();
        Context.GameNotifications.MarkAsSeen(Notification.PrestigeStarted + Prestige.PrestigeType);
        Parameters.OnClose?.Invoke();
    }
}
