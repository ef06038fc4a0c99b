namespace Hollowmere.Models.Achievements;

public interface IAchievementModel : IReadOnlyModel
{
    bool IsActive { get; }
    IEnumerable<AchievementData> GetVisibleAchievements(int playerLevel);
    int GetCollectableAchievementsCount(int playerLevel);
}

/// <summary>Long-term goals. The server counts their progress.</summary>
[Model("achievements")]
public sealed class AchievementModel : ModelBase<AchievementsSessionData>, IAchievementModel
{
    readonly List<AchievementData> _achievementsData = [];

    public bool IsActive => true;

    protected override void Init(AchievementsSessionData? initialData)
    {
        var known = (initialData?.Achievements ?? []).ToLookup(achievement => achievement.AchievementId);
        foreach (var definition in Context.Definitions.Get<AchievementDefinition>() ?? [])
            if (known[definition.Id].FirstOrDefault() is { } data) Add(definition).Update(data);
            else if (definition.ShowLevel != 0) Add(definition);
    }

    /// <summary>Omits achievements that have not begun, because they are created from the definitions.</summary>
    public override AchievementsSessionData Export() => new()
    {
        Achievements =
        [
            .. _achievementsData.Where(achievement => achievement.Level != 0 || achievement.Progress != 0)
                .OrderBy(achievement => achievement.Id, StringComparer.Ordinal).Select(achievement => achievement.Export())
        ]
    };

    public IEnumerable<AchievementData> GetVisibleAchievements(int playerLevel) =>
        _achievementsData.Where(achievement => achievement.Definition.ShowLevel <= playerLevel);

    public int GetCollectableAchievementsCount(int playerLevel) =>
        GetVisibleAchievements(playerLevel).Count(achievement => achievement.IsCollectable());

    public AchievementData? GetAchievementById(string id) => _achievementsData.Find(achievement => achievement.Id == id);

    /// <summary>Marks the current level as collected. The reward is the one that was actually paid.</summary>
    public void CollectReward(AchievementData achievement, Reward reward)
    {
        achievement.LevelUp();
        TriggerEventAsync(new AchievementEvents.OnAchievementRewardCollectedEvent(achievement.Id, achievement, reward));
    }

    public void UpdateAchievement(AchievementSessionData data)
    {
        var achievement = GetAchievementById(data.AchievementId);
        if (achievement is null && Context.Definitions.Find<AchievementDefinition>(data.AchievementId) is { } definition)
            achievement = Add(definition);
        if (achievement is null) return;
        achievement.Update(data);
        TriggerEventAsync(new AchievementEvents.OnAchievementUpdatedEvent(achievement.Id));
    }

    AchievementData Add(AchievementDefinition definition)
    {
        var achievement = new AchievementData(definition);
        _achievementsData.Add(achievement);
        return achievement;
    }
}

public static class AchievementEvents
{
    public interface IAchievementChangeEvent : IEvent
    {
        string AchievementId { get; }
    }

    public readonly record struct OnAchievementRewardCollectedEvent(string AchievementId, AchievementData Achievement, Reward Reward)
        : IAchievementChangeEvent;

    public readonly record struct OnAchievementUpdatedEvent(string AchievementId) : IAchievementChangeEvent;
}
