namespace Hollowmere.Models.Guilds;

/// <summary>A member's rank and rights. The higher the level, the higher the rank.</summary>
[Table("guild_role")]
public sealed class GuildRoleDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("role_level")] public int Role { get; init; }
    [Column("name_loca_key")] public string NameLocaKey { get; init; } = "";
    [Column("color")] public string? ColorRaw { get; init; }

    /// <summary>Whether this is the leader's role.</summary>
    [Column("is_super_admin")] public bool IsSuperAdmin { get; init; }

    /// <summary>How many members may have this role; 0 for no limit.</summary>
    [Column("max_members")] public int MaxMembers { get; init; }

    [Column("allows_guild_edit")] public bool CanEditGuild { get; init; }
    [Column("allows_invite")] public bool CanInvite { get; init; }
    [Column("allows_join_request")] public bool CanHandleJoinRequest { get; init; }

    /// <summary>The role after a promotion; 0 if there is none.</summary>
    [Column("next")] public int NextRole { get; init; }

    /// <summary>The role after a demotion; 0 if there is none.</summary>
    [Column("prev")] public int PreviousRole { get; init; }

    [Column("can_promote_roles")] public string? CanPromoteRolesRaw { get; init; }
    [Column("can_demote_roles")] public string? CanDemoteRolesRaw { get; init; }
    [Column("can_kick_roles")] public string? CanKickRolesRaw { get; init; }

    /// <summary>The founder's role.</summary>
    public static int Highest => Definitions.Get<GuildRoleDefinition>()!.Max(row => row.Role);

    /// <summary>A newcomer's role.</summary>
    public static int Lowest => Definitions.Get<GuildRoleDefinition>()!.Min(row => row.Role);

    public int Key => Role;
    public Color Color => ColorUtils.FromHexStringOrWhite(ColorRaw);
    public IReadOnlySet<int> CanPromoteRoles => field ??= Parse(CanPromoteRolesRaw);
    public IReadOnlySet<int> CanDemoteRoles => field ??= Parse(CanDemoteRolesRaw);
    public IReadOnlySet<int> CanKickRoles => field ??= Parse(CanKickRolesRaw);

    public bool CanPromote(int role) => CanPromoteRoles.Contains(role);
    public bool CanDemote(int role) => CanDemoteRoles.Contains(role);
    public bool CanKick(int role) => CanKickRoles.Contains(role);

    static HashSet<int> Parse(string? roles) => [.. DefinitionUtils.ParseInts(roles, ';')];
}
