namespace Hollowmere.Presentation;

public static class GuildPresentationEvents
{
    /// <summary>The player reached for a gift whose time is over.</summary>
    public readonly record struct OnChatMessageExpired(ChatMessageData Message) : IEvent;
}

/// <summary>Follows the player's guild in the cloud, keeps the other guilds that were read, and tells him what others did to him.</summary>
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

    /// <summary>What the trade centre opens with; 0 for nothing.</summary>
    public int LastTradeCenterArticleId { get; set; }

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
        RegisterEvent<ChatEvents.OnMessageAdded>(e => Context.Player.SetDirty(e.Message.Author));   // he has just been here
        RegisterEvent<GuildEvents.OnMemberKicked>(e => Context.Player.GetEntry(e.TargetId)?.Data?.GuildId = null);
        UpdateOn<GuildEvents.OnGuildJobRemoved>(FetchShare);
        RegisterEvent<GuildEvents.OnPlayerKicked>(_ => TellOfKick());
        RegisterEvent<GuildEvents.OnPlayerRoleChanged>(e => TellRole(e.NewRole, e.OldRole));
    }

    /// <summary>Nothing when it must be fetched first: its arrival is told by an event.</summary>
    public GuildData? Get(string? guildId, bool requestMembers)
    {
        if (string.IsNullOrEmpty(guildId)) return null;
        if (Has(guildId, requestMembers)) return Get(guildId);
        Context.ProcessCommand(new RequestGuildInput(guildId, requestMembers));
        return null;
    }

    /// <summary>Only what is known already.</summary>
    public GuildData? Get(string? guildId) =>
        guildId == _guildModel.GuildId ? _guildModel.Current : _guilds.GetValueOrDefault(guildId ?? "");

    public bool Has(string? guildId, bool requireMembers) => Get(guildId) is { } guild && (!requireMembers || guild.Members.Count > 0);

    public bool WasKickedWhileOffline() =>
        Context.Storage.Load(LastGuildId, "") != "" && string.IsNullOrEmpty(_playerModel.GetPlayer().GuildId);

    /// <summary>Tells what was done to the player while the game was closed.</summary>
    public void CheckGuildChanges()
    {
        if (WasKickedWhileOffline()) TellOfKick();
        else if (Context.Storage.Load(LastGuildRole, 0) is > 0 and var known && Role > 0 && known != Role) TellRole(Role, known);
    }

    /// <summary>
    /// Remembered until he has read it: nobody may be at the machine, where the game then starts anew. What comes while it starts waits
    /// behind the badge.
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

    /// <summary>The guild, or without one whoever wants to have the player.</summary>
    void Follow(string? guildId)
    {
        Context.ProcessCommand(new SubscribeToGuildRequestsInput(string.IsNullOrEmpty(guildId) ? _playerModel.StorageId : null));
        Context.ProcessCommand(new SubscribeToGuildInput(guildId));
    }

    /// <summary>A search brings no members; those that are known stay while their number does.</summary>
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

    /// <summary>Whether he was removed is told a moment later: the game may start anew before that, and then tells him by what it remembers.</summary>
    void OnGuildLeft(GuildEvents.OnGuildLeft e)
    {
        Follow(null);
        _guilds.Remove(e.GuildId);
        ScheduleOnNextTick(ForgetMembership);
        ForgetSeen();
        Context.ScreenNavigator.LeaveGuildsLand();
    }

    /// <summary>Of those who have joined since their profiles were read.</summary>
    void ForgetOutdatedProfiles()
    {
        foreach (var member in _guildModel.Current?.Members ?? [])
            if (Context.Player.GetEntry(member.StorageId)?.Data?.GuildId != _guildModel.GuildId) Context.Player.SetDirty(member.StorageId);
    }

    /// <summary>It comes with the server's next answer, for which an idle game would wait a minute.</summary>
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
