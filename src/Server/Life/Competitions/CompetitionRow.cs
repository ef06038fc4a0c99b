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

    /// <summary>For a competition of an event: how many seconds after the event the competition starts.</summary>
    [Column("delay")] public int Delay { get; set; }

    /// <summary>For a competition of an event: its length in seconds; 0 if it lasts until the event ends.</summary>
    [Column("length")] public int Length { get; set; }
}
