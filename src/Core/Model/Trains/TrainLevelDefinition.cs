namespace Hollowmere.Models.Trains;

[Table("train_level")]
public sealed class TrainLevelDefinition : DefinitionBase, ISingleKeyDefinition
{
    int[]? _powerByRarity;

    [PrimaryKey, Column("train_level")] public int TrainLevel { get; init; }
    [Column("power")] public string PowerRaw { get; init; } = "";

    public int Key => TrainLevel;

    /// <summary>Rarities count from 1; -1 when the level names no power for one.</summary>
    public int GetPowerByRarity(int rarity)
    {
        _powerByRarity ??= DefinitionUtils.ParseInts(PowerRaw, ';');
        return rarity - 1 < _powerByRarity.Length ? _powerByRarity[rarity - 1] : -1;
    }
}
