namespace Hollowmere.Models.Trains;

[Table("train_level")]
public sealed class TrainLevelDefinition : DefinitionBase, ISingleKeyDefinition
{
    int[]? _powerByRarity;

    [PrimaryKey, Column("train_level")] public int TrainLevel { get; init; }
    [Column("power")] public string PowerRaw { get; init; } = "";

    public int Key => TrainLevel;

    /// <summary>Returns the power for a rarity, counted from 1; -1 if the level defines none for it.</summary>
    public int GetPowerByRarity(int rarity)
    {
        _powerByRarity ??= DefinitionUtils.ParseInts(PowerRaw, ';');
        return rarity - 1 < _powerByRarity.Length ? _powerByRarity[rarity - 1] : -1;
    }
}
