namespace Hollowmere.Models.Reminders;

/// <param name="Category">One of <see cref="ReminderCategory"/>.</param>
/// <param name="ContextId">Distinguishes several reminders of one category.</param>
public readonly record struct ReminderId(string Category, int ContextId = 0)
{
    /// <summary>Stands for no reminder.</summary>
    public static ReminderId Empty => default;

    public bool IsValid => !string.IsNullOrEmpty(Category);

    public override string ToString() => $"{Category}:{ContextId}";
}

public static class ReminderCategory
{
    public const string OrvelId = "orvel_id", OrvelIdNewsletter = "orvel_id_newsletter", OrvelGameHub = "orvel_game_hub",
        WebVersion = "web_version", AdRemoval = "interstitial_ad_popup", WelcomePush = "welcome_push";
}

public sealed class RemindersSessionData
{
    public List<ReminderSessionData> Reminders { get; set; } = [];
}

public sealed record ReminderSessionData(string Category, int ContextId, DateTime RemindsAt);

[Table("reminder")]
public sealed class ReminderDefinition : DefinitionBase, IStringKeyDefinition
{
    [PrimaryKey, Column("category")] public string Category { get; init; } = "";
    [Column("title_loca_key")] public string? TitleLocaKey { get; init; }
    [Column("description_loca_key")] public string? DescriptionLocaKey { get; init; }
    [Column("sprite_id")] public string? SpriteId { get; init; }

    public string Key => Category;
}

public static class ReminderEvents
{
    public readonly record struct OnReminderChanged(ReminderId ReminderId, DateTime RemindsAt) : IEvent;
}

public interface IReminderModel : IReadOnlyModel
{
    DateTime? GetTime(ReminderId id);
}

/// <summary>When the player is to be reminded of something. The server sets the times; every answer removes one.</summary>
[Model("reminders")]
public sealed class ReminderModel : ModelBase<RemindersSessionData>, IReminderModel
{
    readonly OrderedDictionary<ReminderId, DateTime> _reminders = [];

    protected override void Init(RemindersSessionData? initialData)
    {
        foreach (var one in initialData?.Reminders ?? []) _reminders[new(one.Category, one.ContextId)] = one.RemindsAt;
    }

    public override RemindersSessionData Export() =>
        new() { Reminders = [.. _reminders.Select(one => new ReminderSessionData(one.Key.Category, one.Key.ContextId, one.Value))] };

    public DateTime? GetTime(ReminderId id) => _reminders.TryGetValue(id, out var time) ? time : null;
    public void Remove(ReminderId id) => _reminders.Remove(id);

    public void Change(ReminderId id, DateTime remindsAt)
    {
        _reminders[id] = remindsAt;
        TriggerEventAsync(new ReminderEvents.OnReminderChanged(id, remindsAt));
    }
}
