namespace Hollowmere.Ui;

/// <param name="TeamId">The guild whose members are on the board.</param>
/// <param name="TimedActivity">The competition or other timed activity to which the board belongs, if any.</param>
/// <param name="ProgressArticleId">The article whose amount is the score.</param>
public readonly record struct LeaderboardParameters(BoardId BoardId, string? TeamId, ITimedActivity? TimedActivity, int ProgressArticleId);

[PopupData(PopupIds.GuildJobContribution)]
public readonly record struct GuildJobContributionParameters(LeaderboardParameters Leaderboard);

[PopupData(PopupIds.SeasonContribution)]
public readonly record struct SeasonContributionParameters(LeaderboardParameters Leaderboard);

/// <summary>A small popup around one board.</summary>
public abstract class BoardPopup<TData> : MerrowPopup<TData>
{
    [Wire] Text _title = null!;
    [Wire] LeaderboardTab _leaderboard = null!;
    [Wire] GuildEmblemView? _headerEmblem;

    protected LeaderboardTab Leaderboard => _leaderboard;

    /// <summary>Shows what each member of a guild has contributed, under the guild's name and emblem.</summary>
    protected void ShowMembers(LeaderboardParameters board)
    {
        ShowGuild(Context.Guild.Get(board.TeamId, requestMembers: false));
        RegisterEvent<GuildEvents.OnGuildReceived>(e =>
        {
            if (e.GuildId == board.TeamId) ShowGuild(e.Data);
        });
        _leaderboard.Init(board.BoardId, board.TimedActivity, board.ProgressArticleId);
        _leaderboard.Show();
    }

    void ShowGuild(GuildData? guild)
    {
        _title.Value = guild?.Name ?? "GLD012".Translate();
        _headerEmblem.SetActiveSafe(guild != null);
        if (guild != null) _headerEmblem?.Init(guild.Emblem);
    }

    protected override void OnClose()
    {
        base.OnClose();
        _leaderboard.Hide();
    }
}

public sealed class GuildJobContributionPopup : BoardPopup<GuildJobContributionParameters>
{
    [Wire] JobCard _job = null!;

    protected override void Init()
    {
        ShowMembers(Parameters.Leaderboard);
        var job = Context.GetModel<IGuildModel>().GetJob(Parameters.Leaderboard.BoardId.LeaderboardId ?? "");
        _job.SetActive(job != null);
        if (job != null) _job.Init(job);
        RegisterEvent<GuildEvents.OnGuildJobUpdated>(OnGuildJobUpdated);
    }

    /// <summary>Asks for the board again when a member has delivered, so that it agrees with the job's progress above it.</summary>
    void OnGuildJobUpdated(GuildEvents.OnGuildJobUpdated e)
    {
        if (e.Job.UniqueId == Leaderboard.BoardId.LeaderboardId)
            Context.ProcessCommand(new RequestLeaderboardUpdateInput(Leaderboard.BoardId, Force: true));
    }
}

public sealed class SeasonContributionPopup : BoardPopup<SeasonContributionParameters>
{
    protected override void Init() => ShowMembers(Parameters.Leaderboard);
}
