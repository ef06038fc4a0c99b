namespace Hollowmere.Models.Dispatchers;

/// <summary>The dispatchers of a content category and of all categories that refer to it.</summary>
public sealed class DispatcherData
{
    public DispatcherData(DispatcherSessionData data, OfferPermanentDispatcherDefinition? permanent)
    {
        ContentCategory = data.ContentCategory;
        VideoRewardAvailableAt = data.VideoRewardAvailableAt;
        SetPermanent(data.PermanentLevel, permanent);
        foreach (var dispatcher in data.TemporaryDispatchers) Temporary[dispatcher.DefinitionId] = dispatcher.ExpiredAt;
    }

    public int ContentCategory { get; }
    public int PermanentLevel { get; private set; }

    /// <summary>The definition of the permanent level; null if there is none for it.</summary>
    public OfferPermanentDispatcherDefinition? PermanentDefinition { get; private set; }

    /// <summary>
    /// When the time of each temporary dispatcher ends. Expired ones stay here, because <see cref="WasActive"/> needs them.
    /// </summary>
    public Dictionary<int, DateTime> Temporary { get; } = [];

    public DateTime VideoRewardAvailableAt { get; set; }

    /// <summary>Whether the dispatchers are saved. False if they were only created by a lookup.</summary>
    public bool IsStored { get; set; }

    public void SetPermanent(int level, OfferPermanentDispatcherDefinition? definition) =>
        (PermanentLevel, PermanentDefinition) = (level, definition);

    public bool WasActive(int id) => Temporary.ContainsKey(id);
    public bool IsActive(int id, DateTime gameTime) => Temporary.TryGetValue(id, out var until) && until >= gameTime;
    public bool IsActiveEndless(int id, DateTime gameTime) => Temporary.TryGetValue(id, out var until) && IsEndless(until, gameTime);
    public DateTime GetExpiration(int id) => Temporary.GetValueOrDefault(id);
    public void SetExpiration(int id, DateTime expiresAt) => Temporary[id] = expiresAt;

    public int GetPermanentSlots() => PermanentDefinition?.SlotsCount ?? 0;

    public int GetTemporarySlots(DateTime gameTime, out int endlessCount)
    {
        int count = 0;
        endlessCount = 0;
        foreach (var (_, until) in Temporary)
        {
            if (gameTime > until) continue;
            count++;
            if (IsEndless(until, gameTime)) endlessCount++;
        }
        return count;
    }

    /// <summary>Extends the time that is left. A negative duration means forever, which nothing shortens later.</summary>
    public void Extend(int id, DateTime gameTime, TimeSpan duration)
    {
        var start = GetExpiration(id) > gameTime ? GetExpiration(id) : gameTime;
        bool isForGood = duration < TimeSpan.Zero || DateTime.MaxValue - start < duration;
        SetExpiration(id, isForGood ? DateTime.MaxValue : start + duration);
    }

    static bool IsEndless(DateTime until, DateTime gameTime) => until > gameTime.AddYears(1);
}
