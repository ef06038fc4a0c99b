namespace Hollowmere.Models.Calendars;

/// <summary>A calendar with a reward for each day. Without dates it starts with each run of the event that refers to it.</summary>
[Table("calendar")]
public sealed class CalendarDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("presentation_data_id")] public int PresentationDataId { get; init; }
    [Column("starts_at")] public DateTime StartsAt { get; init; }
    [Column("ends_at")] public DateTime EndsAt { get; init; }

    public int Key => Id;
    public bool FollowsEvent => StartsAt == default;

    public CalendarPresentationDefinition PresentationData =>
        field ??= Definitions.Get<CalendarPresentationDefinition>(PresentationDataId);

    public IReadOnlyList<CalendarDayDefinition> Days => field ??= Definitions.Get<CalendarDayDefinition>(day => day.CalendarId == Id) ?? [];
}

[Table("calendar_day")]
public sealed class CalendarDayDefinition : DefinitionBase
{
    Reward? _reward;

    [Column("calendar_id")] public int CalendarId { get; init; }

    /// <summary>The number of the day, from 1.</summary>
    [Column("day")] public int Day { get; init; }

    [Column("rewards")] public string? RewardRaw { get; init; }
    [Column("background_color")] public string? BackgroundColorRaw { get; init; }

    public Reward Reward => _reward ??= Parser.ParseReward(RewardRaw);
    public Color BackgroundColor => ColorUtils.FromHexStringOrWhite(BackgroundColorRaw);

    public override string ToString() => $"calendar={CalendarId} day={Day}";
}

[Table("calendar_presentation_data")]
public sealed class CalendarPresentationDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("description_loca_key")] public string DescriptionLocaKey { get; init; } = "";
    [Column("header_sprite_id")] public string? HeaderSpriteIdRaw { get; init; }
    [Column("tab_sprite_id")] public string TabSpriteId { get; init; } = "";
    [Column("claim_background_color")] public string? ClaimBackgroundColorRaw { get; init; }

    public int Key => Id;
    public string HeaderSpriteId => "header/" + HeaderSpriteIdRaw;
    public Color ClaimBackgroundColor => ColorUtils.FromHexStringOrWhite(ClaimBackgroundColorRaw);
}
