namespace Hollowmere.Models.Guilds;

/// <summary>Defines how players can join a guild: directly, by request or by invitation.</summary>
[Table("guild_type")]
public sealed class GuildTypeDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("ordering")] public int Ordering { get; init; }
    [Column("name_loca_key")] public string NameLocaKey { get; init; } = "";
    [Column("description_loca_key")] public string DescriptionLocaKey { get; init; } = "";
    [Column("color")] public string? ColorRaw { get; init; }
    [Column("allows_direct_join")] public bool AllowsDirectJoin { get; init; }
    [Column("allows_join_request")] public bool AllowsJoinRequest { get; init; }
    [Column("allows_invite")] public bool AllowsInvite { get; init; }

    public int Key => Id;
    public Color Color => ColorUtils.FromHexStringOrWhite(ColorRaw);
}

/// <summary>A gift that a member shares in the chat.</summary>
[Table("guild_reward_distribution")]
public sealed class GuildRewardDefinition : DefinitionBase, ISingleKeyDefinition
{
    Reward? _reward;

    [PrimaryKey, Column("category")] public int Category { get; init; }
    [Column("content_loca_key")] public string ContentLocaKey { get; init; } = "";
    [Column("sprite_id")] public string SpriteId { get; init; } = "";
    [Column("rewards")] public string RewardRaw { get; init; } = "";

    public int Key => Category;
    public Reward Reward => _reward ??= Parser.ParseReward(RewardRaw);
}

[Table("guild_emblem_sprite")]
public sealed class GuildEmblemSpriteDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("sprite_id")] public string SpriteId { get; init; } = "";

    /// <summary>Whether the sprite can be the picture on an emblem's shield.</summary>
    [Column("is_image")] public bool IsImage { get; init; }

    /// <summary>Whether the sprite can be the pattern of an emblem's shield.</summary>
    [Column("is_style")] public bool IsStyle { get; init; }

    public int Key => Id;
}

[Table("guild_emblem_color")]
public sealed class GuildEmblemColorDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("value")] public string? Value { get; init; }

    public int Key => Id;
    public Color Color => ColorUtils.FromHexStringOrWhite(Value);
}

[Table("guild_language")]
public sealed class GuildLanguageDefinition : DefinitionBase, ISingleKeyDefinition
{
    /// <summary>The id for guilds in which every language is welcome.</summary>
    public const int Any = 5;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("name_loca_key")] public string NameLocaKey { get; init; } = "";

    public int Key => Id;
}
