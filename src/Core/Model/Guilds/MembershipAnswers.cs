namespace Hollowmere.Models.Guilds;

[MappedData]
public sealed class GuildCreatedData : IGuildAnswerData
{
    public GuildSessionData Guild { get; set; } = new();

    int IGuildAnswerData.Status => Guild.Status;
}

[BackendCommand("Guild:Create")]
public sealed class GuildCreated : GuildAnswer<GuildCreatedData>
{
    protected override void Succeed(GuildCreatedData data)
    {
        Context.Get<WarehouseModel>().Remove(Guild.CreationPrice);
        Guild.Add(data.Guild);
        Guild.Join(data.Guild.Id, GuildRoleDefinition.Highest);
    }

    protected override void Fail(GuildCreatedData data) => TellAtOnce(new GuildEvents.OnGuildCreateFailed(data.Guild.Status));
}

[MappedData]
public sealed class GuildEditedData : IGuildAnswerData
{
    public GuildSessionData Guild { get; set; } = new();

    int IGuildAnswerData.Status => Guild.Status;
}

[BackendCommand("Guild:Edit")]
public sealed class GuildEdited : GuildAnswer<GuildEditedData>
{
    protected override void Fail(GuildEditedData data) => TellAtOnce(new GuildEvents.OnGuildUpdateFailed(data.Guild.Id, data.Guild.Status));
}

[MappedData]
public sealed class GuildJoinedData : GuildAnswerData;

[BackendCommand("Guild:Join")]
public sealed class GuildJoined : GuildAnswer<GuildJoinedData>
{
    protected override void Succeed(GuildJoinedData data) => Guild.Join(data.GuildId, GuildRoleDefinition.Lowest);
    protected override void Fail(GuildJoinedData data) => TellAtOnce(new GuildEvents.OnGuildJoinFailed(data.GuildId, data.Status));
}

[MappedData]
public sealed class GuildLeftData : GuildAnswerData;

[BackendCommand(CommandName)]
public sealed class GuildLeft : GuildAnswer<GuildLeftData>
{
    public const string CommandName = "Guild:Leave";

    /// <summary>Clears the guild leaderboards, which still show the former guild as the player's own.</summary>
    public static void ClearGuildData(GameModelContext context)
    {
        Clear(CompetitionScope.Global, LeaderboardCategory.GlobalGuild, LeaderboardCategory.GlobalGuildContribution);
        Clear(CompetitionScope.Group, LeaderboardCategory.LeagueGuild, LeaderboardCategory.LeagueGuildContribution);

        void Clear(string scope, params string[] boards)
        {
            if (context.Get<CompetitionModel>().Find(ContentCategory.Guild, scope) is not { } competition) return;
            foreach (string board in boards) context.Get<LeaderboardModel>().Clear(new BoardId(board, competition.Id));
        }
    }

    protected override void Succeed(GuildLeftData data)
    {
        Guild.Leave(Guild.GuildId ?? data.GuildId);
        ClearGuildData(Context);
    }

    protected override void Fail(GuildLeftData data)
    {
        Log.Error($"Guild leave failed with status '{data.Status}'.", CommandName);
        Tell(new GuildEvents.OnGuildLeaveFailed(data.GuildId, data.Status));
    }
}

[MappedData]
public sealed class GuildDisbandedData : GuildAnswerData;

[BackendCommand("Guild:Disband")]
public sealed class GuildDisbanded : GuildAnswer<GuildDisbandedData>
{
    protected override void Succeed(GuildDisbandedData data)
    {
        Guild.Leave(data.GuildId);
        Guild.Disband(data.GuildId);
        GuildLeft.ClearGuildData(Context);
    }

    protected override void Fail(GuildDisbandedData data) => TellAtOnce(new GuildEvents.OnGuildDisbandFailed(data.GuildId, data.Status));
}
