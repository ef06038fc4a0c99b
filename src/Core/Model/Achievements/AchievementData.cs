namespace Hollowmere.Models.Achievements;

public sealed class AchievementsSessionData
{
    public List<AchievementSessionData> Achievements { get; set; } = [];
}

public sealed class AchievementSessionData
{
    public string AchievementId { get; set; } = "";

    /// <summary>How many levels have been collected.</summary>
    public int Level { get; set; }

    public int Progress { get; set; }
}

/// <summary>Sorted as it is shown: achievements closest to their next level first, completed ones last.</summary>
public sealed class AchievementData(AchievementDefinition definition) : IComparable<AchievementData>, IEquatable<AchievementData>
{
    const float Tolerance = 1e-4f;

    public AchievementDefinition Definition { get; } = definition;
    public string Id => Definition.Id;
    public int Level { get; private set; }
    public int Progress { get; private set; }

    public int MaxLevel => Definition.MaxLevel;
    public int NextLevelProgress => Definition.GetProgressForLevel(Level + 1);
    public Reward Reward => Definition.GetRewardForLevel(Level);
    public bool IsCompleted() => Level >= MaxLevel;
    public bool IsCollectable() => !IsCompleted() && Progress >= NextLevelProgress;
    public bool IsInProgress() => !IsCompleted() && Progress < NextLevelProgress;
    public float GetProgressPercentage() => NextLevelProgress == 0 ? 0 : (float)Progress / NextLevelProgress * 100;

    public void LevelUp() => Level = Math.Min(Level + 1, MaxLevel);
    public void Update(AchievementSessionData data) => (Level, Progress) = (data.Level, data.Progress);
    public AchievementSessionData Export() => new() { AchievementId = Id, Level = Level, Progress = Progress };

    public int CompareTo(AchievementData? other)
    {
        if (other is null) return 1;
        if (IsCompleted() != other.IsCompleted()) return IsCompleted() ? 1 : -1;
        if (IsCompleted()) return Definition.ShowLevel.CompareTo(other.Definition.ShowLevel);
        return MathF.Abs(GetProgressPercentage() - other.GetProgressPercentage()) < Tolerance
            ? 0
            : other.GetProgressPercentage().CompareTo(GetProgressPercentage());
    }

    public bool Equals(AchievementData? other) => other is not null && CompareTo(other) == 0;
    public override bool Equals(object? obj) => Equals(obj as AchievementData);
    public override int GetHashCode() => IsCompleted().GetHashCode();

    public static bool operator ==(AchievementData? a, AchievementData? b) => a?.Equals(b) ?? b is null;
    public static bool operator !=(AchievementData? a, AchievementData? b) => !(a == b);
}
