namespace Hollowmere.Models.Leaderboards;

/// <param name="Force">Whether to request the board even if it is up to date.</param>
public readonly record struct RequestLeaderboardUpdateInput(BoardId Id, bool Force) : ICommandInputData;

/// <summary>Fetches a leaderboard and processes the answer as if it were a command of the server.</summary>
[Command]
public sealed class RequestLeaderboardUpdate : CommandBase<GameModelContext, RequestLeaderboardUpdateInput>
{
    protected override ICommandOutputData? Execute(RequestLeaderboardUpdateInput input)
    {
        var (id, boards) = (input.Id, Context.Get<LeaderboardModel>());
        if (!id.IsValid)
            return CommandOutput.Refused($"Trying to request leaderboard update with invalid board id '{id}'.",
                nameof(RequestLeaderboardUpdate));
        if (!input.Force && boards.IsUpToDate(id, boards.Now)) return null;
        boards.SetUpdateTime(id, boards.Now);                            // set before the answer, so that a failed request isn't repeated
        Context.Services?.Get<LeaderboardService>()!
            .Request(id.Category!, id.LeaderboardId!, id.Bracket!, answer => Take(id, answer));
        return CommandOutput.Client;
    }

    void Take(BoardId id, LeaderboardResponseData answer)
    {
        if (answer.Data is not { } board) return;
        Context.CommandsExecutor.Process(new LeaderboardUpdatedData { Category = id.Category, Data = new(board) },
            $"Leaderboard:Update Id:{Guid.NewGuid()}");
    }
}

public sealed class LeaderboardUpdatedData : ICommandData
{
    public string? Category { get; set; }
    public LeaderboardData Data { get; set; } = new();
}

[BackendCommand("Leaderboard:Update")]
public sealed class LeaderboardUpdated : BackendCommandBase<GameModelContext, LeaderboardUpdatedData>
{
    protected override void Execute(LeaderboardUpdatedData data)
    {
        data.Data.Category = data.Category;
        Context.Get<LeaderboardModel>().Update(data.Data);
    }
}
