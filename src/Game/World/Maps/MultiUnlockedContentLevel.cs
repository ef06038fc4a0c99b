namespace Hollowmere.World;

/// <summary>
/// One step in the growth of something on the map. It is reached once all its unlocks are claimed or, with IsAddedPhase, already once they
/// are added to the model.
/// </summary>
[Wire]
public sealed class MultiUnlockedContentLevel
{
    const string LogTag = "MultiUnlockedContentLevel";

    readonly HashSet<int> _remainingUnlockIds = [];

    public List<int> UnlockContentIds { get; set; } = [];

    /// <summary>Whether the level stands for the time between the unlock and its claim. The next level is then the claim itself.</summary>
    public bool IsAddedPhase { get; set; }

    public bool IsReached => _remainingUnlockIds.Count == 0;

    public void Init(int index, string objName, IGameModelContext context)
    {
        _remainingUnlockIds.Clear();
        var unlocks = context.GetReadOnly<IUnlockedContentModel>();
        foreach (int id in UnlockContentIds)
        {
            if (context.Definitions.Find<UnlockedContentDefinition>(id) is not { } definition)
            {
                Log.Error($"Component {objName} has invalid unlock content id {id} on level {index}!", LogTag);
                continue;
            }
            Check(definition, index, objName);
            bool isOpen = definition.HasDelayedUnlock && IsAddedPhase ? unlocks.IsAdded(id) : unlocks.IsClaimed(id, out _);
            if (!isOpen) _remainingUnlockIds.Add(id);
        }
    }

    public bool TriggersAnimationOnAdded(int id) => IsAddedPhase && UnlockContentIds.Contains(id);

    /// <summary>Records that an unlock was claimed. Returns whether this was the last one that the level waited for.</summary>
    public bool TriggersAnimationOnClaimed(int id) => !IsAddedPhase && _remainingUnlockIds.Remove(id) && IsReached;

    void Check(UnlockedContentDefinition definition, int index, string objName)
    {
        if (!definition.HasDelayedUnlock && IsAddedPhase)
            Log.Error(
                $"Component {objName} has unlock content id {definition.Id} on level {index} which does not have delayed unlock, "
                    + "but is marked as AddedPhase!",
                LogTag);
        if (definition.HasDelayedUnlock && UnlockContentIds.Count > 1)
            Log.Error(
                $"Component {objName} has more than one unlock content id on level {index}, "
                    + $"but it also contains delayed unlock {definition.Id}!",
                LogTag);
    }
}
