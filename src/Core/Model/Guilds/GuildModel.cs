/*
 * Holds the player's guild, role, invites, join requests, gift claims and shops, and raises events
 * as they change. Init and PostInit load the saved state; then Join records a membership by id
 * alone, Update supplies the guild's data, and Leave undoes both. Between Join and Update,
 * _memberOf is set while Current is still null, so code that needs the membership must consider
 * both. The role is looked up again whenever members arrive.
 */
namespace Hollowmere.Models.Guilds;

/// <summary>The player's membership in a guild. The server decides on every change; this model only applies what arrives.</summary>
[Model("guild")]
public sealed partial class GuildModel : ModelBase<GuildsSessionData>, IGuildModel
{
    const string Settings = "guild";
    const int DefaultLevelFrom = 25;

    readonly List<GuildInvite> _invites = [];
    readonly List<GuildJoinRequest> _joinRequests = [];
    /// <summary>
    /// Ordinal sorting gives the export the same order under any culture.
    /// </summary>
    readonly SortedSet<string> _claimedRewardIds = new(StringComparer.Ordinal);
    readonly SortedDictionary<string, string> _guildShops = new(StringComparer.Ordinal);
    PlayerModel _playerModel = null!;

    /// <summary>The id of the player's guild, known before the guild's document has arrived.</summary>
    string? _memberOf;

    /// <summary>
    /// Comes from the saved data or from Join and is only exported; MemberSince reads the member
    /// list instead.
    /// </summary>
    DateTime _joinedAt;

    public string? GuildId => Current?.Id;
    public GuildData? Current { get; private set; }

    /// <summary>The default date until the guild's members have arrived.</summary>
    public DateTime MemberSince => Current?.GetMember(_playerModel.StorageId)?.JoinedAt ?? default;

    /// <summary>
    /// Stays as loaded: joining or leaving later doesn't change it.
    /// </summary>
    public string? InitialGuildId { get; private set; }
    public IReadOnlyList<GuildInvite> Invites => _invites;
    public IReadOnlyList<GuildJoinRequest> JoinRequests => _joinRequests;
    public GuildRoleDefinition? PlayerRole { get; private set; }
    public int MaxMembers { get; private set; }
    public Article CreationPrice { get; private set; }
    public int GuildsLevelFrom { get; private set; }
    /// <summary>
    /// Remains true after the player leaves.
    /// </summary>
    public bool WasInGuild { get; private set; }

    /// <summary>
    /// Created on first use and then kept, so the definitions are filtered once.
    /// </summary>
    GuildEmblemGenerator EmblemGenerator => field ??= new(Context.Definitions);

    protected override void Init(GuildsSessionData? initialData)
    {
        _memberOf = InitialGuildId = initialData?.GuildId;
        _joinedAt = initialData?.JoinedAt ?? default;
        // A saved guild id proves a membership even if the flag itself is missing or false.
        WasInGuild = initialData?.WasInGuild == true || !string.IsNullOrEmpty(InitialGuildId);
        _claimedRewardIds.UnionWith(initialData?.ClaimedRewardIds ?? []);
        foreach (var shop in initialData?.Shops ?? []) AddShop(shop.Category, shop.MarketReference);
        MaxMembers = Setting(GameSettingKey.MaxMembers);
        CreationPrice = new(Setting(GameSettingKey.PriceArticle), Setting(GameSettingKey.PriceAmount));
        RegisterEvent<GuildEvents.OnMembersUpdated>(OnMembersUpdated);
    }

    /// <summary>
    /// Sets _playerModel, which Update, Leave and the role lookup rely on, so none of them may run
    /// earlier.
    /// </summary>
    protected override void PostInit(GuildsSessionData? initialData)
    {
        _playerModel = Context.Get<PlayerModel>();
        // Without the feature, the level falls back to 25.
        GuildsLevelFrom = Context.Get<GameFeatureModel>().HasFeature(Feature.Guilds, out int level, out _) ? level : DefaultLevelFrom;
    }

    /// <summary>
    /// Saves _memberOf rather than GuildId: a player exported between Join and Update would
    /// otherwise lose the guild.
    /// </summary>
    public override GuildsSessionData Export() => new()
    {
        GuildId = _memberOf,
        WasInGuild = WasInGuild,
        JoinedAt = _joinedAt,
        Shops = [.. _guildShops.Select(shop => new GuildShopSessionData(shop.Key, shop.Value))],
        ClaimedRewardIds = [.. _claimedRewardIds],
    };

    public GuildEmblem GetRandomEmblem() => EmblemGenerator.GetNext(Context.Environment.Random);
    public bool IsInvited(string? storageId) => _invites.Exists(invite => invite.TargetId == storageId);
    public bool IsClaimed(string rewardId) => _claimedRewardIds.Contains(rewardId);
    public string? GetShop(string category) => _guildShops.GetValueOrDefault(category);

    /// <summary>
    /// Returns the first reason that applies. A level 10 player looking at a full guild that asks
    /// for level 20 gets GuildFull, not PlayerLevelTooLow.
    /// </summary>
    public GuildJoinFailure CanJoin(GuildData data, PlayerData player)
    {
        if (!string.IsNullOrEmpty(player.GuildId)) return GuildJoinFailure.AlreadyInGuild;
        if (data.MemberCount >= MaxMembers) return GuildJoinFailure.GuildFull;
        if (player.Level < data.LevelFrom) return GuildJoinFailure.PlayerLevelTooLow;
        var type = Context.Definitions.Get<GuildTypeDefinition>(data.Type);
        if (!type.AllowsJoinRequest) return type.AllowsInvite ? GuildJoinFailure.GuildClosed : GuildJoinFailure.None;
        // One request per guild: while one is listed, another is refused.
        return _joinRequests.Exists(request => request.GuildId == data.Id) ? GuildJoinFailure.RequestAlreadySent : GuildJoinFailure.None;
    }

    /// <summary>
    /// A missing or empty table gives id 0.
    /// </summary>
    public GuildSessionData GetDefaultValues() => new()
    {
        Emblem = GetRandomEmblem(),
        Language = Context.Definitions.Get<GuildLanguageDefinition>()?.FirstOrDefault()?.Id ?? 0,
        Type = Context.Definitions.Get<GuildTypeDefinition>()?.FirstOrDefault()?.Id ?? 0,
        LevelFrom = GuildsLevelFrom,
    };

    /// <summary>Makes the player a member. The guild's data arrives later, with <see cref="Update"/>.</summary>
    public void Join(string guildId, int role)
    {
        (_memberOf, _joinedAt) = (guildId, Context.ServerTime);
        // The role has to come from the caller, because the member list isn't known yet.
        PlayerRole = Context.Definitions.Find<GuildRoleDefinition>(role);
        WasInGuild = true;
        // Up to now the lists held what concerned the player alone; SubscribeToGuild refills them
        // with the guild's own entries.
        ClearInvites();
        ClearJoinRequests();
        TriggerEventAsync(new GuildEvents.OnGuildJoined(guildId));
    }

    /// <summary>Sets the guild that the player has just founded.</summary>
    public void Add(GuildSessionData data)
    {
        // A form has no member list, so Members stays empty until the cloud delivers it.
        Current = new(data);
        _playerModel.GetPlayer().GuildId = data.Id;
        TriggerEventAsync(new GuildEvents.OnGuildCreated(data.Id));
    }

    public void Update(GuildData data)
    {
        Current = data;
        _playerModel.GetPlayer().GuildId = _memberOf = data.Id;
        // An empty list means that the members haven't arrived. Looking the player up in it would
        // give role 0 and overwrite the role that Join has set.
        if (data.Members.Count > 0) UpdateRole(data);
        TriggerEvent(new GuildEvents.OnGuildUpdated(data.Id));
    }

    /// <summary>
    /// Only announces the end; Current and the role stay until Leave is called.
    /// </summary>
    public void Disband(string guildId) => TriggerEvent(new GuildEvents.OnGuildDisbanded(guildId));

    /// <summary>
    /// Ends the membership, even before the guild's document has arrived: a player who is removed that early must not stay a member.
    /// </summary>
    public void Leave(string? guildId)
    {
        // Another guild's id is ignored. So is a second call for the same guild, since both ids
        // are null by then, and OnGuildLeft is raised once.
        if (string.IsNullOrEmpty(guildId) || guildId != (GuildId ?? _memberOf)) return;
        (Current, PlayerRole, _memberOf) = (null, null, null);
        ClearInvites();
        ClearJoinRequests();
        // CanJoin reads this id; left in place, it would answer AlreadyInGuild for every guild.
        _playerModel.GetPlayer().GuildId = "";
        TriggerEvent(new GuildEvents.OnGuildLeft(guildId));
    }

    public void Add(GuildInvite invite)
    {
        // The first invite with an id wins, even if a later one differs. To replace one, remove it
        // first.
        if (!_invites.Exists(known => known.Id == invite.Id)) _invites.Add(invite);
    }

    public void Add(GuildJoinRequest request)
    {
        if (!_joinRequests.Exists(known => known.Id == request.Id)) _joinRequests.Add(request);
    }

    /// <summary>
    /// Removing and clearing raise no events here; the callers announce the change once they are
    /// done.
    /// </summary>
    public void RemoveInvite(string inviteId) => _invites.RemoveAll(invite => invite.Id == inviteId);
    public void RemoveJoinRequest(string id) => _joinRequests.RemoveAll(request => request.Id == id);
    public void ClearInvites() => _invites.Clear();
    public void ClearJoinRequests() => _joinRequests.Clear();
    /// <summary>
    /// A category has one shop: a later reference replaces the earlier one.
    /// </summary>
    public void AddShop(string category, string marketReference) => _guildShops[category] = marketReference;

    public void Claim(string rewardId)
    {
        // Add returns false for an id that is already claimed, so a repeated claim raises no
        // event.
        if (_claimedRewardIds.Add(rewardId)) TriggerEventAsync(new GuildEvents.OnGuildRewardClaimed(rewardId));
    }

    /// <summary>
    /// SubscribeToGuild changes the member list in place and leaves PlayerRole alone; this brings
    /// the role up to date.
    /// </summary>
    void OnMembersUpdated(GuildEvents.OnMembersUpdated e)
    {
        if (Current is { } guild) UpdateRole(guild);
    }

    /// <summary>
    /// A player who isn't in the list is looked up as role 0.
    /// </summary>
    void UpdateRole(GuildData guild) =>
        PlayerRole = Context.Definitions.Find<GuildRoleDefinition>(guild.GetMember(_playerModel.StorageId)?.Role ?? 0);

    int Setting(string key) => Context.Definitions.GetSetting(Settings, key);
}
