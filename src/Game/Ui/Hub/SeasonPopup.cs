namespace Hollowmere.Ui;

public static class SeasonTabs
{
    public const string Info = "season_info";
    public const string Milestones = "season_milestones";
    public const string LeagueLeaderboard = "league_leaderboard";
    public const string GlobalLeaderboard = "global_leaderboard";
}

/// <param name="InitialTab">The page to show; null lets the popup choose.</param>
/// <param name="OnClose">Called when the popup closes.</param>
[PopupData(PopupIds.Season)]
public readonly record struct SeasonParameters(string? InitialTab, Action? OnClose);

/// <summary>The season: what it is about, the track of its phase, and the boards of the guilds.</summary>
public sealed class SeasonPopup : ActivityPopup<SeasonParameters>
{
    [Wire] Image _windowPicture = null!;

    SeasonData _season = null!;

    protected override ITimedActivity Subject => _season;
    protected override string ExpiredLocaKey => "DYN049";

    ISeasonModel Seasons => Context.GetModel<ISeasonModel>();

    protected override void Init()
    {
        if (Seasons.Current == null)
        {
            CloseSelf();
            return;
        }
        _season = Seasons.Current;
        Context.Assets.LoadSprite(_windowPicture, _season.Definition.Presentation.HudSpriteId);
        Build(CurrentTab ?? Parameters.InitialTab);
        RegisterEvent<SeasonEvents.OnPhaseChanged>(OnChanged);
        RegisterEvent<CompetitionEvents.OnCompetitionAdded>(OnChanged);
    }

    /// <summary>Returns the track or, for a player who hasn't seen one yet, the page that tells what the season is about.</summary>
    protected override string? GetDefaultTab() =>
        HasContent(SeasonTabs.Milestones) && Context.Storage.Load(StorageKeys.LastSeenSeasonMilestones, PhaseId.Empty) != PhaseId.Empty
            ? PreferNews(SeasonTabs.Milestones)
            : SeasonTabs.Info;

    protected override void InitTab(PopupTab tab)
    {
        (tab as SeasonInfoTab)?.Init(_season);
        (tab as MilestonesTab)?.Init(Tracks());
        if (tab is not LeaderboardTab board) return;
        var competition = CompetitionOf(tab);
        // The next phase's competition arrives some seconds after the last one has expired. Until then, the open page keeps the old board.
        board.Init(competition ?? (CurrentTab == tab.TabId ? board.TimedActivity as CompetitionData : null));
        Join(competition);
    }

    protected override void InitHeader(PopupTab tab)
    {
        ShowHeader(_season, (tab as LeaderboardTab)?.TimedActivity ?? (tab as MilestonesTab)?.Parameters.TimedActivity ?? _season);
        Standing.Init(_season, CompetitionOf(tab), showsRules: tab.TabId != SeasonTabs.LeagueLeaderboard);
        Standing.ShowDescription(tab is not SeasonInfoTab);
    }

    /// <summary>Returns the season's own help for the page or, without one, the page's.</summary>
    protected override int GetInfoId(PopupTab tab) =>
        _season.Definition.Presentation.GetInfo(tab.TabId) is not 0 and var own ? own : base.GetInfoId(tab);

    protected override void OnClose()
    {
        base.OnClose();
        Parameters.OnClose?.Invoke();
    }

    CompetitionData? CompetitionOf(PopupTab tab) => Context.GetModel<ICompetitionModel>()
        .Find(ContentCategory.Guild, tab.TabId == SeasonTabs.GlobalLeaderboard ? CompetitionScope.Global : CompetitionScope.Group);

    MilestonesTabParameters Tracks()
    {
        if (Seasons.CurrentPhase is not { } phase) return MilestonesTabParameters.CreateEmpty(_season.Definition.Presentation);
        var milestones = Context.GetModel<IMilestoneModel>();
        return new(milestones.ById(phase.RewardPasses.PremiumId), milestones.ById(phase.RewardPasses.FreeId),
            _season.Definition.Presentation,
            new(Context, null), phase);
    }

    void OnChanged<TEvent>(TEvent e) => ScheduleOnNextTick(Rebuild);

    void Rebuild()
    {
        if (!Object.ActiveInTree) return;
        if (_season.Activity.HasExpired(Context.ServerTime)) OnExpired();     // this season is over, and the change belongs to the next one
        else Renew();
    }
}
