/*
 * Handles joining a competition and the server's messages about competitions and scores.
 * StartCompetition sends its input to the server and hands the answer to the backend, without
 * enrolling the player itself. CompetitionUpdated adds a competition to CompetitionModel, and
 * PlayerProgressUpdated enrols the player with the first score, then brings the competition and
 * the leaderboards up to date. A score for a competition that has not been added before is
 * dropped, so the order of these messages matters.
 */
namespace Hollowmere.Models.Competitions;

[AsyncCommand("Competition:StartPlaying")]
public readonly record struct StartCompetitionInput(string CompetitionId) : ICommandInputData;

/// <summary>Requests to join a competition. The player has joined when the server sends their first score.</summary>
[Command]
public sealed class StartCompetition : CommandBase<GameModelContext, StartCompetitionInput>
{
    protected override ICommandOutputData? Execute(StartCompetitionInput input)
    {
        if (Context.Get<CompetitionModel>().HasPlayerJoinedCompetition(input.CompetitionId)) return null;
        // Without a client nothing is sent. The task is not awaited, so the outcome is reported
        // only through the events.
        if (Context.Environment.Client is { } client) ExecuteAsync(client.Backend, input).Forget();
        return CommandOutput.Client;
    }

    async Task ExecuteAsync(BackendFacade backend, StartCompetitionInput input)
    {
        var answer = await backend.SendApiCommandAsync<CommandResponseData>(input);
        // Either sign of failure ends the attempt: a missing success flag, or an error code other
        // than 0.
        if (!answer.Success || answer.Error.Code != 0)
        {
            Context.EventAggregator.TriggerAsync(
                new CompetitionEvents.OnJoinCompetitionFailed(input.CompetitionId, (int)answer.Error.Code));
            return;
        }
        // The answer is handled before the event is raised, so that listeners do not run ahead of
        // it.
        backend.HandleResponseData(answer);
        Context.EventAggregator.TriggerAsync(new CompetitionEvents.OnPlayerJoinedCompetition(input.CompetitionId));
    }
}

public sealed class CompetitionUpdatedData : ICommandData
{
    public CompetitionSessionData Competition { get; set; } = new();
}

[BackendCommand("Competition:New")]
public sealed class CompetitionUpdated : BackendCommandBase<GameModelContext, CompetitionUpdatedData>
{
    protected override void Execute(CompetitionUpdatedData data) => Context.Get<CompetitionModel>().Add(data.Competition);
}

public sealed class PlayerProgressUpdatedData : ICommandData
{
    public string LeaderBoardId { get; set; } = "";
    public ProgressData? ProgressData { get; set; }
}

/// <summary>Updates the player's score. The first one enrols the player.</summary>
[BackendCommand("LeaderBoard:UpdatePlayerProgress")]
public sealed class PlayerProgressUpdated : BackendCommandBase<GameModelContext, PlayerProgressUpdatedData>
{
    protected override void Execute(PlayerProgressUpdatedData data)
    {
        if (data.ProgressData is not { } row || Context.Get<CompetitionModel>().Find(data.LeaderBoardId) is not { } competition) return;
        // EnrolledAt is null only before the first score, so later scores leave the time of
        // joining unchanged.
        if (competition.EnrolledAt is null) Enrol(competition, row.LastUpdate);
        row.Bracket = BoardId.DefaultBracket;
        competition.UpdateProgress(row);
        var boards = Context.Get<LeaderboardModel>();
        // The competition keeps the row itself and the board gets a copy, so that a change to one
        // does not reach the other.
        boards.Update(LeaderboardCategory.Competition, competition.Id, row.Clone(), isLocalUpdate: true);
        // Marks the ranking as outdated, since the player may have overtaken others.
        boards.SetUpdateTime(competition.Ranking, double.NegativeInfinity);
        // Any scope other than global uses the league category.
        string members = competition.Scope == CompetitionScope.Global
            ? LeaderboardCategory.GlobalGuildContribution
            : LeaderboardCategory.LeagueGuildContribution;
        boards.Invalidate(new(members, competition.Id, Context.Get<GuildModel>().GuildId));
    }

    /// <summary>Enrols the player as of the time of the score, because the response may have taken long.</summary>
    void Enrol(CompetitionData competition, DateTime scoredAt)
    {
        if (competition.ContentCategory == ContentCategory.Guild)
            Context.Environment.IssueCommand(new RequestLeaderboardUpdateInput(competition.Ranking, Force: true));
        // Takes the earlier of the two times. A score stamped 12:05 while the server time is 12:04
        // enrols the player at 12:04, since IsEnrolled is false for a time still ahead.
        competition.Activate(scoredAt < Context.ServerTime ? scoredAt : Context.ServerTime);
        Context.EventAggregator.TriggerAsync(
            new CompetitionEvents.OnCompetitionActivated(competition.Id, competition.ContentCategory, competition.Scope));
    }
}
