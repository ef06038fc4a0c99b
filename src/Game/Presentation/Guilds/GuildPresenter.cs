namespace Hollowmere.Presentation;

public static class GuildPresentationEvents
{
    /// <summary>Raised when the player tries to claim a gift that has expired.</summary>
    public readonly record struct OnChatMessageExpired(ChatMessageData Message) : IEvent;
}

/// <summary>
/// Follows the player's guild in the cloud, caches other guilds, and tells players that they were removed or got another role.
/// </summary>
public sealed partial class GuildPresenter : ManagerBase
{
    const string LastGuildId = "last_guild_id", LastGuildRole = "last_guild_role", Removed = "removed";

    static readonly (int Tab, string Shop)[] Shops =
    [
        (ShopCategory.GuildDaily, GuildMarketCategory.Daily), (ShopCategory.GuildWeekly, GuildMarketCategory.Weekly),
        (ShopCategory.GuildContainer, GuildMarketCategory.Trains),
    ];

    readonly Dictionary<string, GuildData> _guilds = [];

    IGuildModel _guildModel = null!;
    IPlayerModel _playerModel = null!;

    bool _tellsOfKick;

    /// <summary>The article with which the trade centre opens; 0 for none.</summary>
    public int LastTradeCenterArticleId { get; set; }

    /// <summary>The league of the player's guild; null without a guild, and until its league is known.</summary>
    public LeagueDefinition? League => Context.Definitions.Find<LeagueDefinition>(_guildModel.Current?.League.LeagueId ?? 0);

    /// <summary>Whether the guild's trade centre is open.</summary>
    public bool HasTradeCenter => _guildModel.Current != null && Context.GetModel<ISeasonModel>().Current is { } season
        && season.IsActivated()
        && Context.GetModel<IContractModel>().GetContractList(season.Definition.ContractListId)?.IsAvailable(Context.ServerTime) == true;

    int Role => _guildModel.PlayerRole?.Role ?? 0;

    public override void Init()
    {
        (_guildModel, _playerModel) = (Context.GetModel<IGuildModel>(), Context.GetModel<IPlayerModel>());
        InitBadges();
        ScheduleOnNextTick(RegisterMarketResolver);
        if (!string.IsNullOrEmpty(_playerModel.StorageId)) Follow(_guildModel.InitialGuildId);
        else RegisterEvent<PlayerFirebaseEvents.OnStorageSignedIn>(_ => Follow(_guildModel.InitialGuildId));
        RegisterEvent<GuildEvents.OnGuildReceived>(OnGuildReceived);
        RegisterEvent<GuildEvents.OnGuildJoined>(OnGuildJoined);
        RegisterEvent<GuildEvents.OnGuildLeft>(OnGuildLeft);
        RegisterEvent<GuildEvents.OnMembersUpdated>(_ => ForgetOutdatedProfiles());
        // The author is online, so their cached profile shows an outdated last visit.
        RegisterEvent<ChatEvents.OnMessageAdded>(e => Context.Player.SetDirty(e.Message.Author));
        RegisterEvent<GuildEvents.OnMemberKicked>(e => Context.Player.GetEntry(e.TargetId)?.Data?.GuildId = null);
        UpdateOn<GuildEvents.OnGuildJobRemoved>(FetchShare);
        RegisterEvent<GuildEvents.OnPlayerKicked>(_ => TellOfKick());
        RegisterEvent<GuildEvents.OnPlayerRoleChanged>(e => TellRole(e.NewRole, e.OldRole));
    }

    /// <summary>Returns a guild, or null if it has to be fetched first; an event announces its arrival.</summary>
    public GuildData? Get(string? guildId, bool requestMembers)
    {
        if (string.IsNullOrEmpty(guildId)) return null;
        if (Has(guildId, requestMembers)) return Get(guildId);
        Context.ProcessCommand(new RequestGuildInput(guildId, requestMembers));
        return null;
    }

    /// <summary>Returns a guild if it is known already.</summary>
    public GuildData? Get(string? guildId) =>
        guildId == _guildModel.GuildId ? _guildModel.Current : _guilds.GetValueOrDefault(guildId ?? "");

    public bool Has(string? guildId, bool requireMembers) => Get(guildId) is { } guild && (!requireMembers || guild.Members.Count > 0);

    public bool WasKickedWhileOffline() =>
        Context.Storage.Load(LastGuildId, "") != "" && string.IsNullOrEmpty(_playerModel.GetPlayer().GuildId);

    /// <summary>Tells players that they were removed or got another role while the game was closed.</summary>
    public void CheckGuildChanges()
    {
        if (WasKickedWhileOffline()) TellOfKick();
        else if (Context.Storage.Load(LastGuildRole, 0) is > 0 and var known && Role > 0 && known != Role) TellRole(Role, known);
    }

    /// <summary>
    /// Tells the player that they were removed from their guild. This is stored until they have read it, because the game may restart while
    /// nobody is at the machine. During the start there are no screens, so then only the badge is set.
    /// </summary>
    void TellOfKick()
    {
        if (_tellsOfKick) return;
        Unschedule(ForgetMembership);
        Context.Storage.Save(LastGuildId, Removed);
        EvaluateGuildKickNotification();
        if (!Context.Screens.HasScreens) return;
        _tellsOfKick = true;
        GuildUtils.ShowKickDialog(Context, onRead: () =>
        {
            _tellsOfKick = false;
            ForgetMembership();
        });
    }

    /// <summary>Subscribes to the guild, or without one to the player's invitations and join requests.</summary>
    void Follow(string? guildId)
    {
        Context.ProcessCommand(new SubscribeToGuildRequestsInput(string.IsNullOrEmpty(guildId) ? _playerModel.StorageId : null));
        Context.ProcessCommand(new SubscribeToGuildInput(guildId));
    }

    /// <summary>Caches a guild. Search results lack the members, so the known ones are kept unless their number has changed.</summary>
    void OnGuildReceived(GuildEvents.OnGuildReceived e)
    {
        _guilds.Remove(e.GuildId, out var known);
        if (e.Data is not { } guild) return;
        if (guild.Members.Count == 0 && known?.Members.Count == guild.MemberCount) guild.Members = known.Members;
        _guilds[e.GuildId] = guild;
    }

    void OnGuildJoined(GuildEvents.OnGuildJoined e)
    {
        Follow(e.GuildId);
        Unschedule(ForgetMembership);
        Context.Storage.Save(LastGuildId, e.GuildId);
        Context.Storage.Save(LastGuildRole, Role);
        ForgetSeen();
    }

    /// <summary>
    /// Forgets the membership only on the next tick, because the event that tells of a removal follows this one. If the game restarts in
    /// between, it can still tell the player.
    /// </summary>
    void OnGuildLeft(GuildEvents.OnGuildLeft e)
    {
        Follow(null);
        _guilds.Remove(e.GuildId);
        ScheduleOnNextTick(ForgetMembership);
        ForgetSeen();
        Context.ScreenNavigator.LeaveGuildsLand();
    }

    /// <summary>Marks the profiles of members as outdated who have joined since their profiles were read.</summary>
    void ForgetOutdatedProfiles()
    {
        foreach (var member in _guildModel.Current?.Members ?? [])
            if (Context.Player.GetEntry(member.StorageId)?.Data?.GuildId != _guildModel.GuildId) Context.Player.SetDirty(member.StorageId);
    }

    /// <summary>Fetches the player's share. It comes with the server's next answer, for which an idle game would wait a minute.</summary>
    void FetchShare() => Context.ForceHeartbeat();

    void TellRole(int role, int before)
    {
        Context.Storage.Save(LastGuildRole, role);
        GuildUtils.ShowRoleChangeDialog(Context, role, before);
    }

    void ForgetMembership()
    {
        Context.Storage.Delete(LastGuildId);
        Context.Storage.Delete(LastGuildRole);
        EvaluateGuildKickNotification();
    }

    void RegisterMarketResolver()
    {
        foreach (var (tab, shop) in Shops) Context.GetManager<MarketPresenter>()!.RegisterMarket(tab, _ => _guildModel.GetShop(shop));
    }
}

public sealed partial class PresentationContext
{
    public GuildPresenter Guild => GetManager<GuildPresenter>()!;
}
