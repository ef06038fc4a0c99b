namespace Definitions.Game;

/// <summary>A pattern of what players may not write.</summary>
[Table("profanity_blacklist")]
public sealed class ProfanityDefinition : DefinitionBase, IStringKeyDefinition
{
    [PrimaryKey, Column("word")] public string Word { get; init; } = "";

    public string Key => Word;
}
