namespace Hollowmere.Models.Trains;

/// <summary>One train: an owned one, or one that is only shown.</summary>
public sealed class TrainData
{
    TrainUpgradeDefinition? _upgradeDefCache;

    public TrainData(TrainSessionData data, TrainDefinition definition)
    {
        Definition = definition;
        InstanceId = data.InstanceId;
        DefinitionId = data.DefinitionId;
        Level = data.Level;
        Region = data.Region ?? definition.Region;
    }

    public TrainData(int instanceId, TrainDefinition definition)
    {
        Definition = definition;
        InstanceId = instanceId;
        DefinitionId = definition.Id;
        Level = 1;
    }

    public TrainDefinition Definition { get; }
    public int InstanceId { get; private set; }
    public int DefinitionId { get; }
    public int Level { get; internal set; }

    /// <summary>The ordering of the train's home region; 0 if unset.</summary>
    public int Region { get; }

    /// <summary>
    /// Whether this is the player's first train of its definition, and neither looked at nor sent yet.
    /// </summary>
    public bool IsNew { get; private set; }

    public void SetInstanceId(int newId) => InstanceId = newId;
    public void SetNew(bool value) => IsNew = value;
    public TrainData Clone() => (TrainData)MemberwiseClone();

    /// <summary>
    /// Returns the upgrade to this level, or null. The last result is cached, since the same level is requested again and again.
    /// </summary>
    public TrainUpgradeDefinition? GetValidUpgradeDefinition(GameDefinitions definitions, int level)
    {
        if (_upgradeDefCache is { } last && last.Level == level) return last;
        return _upgradeDefCache = definitions.GetTrainUpgrade(this, level);
    }
}
