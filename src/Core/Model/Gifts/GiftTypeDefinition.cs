namespace Hollowmere.Models.Gifts;

[Table("gift_type")]
public sealed class GiftTypeDefinition : DefinitionBase, ISingleKeyDefinition
{
    public const string DefaultClaimCategory = "default";

    [PrimaryKey, Column("gift_type")] public int GiftType { get; init; }
    [Column("title_loca_key")] public string TitleLocaKey { get; init; } = "";
    [Column("body_loca_key")] public string BodyLocaKey { get; init; } = "";

    /// <summary>The type of the group gift into which gifts of this type are combined; 0 for none.</summary>
    [Column("grouped_as_type")] public int GroupedAsType { get; init; }

    /// <summary>The screen that claims such gifts: one of <see cref="GiftClaimCategory"/>, or the gift popup.</summary>
    [Column("claim_category")] public string ClaimCategory { get; init; } = "";

    public int Key => GiftType;
    public bool IsGroupable => GroupedAsType > 0;
    public bool UsesDefaultClaim => ClaimCategory == DefaultClaimCategory;
}

public static class GiftCategory
{
    /// <summary>The id of such a gift is the code for which it was given.</summary>
    public const int Reengagement = 5;

    public const int GuildJob = 6;
    public const int TrainTrisWagon = 102;
    public const int TrainTrisProgress = 103;
    public const int Vote = 22002;
}

public static class GiftClaimCategory
{
    public const string GuildJob = "guild_job";
    public const string Competition = "competition";
    public const string Community = "community";
    public const string TrainTrisProgress = "traintris_progress";
    public const string TrainTrisWagon = "traintris_wagon";
}
