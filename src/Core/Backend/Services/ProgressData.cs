namespace Hollowmere.Backend;

/// <summary>One row of a leaderboard.</summary>
public sealed class ProgressData
{
    public int PlayerId { get; set; }
    public string? FirebaseUid { get; set; }
    public int AvatarId { get; set; }
    public string? PlayerName { get; set; }
    public float Progress { get; set; }
    public DateTime LastUpdate { get; set; }
    public bool RewardClaimed { get; set; }
    public int Bonus { get; set; }
    public string? LeaderboardGroupId { get; set; }
    public int? ReachedIn { get; set; }
    public bool? Claimable { get; set; }
    public string? GuildId { get; set; }
    public int Position { get; set; }
    public string? Category { get; set; }
    public int CommunityId { get; set; }
    public string? Bracket { get; set; }

    /// <summary>Creates empty rows with the positions 1 to <paramref name="count"/>.</summary>
    public static ProgressData[] Allocate(int count)
    {
        var rows = new ProgressData[count];
        for (int i = 0; i < count; i++) rows[i] = new() { Position = i + 1, PlayerName = "" };
        return rows;
    }

    /// <summary>Takes over what has changed for the same player; a row of another player is ignored.</summary>
    public void UpdateValues(ProgressData other)
    {
        if (other.PlayerId != PlayerId) return;
        PlayerName = other.PlayerName;
        Progress = other.Progress;
        LastUpdate = other.LastUpdate;
        LeaderboardGroupId = other.LeaderboardGroupId;
        ReachedIn = other.ReachedIn;
        Claimable = other.Claimable;
        GuildId = other.GuildId;
        Position = other.Position;
    }

    public ProgressData Clone() => (ProgressData)MemberwiseClone();
}

public readonly record struct LeaderboardBracketId(int LeaderboardId, int Bracket)
{
    public override int GetHashCode() => Bracket ^ unchecked(LeaderboardId * 397);
}
