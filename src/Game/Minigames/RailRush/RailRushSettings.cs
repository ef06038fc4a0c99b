namespace Hollowmere.Minigames;

/// <summary>What a waiting train still pays once only a share of its waiting time is left. Both values are shares from 0 to 1.</summary>
[Wire]
public sealed class RewardDecayLevel
{
    public float TimeThreshold { get; set; }
    public float RewardPercentage { get; set; }
    public Color BackgroundColor { get; set; }
}

/// <summary>The look of a station that is specialised in one article.</summary>
[Wire]
public sealed class SpecializationVisual
{
    public int ArticleId { get; set; }
    public Mesh Mesh { get; set; } = null!;
}

/// <summary>The settings that all stages of the rail rush share.</summary>
public sealed class RailRushSettings : DataAsset
{
    public const string Folder = "rail_rush/", Address = Folder + "RailRushSettings";

    static readonly RewardDecayLevel Worthless = new();

    [Wire] Mesh _defaultStationVisual = null!;

    /// <summary>The levels by which the reward of a waiting train shrinks, from the most time left to the least.</summary>
    [Wire] public List<RewardDecayLevel> RewardDecayLevels { get; private set; } = [];

    /// <summary>The score is shown as this article.</summary>
    [Wire] public int RewardArticleId { get; private set; } = Articles.GuildBucks;

    /// <summary>The articles that are carried by trains without a fixed cargo.</summary>
    [Wire] public List<int> TaskArticleIds { get; private set; } = [];
    [Wire] public string DefaultLocomotive { get; private set; } = "";
    [Wire] public List<SpecializationVisual> SpecializationVisuals { get; private set; } = [];

    public int RandomTaskArticleId() => TaskArticleIds[Rng.Range(0, TaskArticleIds.Count)];
    public Mesh GetStationVisual(int articleId) =>
        SpecializationVisuals.Find(visual => visual.ArticleId == articleId)?.Mesh ?? _defaultStationVisual;
    public bool IsLastDecayLevel(RewardDecayLevel level) => RewardDecayLevels.Count > 0 && level == RewardDecayLevels[^1];

    public RewardDecayLevel GetDecayLevel(RailRushTask task)
    {
        foreach (var level in RewardDecayLevels)
        {
            if (level.TimeThreshold <= task.ExpiresIn / task.WaitTime) return level;
        }
        return Worthless;
    }
}

/// <summary>One stage: its rails and stations, the trains that come and the upgrades that can be chosen.</summary>
public sealed class RailRushStageSettings : DataAsset
{
    [Wire] public int RailCount { get; set; } = 6;
    [Wire] public int TotalTaskCount { get; set; } = 20;

    /// <summary>The groups of trains. The first one comes at the start, each further one after an upgrade.</summary>
    [Wire] public List<TaskWaveData> TaskWaves { get; private set; } = [];

    /// <summary>The trains that come between the waves.</summary>
    [Wire] public List<TaskGenerationData> TasksGeneration { get; private set; } = [];
    [Wire] public List<StationData> Stations { get; private set; } = [];
    [Wire] public int UnlockedCount { get; set; } = 1;
    [Wire] public int RequiredTasksForUpgrade { get; set; } = 3;
    [Wire] public int MaxUpgradeCount { get; set; } = 2;

    /// <summary>How many upgrades the player can choose from. A station that can be unlocked counts as one.</summary>
    [Wire] public int UpgradeChoiceCount { get; set; } = 2;
    [Wire] public List<RailRushBoostDefinition> Boosts { get; private set; } = [];

    public static RailRushStageSettings? Of(RailRushStageDefinition stage) =>
        MinigameAssets.Find<RailRushStageSettings>(RailRushSettings.Folder + stage.AssetName, RailRushSession.LogTag);
}

[Wire]
public sealed class TaskWaveData
{
    /// <summary>The least and the most seconds between two trains, until the next wave.</summary>
    public Vector2 TaskGenerationInterval { get; set; }
    public List<TaskWaveEntry> Waves { get; private set; } = [];
}

[Wire]
public sealed class TaskWaveEntry
{
    public RailRushTaskDefinition Definition { get; set; } = null!;
    public int SpawnCount { get; set; } = 1;
}

[Wire]
public sealed class TaskGenerationData
{
    public RailRushTaskDefinition Definition { get; set; } = null!;
    public int GenerationWeight { get; set; }
}

[Wire]
public sealed class StationData
{
    public RailRushBoostDefinition? Specialization { get; set; }
}
