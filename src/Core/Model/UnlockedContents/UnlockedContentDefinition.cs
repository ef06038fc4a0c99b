namespace Hollowmere.Models.UnlockedContents;

public enum UnlockedContentCategory
{
    None = 0,
    Train = 1,
    Destination = 2,
    CityBuilding = 3,
    Factory = 4,
    JobLocation = 5,
    Milestone = 6,
    ContractSlot = 7,
    Avatar = 8,
    LogisticsTrack = 9,
    RewardPassDeluxeVisuals = 10,
}

/// <summary>A piece of content that stays closed until the player gets its unlock.</summary>
[Table("unlocked_content")]
public sealed class UnlockedContentDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("name_loca_key")] public string? NameLocaKey { get; init; }
    [Column("content_type")] public UnlockedContentCategory ContentCategory { get; init; }

    /// <summary>The id of the unlocked content within its category.</summary>
    [Column("content_id")] public int ContentId { get; init; }

    /// <summary>How long after the unlock it can be claimed, in seconds.</summary>
    [Column("claim_delay")] public int ClaimDelay { get; init; }

    public int Key => Id;
    public bool HasDelayedUnlock => ClaimDelay > 0;

    public override string ToString() => $"id={Id} content={ContentCategory} content_id={ContentId}";
}
