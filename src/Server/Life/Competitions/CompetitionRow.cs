namespace Hollowmere.Server;

/// <summary>What only the server knows of a competition.</summary>
[Table("server_competition")]
sealed class CompetitionRow
{
    /// <summary>By this the schedule names it.</summary>
    [Column("id")] public int Id { get; set; }

    [Column("competition")] public string Name { get; set; } = "";
    [Column("reward_type")] public string RewardType { get; set; } = "";

    /// <summary>The points that an ordinary player makes in a day.</summary>
    [Column("pace")] public int Pace { get; set; }

    /// <summary>In an event: seconds from its start to that of the competition.</summary>
    [Column("delay")] public int Delay { get; set; }

    /// <summary>In an event: seconds; 0 until its end.</summary>
    [Column("length")] public int Length { get; set; }
}
