namespace Hollowmere.Models.Jobs;

/// <summary>What a job, a destination or a track slot asks of a train: one of <see cref="TrainRequirement"/> with its value.</summary>
[MappedData]
public sealed class JobRequirementData : IEquatable<JobRequirementData>
{
    public string? Type { get; set; }
    public int Value { get; set; }

    public JobRequirementData Clone() => (JobRequirementData)MemberwiseClone();
    public bool Equals(JobRequirementData? other) => other is not null && Type == other.Type && Value == other.Value;
    public override bool Equals(object? obj) => Equals(obj as JobRequirementData);
    public override int GetHashCode() => unchecked((Type?.GetHashCode() ?? 0) * 397) ^ Value;
    public override string ToString() => $"{Type}={Value}";

    public static bool operator ==(JobRequirementData? a, JobRequirementData? b) => a?.Equals(b) ?? b is null;
    public static bool operator !=(JobRequirementData? a, JobRequirementData? b) => !(a == b);
}

public static class TrainRequirement
{
    public const string Power = "power";
    public const string Rarity = "rarity";
    public const string Era = "era";
    public const string TrainId = "specific_train_id";
    public const string Region = "region";
    public const string RelativeRegion = "relative_region";
    public const string ContentCategory = "content_category";
    public const string Event = "event";
    public const string LastRegions = "last_regions";

    /// <summary>The region of event content. In a requirement, it stands for the player's current region.</summary>
    public const int EventRegion = 1000;

    public static readonly IReadOnlySet<string> KnownRequirements =
        new HashSet<string> { Power, Rarity, Era, TrainId, Region, RelativeRegion, ContentCategory, Event, LastRegions };
}
