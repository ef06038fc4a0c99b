namespace Hollowmere.Models.Leaderboards;

public sealed class LeaderboardsData;

public interface ILeaderboardModel : IReadOnlyModel
{
    /// <summary>
    /// Returns a leaderboard, or null until it has arrived. An outdated one is requested again, unless a cached one is allowed.
    /// </summary>
    LeaderboardData? Get(BoardId id, bool allowCached = false);

    /// <summary>
    /// Whether the board was fetched or requested less than its refresh interval before the given time of the game's clock.
    /// </summary>
    bool IsUpToDate(BoardId id, double time);

    bool IsRewardClaimable(BoardId boardId, string? id);
}

public static class LeaderboardEvents
{
    /// <param name="IsLocalUpdate">Whether only the player's own row has changed.</param>
    public readonly record struct OnLeaderboardUpdated(BoardId Id, LeaderboardData Data, bool IsLocalUpdate) : IEvent;

    public readonly record struct OnLeaderboardRewardClaimed(BoardId Id, Reward Reward, int Position) : IEvent;
}

/// <summary>The leaderboards that were requested from the server. They are not saved.</summary>
[Model("leaderboards")]
public sealed class LeaderboardModel : ModelBase<LeaderboardsData>, ILeaderboardModel
{
    const float DefaultRefreshInterval = 60;
    const string LogTag = "Leaderboard";

    readonly Dictionary<BoardId, LeaderboardData> _data = [];
    readonly Dictionary<BoardId, double> _lastUpdate = [];

    /// <summary>The game's clock, in seconds. Always 0 on the server, which has no frames and keeps no leaderboards here.</summary>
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

    /// <summary>Updates one row. Does nothing if the board has not been fetched: when it arrives, it contains the change.</summary>
    public void Update(string category, string leaderboardId, ProgressData data, bool isLocalUpdate)
    {
        if (!_data.TryGetValue(new(category, leaderboardId, data.Bracket), out var board)) return;
        board.UpdateProgress(data);
        TriggerEventAsync(new LeaderboardEvents.OnLeaderboardUpdated(board.GetId(), board, isLocalUpdate));
    }

    /// <summary>Marks a board as outdated, so that the views that show it request it again.</summary>
    public void Invalidate(BoardId id)
    {
        if (!_data.TryGetValue(id, out var board)) return;
        SetUpdateTime(id, double.NegativeInfinity);
        TriggerEventAsync(new LeaderboardEvents.OnLeaderboardUpdated(id, board, IsLocalUpdate: true));
    }

    /// <summary>Marks the reward of a row as claimed. The reward itself comes as a gift.</summary>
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
