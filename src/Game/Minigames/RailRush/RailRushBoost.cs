namespace Hollowmere.Minigames;

public enum RailRushBoostType { ExtraReward, FasterUnload, FasterTrains }

public enum RailRushBoostUsageType { Uses, Time, Permanent }

/// <summary>The article and the station for which boosts are looked up; 0 stands for none.</summary>
public readonly record struct BoostCheckData(int ArticleId, int StationId);

public readonly record struct BoostChoiceData(RailRushBoostDefinition Definition, int Level);

[Wire]
public sealed class RailRushBoostLevel
{
    public float Value { get; set; }

    /// <summary>How long the boost lasts, in uses or in seconds.</summary>
    public float Usages { get; set; }
}

public sealed class RailRushBoostDefinition : DataAsset
{
    [Wire] string _spriteId = "";

    [Wire] public string BoostId { get; set; } = "";
    [Wire] public RailRushBoostType Type { get; set; }
    [Wire] public Operation Operation { get; set; }
    [Wire] public RailRushBoostUsageType UsageType { get; set; }
    [Wire] public List<RailRushBoostLevel> Levels { get; private set; } = [];

    /// <summary>The only article for which the boost counts, or 0.</summary>
    [Wire] public int ArticleId { get; set; }
    [Wire, LocaKey] public string NameLocaKey { get; set; } = "";
    [Wire, LocaKey] public string DescriptionLocaKey { get; set; } = "";

    public string SpriteId => _spriteId;
    public int MaxLevel => Levels.Count;

    public RailRushBoostLevel Get(int level) => Levels.ElementAtOrDefault(level - 1) ?? new();

    /// <summary>Returns the value as it is shown, such as +25% or +5.</summary>
    public string Format(int level)
    {
        float value = Get(level).Value;
        return value == 0
            ? ""
            : BoostTexts.Format((decimal)value, Operation == Operation.Addition ? BoostFormat.Addition : BoostFormat.Percentage);
    }
}

/// <summary>A boost that is active in this run: at one station, or everywhere if its station is 0.</summary>
public sealed class RailRushBoost(RailRushBoostDefinition definition, int level, int stationId)
{
    public RailRushBoostDefinition Definition { get; } = definition;
    public int Level { get; } = level;
    public int StationId => stationId;
    public float UsagesLeft { get; set; } = definition.Get(level).Usages;
    public float Value => Definition.Get(Level).Value;

    public bool IsFor(RailRushBoostType type, BoostCheckData check) => Definition.Type == type
        && (Definition.ArticleId < 1 || Definition.ArticleId == check.ArticleId) && (stationId < 1 || stationId == check.StationId);
}
