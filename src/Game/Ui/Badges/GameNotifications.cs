namespace Hollowmere.Presentation;

/// <summary>Counts what waits for the player's attention, by identifier. Presenters set the counts, badges show them.</summary>
public sealed class GameNotifications : ManagerBase
{
    public readonly record struct OnNotificationChanged(string Identifier, int Value) : IEvent;

    readonly Dictionary<string, int> _cachedValues = [];

    public int this[string? identifier] { get => Get(identifier); set => Set(identifier, value); }

    public void Set(string? identifier, int value)
    {
        if (string.IsNullOrEmpty(identifier)) return;
        int previous = Get(identifier);
        _cachedValues[identifier] = value;
        if (value != previous) TriggerEventAsync(new OnNotificationChanged(identifier, value));
    }

    public int Get(string? identifier) => string.IsNullOrEmpty(identifier) ? 0 : _cachedValues.GetValueOrDefault(identifier);

    /// <summary>Returns the sum of the counts, or how many of the identifiers have one.</summary>
    public int Get(IEnumerable<string> identifiers, bool isCumulative)
    {
        int sum = 0;
        foreach (string identifier in identifiers) sum += isCumulative ? Get(identifier) : Math.Min(Get(identifier), 1);
        return sum;
    }

    public void MarkAsSeen(string identifier) => Set(identifier, 0);

    public void GetAll(ICollection<(string Identifier, int Value)> notifications)
    {
        foreach (var (identifier, value) in _cachedValues) notifications.Add((identifier, value));
    }

    public override void Dispose()
    {
        base.Dispose();
        _cachedValues.Clear();
    }
}

public sealed partial class PresentationContext
{
    public GameNotifications GameNotifications => GetManager<GameNotifications>()!;
}
