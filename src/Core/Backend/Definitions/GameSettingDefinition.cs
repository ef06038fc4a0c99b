namespace Definitions;

/// <summary>A tuning value of the game, kept as text. A value that is missing or does not parse gives the reader's default.</summary>
[Table("game_settings")]
public sealed class GameSettingDefinition : DefinitionBase
{
    public static readonly GameSettingDefinition Empty = new();

    [Column("module")] public string? Module { get; init; }
    [Column("name")] public string? Key { get; init; }
    [Column("value")] public string? Value { get; init; }

    public int Get(int defaultValue) => Value.TryParseInt(out int value) ? value : defaultValue;

    public float Get(float defaultValue) => Value.TryParseFloat(out float value) ? value : defaultValue;

    /// <summary>A time with a time zone is converted to UTC, which all times of the game are in.</summary>
    public DateTime Get(DateTime defaultValue)
    {
        if (!Value.TryParseDateTime(out var value)) return defaultValue;
        return value.Kind == DateTimeKind.Local ? value.ToUniversalTime() : value;
    }

    /// <summary>The value counts seconds.</summary>
    public TimeSpan Get(TimeSpan defaultValue) =>
        Value.TryParseFloat(out float seconds) ? TimeSpan.FromSeconds(seconds) : defaultValue;

    public string Get(string defaultValue) => string.IsNullOrEmpty(Value) ? defaultValue : Value;

    /// <summary>The value is JSON.</summary>
    public T Get<T>(T defaultValue) =>
        string.IsNullOrEmpty(Value) ? defaultValue : Parser.DeserializeObject<T>(Value) ?? defaultValue;

    public static implicit operator int(GameSettingDefinition setting) => setting.Get(0);

    public static implicit operator float(GameSettingDefinition setting) => setting.Get(0f);

    public static implicit operator DateTime(GameSettingDefinition setting) => setting.Get(DateTime.MinValue);
}
