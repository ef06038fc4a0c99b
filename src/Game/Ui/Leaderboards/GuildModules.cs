namespace Hollowmere.Ui;

/// <summary>
/// Shows the ranks of a board of guilds only to players who are in a guild. If that is too small to win anything, a line above the ranks
/// says so.
/// </summary>
public sealed class LeaderboardGuildModule : LeaderboardModule
{
    [Wire] CompetitionGuildCheckOptions _checkOptions = CompetitionGuildCheckOptions.MembersCount;
    [Wire] LeaderboardSettings _settings = null!;

    CompetitionData Competition => (CompetitionData)Parameters.TimedActivity!;

    public override bool HasContent() => Competition.EnrolledAt != null || !Competition.Activity.HasEnded(Context.ServerTime);

    public override void Refresh(List<LeaderboardElementData> boardData)
    {
        if (Competition.CheckGuildRequirements(Context.GameModel, _checkOptions).GetErrorLoca() is { } reason)
            boardData.Add(Leaderboard.Row(0, new SeparatorElementContent(reason.Translate()) { ImageColor = _settings.DemoteColor }));
        else if (Competition.Activity.IsPlayable(Context.ServerTime) && Competition.Progress is not { Progress: > 0 })
            boardData.Add(Leaderboard.Row(0, new SeparatorElementContent("league.earn_share".Translate())));
    }

    protected override void OnShow(ref LeaderboardState state)
    {
        bool isEnrolled = Competition.CheckGuildEnrollment(
            BoardId, Context.GameModel, out string? reason, out bool isPending, _checkOptions);
        state.IsPending |= isPending;
        if (!isEnrolled) state.Refuse(reason);
    }
}

/// <summary>
/// The head of a league's board, with the league of the player's guild. Marks the guilds that will be promoted or demoted, and adds the
/// lines that separate them from the others.
/// </summary>
public sealed class LeaderboardLeagueModule : LeaderboardModule
{
    [Wire] Image _headerImage = null!, _leagueIcon = null!;
    [Wire] Text _leagueText = null!, _rulesText = null!;
    [Wire] Button _leaguesInfoButton = null!, _leagueCompetitionInfoButton = null!;
    [Wire] LeaderboardSettings _settings = null!;

    public override void Refresh(List<LeaderboardElementData> boardData)
    {
        if (Context.Guild.League is not { } league) return;
        int guilds = boardData.Count(static row => row.Progress?.GuildId != null);
        if (guilds < Context.Definitions.GetSetting("guild", GameSettingKey.GuildCompetitionMinBracketSize).Get(0))
        {
            boardData.Add(Leaderboard.Row(0, new SeparatorElementContent("GLD189".Translate())));
            return;
        }
        var content = new LeagueElementContent(guilds);
        for (int i = 0; i < boardData.Count; i++)
            if (boardData[i].Progress is { GuildId: not null }) boardData[i] = boardData[i] with { Content = content };
        if (league.PromoteCount > 0)
            AddLine(league.PromoteCount, new("GLD170".Translate(league.PromoteCount), _settings.SeparatorSprite)
                { ImageColor = _settings.PromoteColor });
        if (league.DemoteCount > 0)
            AddLine(guilds - league.DemoteCount, new("GLD171".Translate(league.DemoteCount), _settings.SeparatorSprite)
                { ImageColor = _settings.DemoteColor, Flip = FlipOptions.Vertical });

        void AddLine(int below, SeparatorElementContent line) => boardData.Add(Leaderboard.Row(below * Step + 1, line));
    }

    protected override void OnInit()
    {
        _leaguesInfoButton.SetOnClickListener(OnLeagueInfoClicked);
        _leagueCompetitionInfoButton.SetOnClickListener(OnLeagueCompetitionInfoClicked);
    }

    /// <summary>Lets the board wait until the league of a new guild is known.</summary>
    protected override void OnShow(ref LeaderboardState state)
    {
        state.IsPending |= Context.GetModel<IGuildModel>().Current is { League.LeagueId: 0 };
        RegisterEvent<GuildEvents.OnGuildUpdated>(OnGuildUpdated);
        Context.Assets.LoadSprite(_headerImage, Parameters.TimedActivity?.Presentation().EventHubSpriteId);
        var league = Context.Guild.League;
        Context.Assets.LoadSprite(_leagueIcon, league?.SpriteId ?? "trophy");
        _leagueText.Value = league?.Title() ?? "league.title".Translate();
        _rulesText.Value = league == null ? "league.all".Translate()
            : (league.NextId == 0 ? "league.highest" : "league.rules").Translate(league.PromoteCount);
    }

    void OnGuildUpdated(GuildEvents.OnGuildUpdated e) => ScheduleOnNextTick(Leaderboard.Refresh);
    void OnLeagueInfoClicked() => Context.Popups.Open(new LeagueInfoParameters(Context.Guild.League?.Id));

    void OnLeagueCompetitionInfoClicked()
    {
        if (Context.Guild.League is { } league) Context.Popups.Open(new LeagueCompetitionInfoParameters(league.Id));
        else OnLeagueInfoClicked();
    }
}

/// <summary>Moves members without a rank to the end of the board, below a separating line.</summary>
public sealed class LeaderboardGuildContributionModule : LeaderboardModule
{
    public override void Refresh(List<LeaderboardElementData> boardData)
    {
        int end = boardData.Count * Step;
        if (!boardData.Exists(static row => row.Position < 0)) return;
        for (int i = 0; i < boardData.Count; i++)
            if (boardData[i].Position < 0) boardData[i] = boardData[i] with { Position = end + Step + i };
        boardData.Add(Leaderboard.Row(end + 1, new SeparatorElementContent("GLD188".Translate())));
    }
}

/// <summary>A guild's emblem, name and size, as soon as its document is here. A click shows what its members have done.</summary>
public sealed class RankGuildModule : RankModule
{
    [Wire] GuildEmblemView _guildEmblem = null!;
    [Wire] Text _nameText = null!;
    [Wire] Text _membersText = null!;
    [Wire] Button _guildButton = null!;

    bool IsGlobal => Data.BoardId.Category == LeaderboardCategory.GlobalGuild;

    protected override void OnInit()
    {
        var guild = Context.Guild.Get(Rank.GuildId, requestMembers: false);
        this.ShowWhenHere(guild != null);
        _guildButton.SetOnClickListener(OnGuildClick);
        if (guild == null) return;
        _nameText.Value = guild.Name;
        _guildEmblem.Init(guild.Emblem, IsGlobal ? guild.League.LeagueId : 0);
        _membersText.Value = guild.MemberCount.ToString(CultureInfo.CurrentCulture);
    }

    protected override void WhenEnabled() => RegisterEvent<GuildEvents.OnGuildReceived>(OnGuildReceived);

    void OnGuildReceived(GuildEvents.OnGuildReceived e)
    {
        if (e.Data != null && e.GuildId == Data.Progress?.GuildId) OnInit();
    }

    void OnGuildClick()
    {
        if (Rank.GuildId is not { } guild) return;
        string category = IsGlobal ? LeaderboardCategory.GlobalGuildContribution : LeaderboardCategory.LeagueGuildContribution;
        Context.Popups.Open(new SeasonContributionParameters(
            new(new(category, Data.BoardId.LeaderboardId, guild), guild, Data.Activity, Data.ProgressArticleId)));
    }
}
