namespace Hollowmere.Models.Leaderboards;

public sealed class LeaderboardsData;

public interface ILeaderboardModel : IReadOnlyModel
{
    /// <summary>Null until it has arrived. A stale board is asked for again, unless the cached one will do.</summary>
    LeaderboardData? Get(BoardId id, bool allowCached = false);

    /// <summary>Whether it was fetched or asked for a short while before this time of the game's own clock.</summary>
    bool IsUpToDate(BoardId id, double time);

    bool IsRewardClaimable(BoardId boardId, string? id);
}

public static class LeaderboardEvents
{
    /// <param name="Id">The board.</param>
    /// <param name="Data">As it is now.</param>
    /// <param name="IsLocalUpdate">Only the player's own row has changed.</param>
    public readonly record struct OnLeaderboardUpdated(BoardId Id, LeaderboardData Data, bool IsLocalUpdate) : IEvent;

    public readonly record struct OnLeaderboardRewardClaimed(BoardId Id, Reward Reward, int Position) : IEvent;
}

/// <summary>The rankings that the server has been asked for. Nothing of them outlives the game.</summary>
[Model("leaderboards")]
public sealed class LeaderboardModel : ModelBase<LeaderboardsData>, ILeaderboardModel
{
    const float DefaultRefreshInterval = 60;
    const string LogTag = "Leaderboard";

    readonly Dictionary<BoardId, LeaderboardData> _data = [];
    readonly Dictionary<BoardId, double> _lastUpdate = [];

    /// <summary>Seconds that the game has run. The server has no frames, and keeps no boards either.</summary>
    public double Now => Context.Environment.Client is null ? 0 : Clock.Now;

    protected override void Init(LeaderboardsData? initialData) { }

    public override LeaderboardsData Export() => new();

    public LeaderboardData? Get(BoardId id, bool allowCached = false)
    {
        if (!allowCached && !IsUpToDate(id, Now)) Context.Environment.IssueCommand(new RequestLeaderboardUpdateInput(id, Force: false));
        return _data.GetValueOrDefault(id);
    }

    public bool IsUpToDate(BoardId id, double time) => _lastUpdate.TryGetValue(id, out double last)
        && time - last <= (Context.Definitions.Find<LeaderboardCategoryDefinition>(id.Category!)?.RefreshInterval
            ?? DefaultRefreshInterval);

    public bool IsRewardClaimable(BoardId boardId, string? id) =>
        Get(boardId)?.GetProgress(id) is { Claimable: not false, RewardClaimed: false };

    public void SetUpdateTime(BoardId id, double time) => _lastUpdate[id] = time;

    public void Create(BoardId id, List<ProgressData> progresses) =>
        _data[id] = new() { Category = id.Category, LeaderboardId = id.LeaderboardId, Bracket = id.Bracket, Progresses = progresses };

    public void Update(LeaderboardData data)
    {
        _data[data.GetId()] = data;
        SetUpdateTime(data.GetId(), Now);
        TriggerEventAsync(new LeaderboardEvents.OnLeaderboardUpdated(data.GetId(), data, IsLocalUpdate: false));
    }

    /// <summary>One row has changed. A board that is not here learns of it when it is fetched.</summary>
    public void Update(string category, string leaderboardId, ProgressData data, bool isLocalUpdate)
    {
        if (!_data.TryGetValue(new(category, leaderboardId, data.Bracket), out var board)) return;
        board.UpdateProgress(data);
        TriggerEventAsync(new LeaderboardEvents.OnLeaderboardUpdated(board.GetId(), board, isLocalUpdate));
    }

    /// <summary>Whoever shows the board asks for it again.</summary>
    public void Outdate(BoardId id)
    {
        if (!_data.TryGetValue(id, out var board)) return;
        SetUpdateTime(id, double.NegativeInfinity);
        TriggerEventAsync(new LeaderboardEvents.OnLeaderboardUpdated(id, board, IsLocalUpdate: true));
    }

    /// <summary>Only marks the row: the reward itself comes as a gift.</summary>
    public void ClaimReward(BoardId boardId, string? id)
    {
        if (!_data.TryGetValue(boardId, out var board)) Log.Error($"Leaderboard {boardId} not found!", LogTag);
        if (board?.GetProgress(id) is not { } row) return;
        row.RewardClaimed = true;
        TriggerEventAsync(new LeaderboardEvents.OnLeaderboardRewardClaimed(boardId, board.GetRewardForRank(row.Position), row.Position));
    }

    public void Clear(BoardId boardId)
    {
        _data.Remove(boardId);
        _lastUpdate.Remove(boardId);
    }
}
