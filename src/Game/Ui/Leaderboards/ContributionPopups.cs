namespace Hollowmere.Ui;

/// <param name="TeamId">The guild whose members are on the board.</param>
/// <param name="TimedActivity">The competition or other timed activity to which the board belongs, if any.</param>
/// <param name="ProgressArticleId">The article whose amount is the score.</param>
public readonly record struct LeaderboardParameters(BoardId BoardId, string? TeamId, ITimedActivity? TimedActivity, int ProgressArticleId);

[PopupData(PopupIds.GuildJobContribution)]
public readonly record struct GuildJobContributionParameters(LeaderboardParameters Leaderboard);

[PopupData(PopupIds.SeasonContribution)]
public readonly record struct SeasonContributionParameters(LeaderboardParameters Leaderboard);

/// <summary>A board of a guild's members, below the name and emblem of the guild.</summary>
public sealed class LeaderboardView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _headerText = null!;
    [Wire] GuildEmblemView? _headerEmblem;
    [Wire] LeaderboardTab _leaderboard = null!;

    string? _guildId;

    public void Init(LeaderboardParameters parameters)
    {
        _guildId = parameters.TeamId;
        SetHeaderText(Context.Guild.Get(_guildId, requestMembers: false));
        RegisterEvent<GuildEvents.OnGuildReceived>(OnGuildReceived);
        _leaderboard.Init(parameters.BoardId, parameters.TimedActivity, parameters.ProgressArticleId);
        _leaderboard.Show();
    }

    public void OnClose() => _leaderboard.Hide();

    /// <param name="guild">Null until its document is here.</param>
    public void SetHeaderText(GuildData? guild)
    {
        _headerText.Value = "GLD012".Translate().Uppercase() + (guild == null ? "" : $" - {guild.Name}");
        _headerEmblem.SetActiveSafe(guild != null);
        if (guild != null) _headerEmblem?.Init(guild.Emblem);
    }

    void OnGuildReceived(GuildEvents.OnGuildReceived e)
    {
        if (e.GuildId == _guildId) SetHeaderText(e.Data);
    }
}

public sealed class GuildJobContributionPopup : MerrowPopup<GuildJobContributionParameters>
{
    [Wire] LeaderboardView _leaderboard = null!;
    [Wire] JobCard _job = null!;

    protected override void Init()
    {
        _leaderboard.Init(Parameters.Leaderboard);
        var job = Context.GetModel<IGuildModel>().GetJob(Parameters.Leaderboard.BoardId.LeaderboardId ?? "");
        _job.SetActive(job != null);
        if (job != null) _job.Init(job);
        RegisterEvent<GuildEvents.OnGuildJobUpdated>(OnGuildJobUpdated);
    }

    protected override void OnClose()
    {
        _leaderboard.OnClose();
        base.OnClose();
    }

    /// <summary>Asks for the board again when a member has delivered, so that it agrees with the job's progress above it.</summary>
    void OnGuildJobUpdated(GuildEvents.OnGuildJobUpdated e)
    {
        var board = Parameters.Leaderboard.BoardId;
        if (e.Job.UniqueId == board.LeaderboardId) Context.ProcessCommand(new RequestLeaderboardUpdateInput(board, Force: true));
    }
}

public sealed class SeasonContributionPopup : MerrowPopup<SeasonContributionParameters>
{
    [Wire] LeaderboardView _leaderboard = null!;

    protected override void Init() => _leaderboard.Init(Parameters.Leaderboard);

    protected override void OnClose()
    {
        _leaderboard.OnClose();
        base.OnClose();
    }
}
