namespace Definitions.Game;

/// <summary>What the player reads for a status or error code.</summary>
[Table("status_code")]
public sealed class StatusCodeDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("code")] public int Code { get; init; }
    [Column("name_loca_key")] public string? NameLocaKey { get; init; }

    public int Key => Code;
}
