namespace Hollowmere.Models.Leaderboards;

public sealed class LeaderboardData()
{
    public LeaderboardData(LeaderboardSessionData data) : this()
    {
        (Category, LeaderboardId, Bracket) = (data.Category, data.LeaderboardId, data.Bracket);
        (Content, Progresses, Rewards) = (data.Content?.Content, data.Progresses ?? [], data.Rewards ?? []);
    }

    public string? Category { get; set; }
    public string? LeaderboardId { get; init; }
    public string? Bracket { get; init; }
    [JsonIgnore] public LeaderboardContent? Content { get; }

    /// <summary>The rows, in the order in which they arrived.</summary>
    public List<ProgressData> Progresses { get; init; } = [];

    /// <summary>The rewards by rank, starting with rank 1.</summary>
    public List<Reward> Rewards { get; init; } = [];

    public BoardId GetId() => new(Category, LeaderboardId, Bracket);

    /// <summary>Returns the row of a guild, a team or a player, depending on what the board ranks.</summary>
    public ProgressData? GetProgress(string? id)
    {
        if (string.IsNullOrEmpty(id)) return null;
        foreach (var row in Progresses)
            if (Owns(id, row)) return row;
        return null;
    }

    public IReadOnlyList<ProgressData> GetSortedProgress() => SetLocalData([.. GetSortedProgresses()]);

    public IReadOnlyList<ProgressData> GetUnsortedProgress() => SetLocalData([.. Progresses]);

    /// <summary>Returns the rows by rank. Of two equal scores, the earlier one ranks higher.</summary>
    public IEnumerable<ProgressData> GetSortedProgresses() =>
        Progresses.OrderByDescending(row => row.Progress).ThenBy(row => row.LastUpdate).ThenBy(row => row.PlayerId);

    public void SortProgress() => GetSortedProgress();

    public void UpdateProgress(ProgressData data)
    {
        if (Progresses.Find(row => row.PlayerId == data.PlayerId) is { } known) known.UpdateValues(data);
        else Progresses.Add(data);
    }

    /// <summary>Empty for a rank that wins nothing.</summary>
    public Reward GetRewardForRank(int rankPosition) => Rewards.ElementAtOrDefault(rankPosition - 1);

    public override string ToString() => GetId().ToString();

    bool Owns(string id, ProgressData row)
    {
        if (LeaderboardCategory.IsGuild(Category)) return row.GuildId == id;
        if (LeaderboardCategory.IsTeam(Category)) return row.LeaderboardGroupId == id;
        return row.PlayerId == (id.TryParseInt(out int player) ? player : 0);
    }

    /// <summary>Sets the board's id in each row, and numbers the rows that arrived without a rank.</summary>
    ProgressData[] SetLocalData(ProgressData[] rows)
    {
        int position = 1, community = GetId().CommunityId;
        foreach (var row in rows)
        {
            (row.Category, row.CommunityId, row.Bracket) = (Category, community, Bracket);
            if (row.Position == 0) row.Position = position++;
        }
        return rows;
    }
}

public static class LeaderboardDataExtensions
{
    /// <summary>Returns the id of the board to which a community's row belongs.</summary>
    public static BoardId GetId(this ProgressData row) => new(row.Category, row.CommunityId, row.Bracket);
}
