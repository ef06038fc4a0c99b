using System.Globalization;
using SQLite;

namespace Definitions;

/// <summary>A tuning value of the game, kept as text. A value that is missing or does not parse gives the reader's default.</summary>
[Table("game_settings")]
public sealed class GameSettingDefinition : DefinitionBase
{
    public static readonly GameSettingDefinition Empty = new();

    [Column("module")] public string? Module { get; init; }
    [Column("name")] public string? Key { get; init; }
    [Column("value")] public string? Value { get; init; }

    public int Get(int defaultValue) => int.TryParse(Value, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : defaultValue;

    public float Get(float defaultValue) => float.TryParse(Value, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : defaultValue;

    public DateTime Get(DateTime defaultValue) => DateTime.TryParse(Value, CultureInfo.InvariantCulture, out var value) ? value : defaultValue;

    /// <summary>The value counts seconds.</summary>
    public TimeSpan Get(TimeSpan defaultValue) =>
        float.TryParse(Value, NumberStyles.Float, CultureInfo.InvariantCulture, out float seconds) ? TimeSpan.FromSeconds(seconds) : defaultValue;

    public string Get(string defaultValue) => string.IsNullOrEmpty(Value) ? defaultValue : Value;

    /// <summary>The value is JSON.</summary>
    public T Get<T>(T defaultValue) =>
        string.IsNullOrEmpty(Value) ? defaultValue : Parser.DeserializeObject<T>(Value) ?? defaultValue;

    public static implicit operator int(GameSettingDefinition setting) => setting.Get(0);

    public static implicit operator float(GameSettingDefinition setting) => setting.Get(0f);

    public static implicit operator DateTime(GameSettingDefinition setting) => setting.Get(DateTime.MinValue);
}
