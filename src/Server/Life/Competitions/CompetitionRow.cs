namespace Hollowmere.Server;

/// <summary>What only the server knows of a competition.</summary>
[Table("server_competition")]
sealed class CompetitionRow
{
    /// <summary>The id under which the schedule lists the competition.</summary>
    [Column("id")] public int Id { get; set; }

    [Column("competition")] public string Name { get; set; } = "";
    [Column("reward_type")] public string RewardType { get; set; } = "";

    /// <summary>The points that an ordinary player makes in a day.</summary>
    [Column("pace")] public int Pace { get; set; }

    /// <summary>In an event: seconds from its start to that of the competition.</summary>
    [Column("delay")] public int Delay { get; set; }

    /// <summary>In an event: the competition's length in seconds; 0 for until the event ends.</summary>
    [Column("length")] public int Length { get; set; }
}
