namespace Hollowmere.Models.Dispatchers;

/// <summary>The dispatchers of a content category and of all that refer to it.</summary>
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

    /// <summary>What its level gives; null for a level that content does not know.</summary>
    public OfferPermanentDispatcherDefinition? PermanentDefinition { get; private set; }

    /// <summary>Until when each was hired. Those whose time is over stay, as a sign that they were here.</summary>
    public Dictionary<int, DateTime> Temporary { get; } = [];

    public DateTime VideoRewardAvailableAt { get; set; }

    /// <summary>False while it was only asked for: then it is as good as not there.</summary>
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

    /// <summary>Adds to the time that is left. A negative duration means for good, and nothing shortens that.</summary>
    public void Extend(int id, DateTime gameTime, TimeSpan duration)
    {
        var start = GetExpiration(id) > gameTime ? GetExpiration(id) : gameTime;
        bool isForGood = duration < TimeSpan.Zero || DateTime.MaxValue - start < duration;
        SetExpiration(id, isForGood ? DateTime.MaxValue : start + duration);
    }

    static bool IsEndless(DateTime until, DateTime gameTime) => until > gameTime.AddYears(1);
}
