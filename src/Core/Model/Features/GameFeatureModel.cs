namespace Hollowmere.Models.Features;

public sealed class GameFeaturesSessionData
{
    public List<GameFeatureData> Features { get; set; } = [];
}

/// <param name="Name">One of <see cref="Feature"/>, or another.</param>
/// <param name="DefinitionId">The key of the definition with its texts and pictures; 0 for none.</param>
/// <param name="LevelFrom">The player level from which it is on.</param>
public sealed record GameFeatureData(string Name, int DefinitionId = 0, int LevelFrom = 0);

public interface IGameFeatureModel : IReadOnlyModel
{
    bool HasFeature(int definitionId, out int levelFrom);
    bool HasFeature(string name, out int levelFrom, out int definitionId);

    /// <summary>Whether the feature is on at the level.</summary>
    bool Has(string name, int level);

    /// <summary>Whether there is a teaser, which announces a feature that is not available yet.</summary>
    bool HasTeaser(string name, out int levelFrom, out int definitionId);

    bool HasTeaser(string name, int level);
}

/// <summary>The features that are available to this player, each from a certain level.</summary>
[Model("game_features")]
public sealed class GameFeatureModel : ModelBase<GameFeaturesSessionData>, IGameFeatureModel
{
    readonly Dictionary<string, GameFeatureData> _features = [];

    protected override void Init(GameFeaturesSessionData? initialData)
    {
        foreach (var feature in initialData?.Features ?? []) _features[feature.Name] = feature;
    }

    public override GameFeaturesSessionData Export() =>
        new() { Features = [.. _features.Values.OrderBy(feature => feature.Name, StringComparer.Ordinal)] };

    public bool HasFeature(int definitionId, out int levelFrom) =>
        Tell(_features.Values.LastOrDefault(feature => feature.DefinitionId == definitionId), out levelFrom, out _);

    public bool HasFeature(string name, out int levelFrom, out int definitionId) =>
        Tell(_features.GetValueOrDefault(name), out levelFrom, out definitionId);

    public bool Has(string name, int level) => HasFeature(name, out int levelFrom, out _) && level >= levelFrom;

    public bool HasTeaser(string name, out int levelFrom, out int definitionId)
    {
        bool exists = HasFeature(name, out _, out definitionId);
        var definition = exists ? Context.Definitions.Find<GameFeatureDefinition>(definitionId) : null;
        levelFrom = definition?.TeaserLevelFrom ?? 0;
        return definition is not null;
    }

    public bool HasTeaser(string name, int level) => HasTeaser(name, out int levelFrom, out _) && level >= levelFrom;

    public void Add(string feature)
    {
        _features[feature] = new GameFeatureData(feature);
        TriggerEventAsync(new FeatureEvents.OnFeatureToggled(feature, IsOn: true));
    }

    public void Remove(string feature)
    {
        _features.Remove(feature);
        TriggerEventAsync(new FeatureEvents.OnFeatureToggled(feature, IsOn: false));
    }

    static bool Tell(GameFeatureData? feature, out int levelFrom, out int definitionId)
    {
        (levelFrom, definitionId) = (feature?.LevelFrom ?? 0, feature?.DefinitionId ?? 0);
        return feature is not null;
    }
}

public readonly record struct ToggleFeatureData(string Feature) : ICommandInputData;

/// <summary>Turns a feature on or off. Only works in development builds.</summary>
[Command("PlayerFeature:Toggle")]
public sealed class ToggleFeature : CommandBase<GameModelContext, ToggleFeatureData>
{
    protected override ICommandOutputData? Execute(ToggleFeatureData input)
    {
        if (!Context.Environment.IsDevelopment) return null;
        var features = Context.Get<GameFeatureModel>();
        if (features.HasFeature(input.Feature, out _, out _)) features.Remove(input.Feature);
        else features.Add(input.Feature);
        return CommandOutput.Server;
    }
}
