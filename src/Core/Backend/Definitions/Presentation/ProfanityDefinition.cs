namespace Definitions.Game;

/// <summary>A word that players may not write.</summary>
[Table("profanity_blacklist")]
public sealed class ProfanityDefinition : DefinitionBase, IStringKeyDefinition
{
    [PrimaryKey, Column("word")] public string Word { get; init; } = "";

    /// <summary>Good words hold it, too, as "Brass" and "Saturday" do.</summary>
    [Column("whole")] public bool IsOnlyWhole { get; init; }

    public string Key => Word;
}
