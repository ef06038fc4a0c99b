namespace Hollowmere.Models.UnlockedContents;

/// <summary>
/// The player's unlocks. Content becomes available when its unlock is claimed, which happens automatically for most as they arrive.
/// </summary>
[Model("unlocked_contents")]
public sealed class UnlockedContentModel : ModelBase<UnlockedContentsSessionData>, IUnlockedContentModel
{
    const string LogTag = "UnlockedContent";

    readonly Dictionary<int, UnlockedContentData> _unlockedContent = [];

    protected override void Init(UnlockedContentsSessionData? initialData)
    {
        foreach (var content in initialData?.UnlockedContents ?? [])
            Add(content.DefinitionId, content.UnlockedAt, content.ClaimedAt, false);
    }

    public override UnlockedContentsSessionData Export() => new()
    {
        UnlockedContents = [.. _unlockedContent.Values.OrderBy(content => content.DefinitionId).Select(Export)],
    };

    public bool IsAdded(int definitionId) => _unlockedContent.ContainsKey(definitionId);

    public bool AreAdded(IReadOnlyList<int>? definitionIds) => definitionIds?.All(IsAdded) ?? true;

    public bool IsClaimed(int definitionId, out DateTime claimedAt)
    {
        if (_unlockedContent.TryGetValue(definitionId, out var content) && content.ClaimedAt is { } time)
        {
            claimedAt = time;
            return true;
        }

        claimedAt = Find(definitionId) is null ? DateTime.MinValue : DateTime.MaxValue;
        return false;
    }

    public bool AreClaimed(IReadOnlyList<int>? definitionIds, out DateTime claimedAt)
    {
        claimedAt = DateTime.MinValue;
        var areClaimed = true;
        foreach (var definitionId in definitionIds ?? [])
        {
            areClaimed &= IsClaimed(definitionId, out var time);
            if (time > claimedAt) claimedAt = time;
        }

        return areClaimed;
    }

    public void GetUnlocks(List<UnlockedContentData> result, Predicate<UnlockedContentData>? predicate)
    {
        foreach (var content in _unlockedContent.Values)
            if (predicate?.Invoke(content) ?? true) result.Add(content);
    }

    /// <summary>Adds an unlock, unless it is known already, and claims it if that is possible at once.</summary>
    public void Add(int definitionId, DateTime addedTime, DateTime? claimedTime, bool triggerEvents)
    {
        if (IsAdded(definitionId)) return;
        if (Find(definitionId) is not { } definition)
        {
            Log.Error($"Content unlock definition '{definitionId}' not found!", LogTag);
            return;
        }

        _unlockedContent[definitionId] = new UnlockedContentData(definition, addedTime);
        if (triggerEvents) TriggerEventAsync(new UnlockedContentEvents.OnUnlockAdded(definitionId, addedTime));
        Claim(definitionId, claimedTime ?? addedTime, triggerEvents);
    }

    /// <summary>Claims an unlock. Does nothing before its claim delay is over.</summary>
    public void Claim(int definitionId, DateTime time, bool triggerEvents)
    {
        if (!_unlockedContent.TryGetValue(definitionId, out var content) || !content.IsClaimable(time)) return;

        content.ClaimedAt = time;
        if (triggerEvents) TriggerEventAsync(new UnlockedContentEvents.OnUnlockClaimed(definitionId, time));
    }

    UnlockedContentDefinition? Find(int definitionId) => Context.Definitions.Find<UnlockedContentDefinition>(definitionId);

    static UnlockedContentSessionData Export(UnlockedContentData content) =>
        new() { DefinitionId = content.DefinitionId, UnlockedAt = content.UnlockedAt, ClaimedAt = content.ClaimedAt };
}
