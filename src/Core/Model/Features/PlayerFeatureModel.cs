/*
 * Keeps the set of feature names that a player has, filled from session data at the start and
 * changed through Add and Remove, which both announce the new state as an event.
 */
namespace Hollowmere.Models.Features;

public sealed class PlayerFeatureSessionData
{
    public List<string> Features { get; set; } = [];
}

public interface IPlayerFeature : IReadOnlyModel
{
    bool HasFeature(string name);
}

/// <summary>The features that this player has regardless of their level.</summary>
[Model("player_feature")]
public sealed class PlayerFeatureModel : ModelBase<PlayerFeatureSessionData>, IPlayerFeature
{
    readonly HashSet<string> _features = [];

    protected override void Init(PlayerFeatureSessionData? initialData) => _features.UnionWith(initialData?.Features ?? []);
    /// <summary>
    /// Sorting makes the exported list depend only on which names are held, since a HashSet
    /// promises no order.
    /// </summary>
    public override PlayerFeatureSessionData Export() => new() { Features = [.. _features.Order(StringComparer.Ordinal)] };
    public bool HasFeature(string name) => _features.Contains(name);

    public void Add(string feature)
    {
        // Adding a name that is already held leaves the set as it is, but the event still goes
        // out.
        _features.Add(feature);
        TriggerEventAsync(new FeatureEvents.OnFeatureToggled(feature, IsOn: true));
    }

    public void Remove(string feature)
    {
        _features.Remove(feature);
        TriggerEventAsync(new FeatureEvents.OnFeatureToggled(feature, IsOn: false));
    }
}
