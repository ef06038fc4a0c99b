namespace Definitions;

/// <summary>The template of a notification that the device shows while the game is closed.</summary>
[Table("notification")]
public sealed class NotificationDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("priority")] public int Priority { get; init; }
    [Column("category")] public int Category { get; init; }
    [Column("title_loca_key")] public string? TitleLocaKey { get; init; }
    [Column("title_loca_keys")] public string? TitleLocaKeysRaw { get; init; }
    [Column("text_loca_key")] public string? TextLocaKey { get; init; }
    [Column("text_loca_keys")] public string? TextLocaKeysRaw { get; init; }
    [Column("profile")] public string? Profile { get; init; }
    [Column("data")] public string? RawData { get; init; }
    [Column("time_from_pla")] public int TimeFromPlayerLastAction { get; init; }
    [Column("repeat_interval")] public int RepeatInterval { get; init; }
    [Column("enabled")] public bool Enabled { get; init; }
    [Column("show_once")] public bool ShowOnce { get; init; }
    [Column("show_at_night")] public bool ShowAtNight { get; init; }
    [Column("show_badge")] public bool ShowBadge { get; init; }
    [Column("always_scheduled")] public bool AlwaysScheduled { get; init; }

    public int Key => Id;
    public string? Data => RawData;
    public IReadOnlyList<string> TitleLocaKeys => field ??= Alternatives(TitleLocaKeysRaw, TitleLocaKey);
    public IReadOnlyList<string> TextLocaKeys => field ??= Alternatives(TextLocaKeysRaw, TextLocaKey);

    static string[] Alternatives(string? keys, string? onlyKey) =>
        string.IsNullOrEmpty(keys) ? [onlyKey ?? ""] : DefinitionUtils.ParseStrings(keys, ';');
}
