namespace Hollowmere.Server;

/// <summary>What a simulated player means to do a little later.</summary>
enum Intent
{
    AnswerRequest,
    FollowInvite,
    Confirm,
    Apply,
    Greet,
    Introduce,
    Reply,
    ReplyToQuestion,
    ReplyWithSticker,
    Help,
    Cheer,
}

/// <param name="Subject">The player or the job that it concerns.</param>
sealed record Plan(Intent Intent, string GuildId, string Subject, DateTime Due);

/// <summary>
/// The simulated players around a real one. They visit the game at their usual hours, and react to what the real player does. All of that
/// only changes documents, and only in guilds with a real member: elsewhere nobody would see it.
/// </summary>
sealed partial class Companions(GameServer server)
{
    static readonly string Plans = Paths.Private("plans");

    /// <summary>Lets everything happen that was due until now, each thing at its own time.</summary>
    /// <param name="player">A real player.</param>
    /// <param name="isPaid">
    /// Whether the player has received what they have earned for their guild. Until then it does not remove them, however long they were
    /// away.
    /// </param>
    public void Live(string player, bool isPaid = false)
    {
        var now = server.Clock.Now;
        server.Guilds.Translate();
        if (server.Profiles[player] is { GuildId: { } guildId } profile && server.Guilds.Find(guildId) is { } guild)
        {
            var away = Absence(guild);
            if (!isPaid && away > MaxAbsence) return;
            // Before HandleAbsence, which may remove the player: by then the others have completed jobs of which the player gets a share.
            PassTime(guildId, profile.Level, now);
            HandleAbsence(guild, player, away);
        }
        CarryOut(now);
    }

    void CarryOut(DateTime until)
    {
        while (Due(until) is ({ } id, { } plan))
        {
            server.Documents.Delete(Paths.In(Plans, id));
            if (server.Guilds.Find(plan.GuildId, plan.Due) is { } guild) Carry(plan, guild, Dice.Of(id).With(plan.Due.Ticks));
        }
    }

    /// <summary>Returns the status of an action. If it succeeded, a reaction is planned, but only one at a time for each subject.</summary>
    public GuildStatus PlanReaction(GuildStatus deed, Intent intent, Guild guild, string subject)
    {
        if (deed != GuildStatus.Done) return deed;
        string path = Paths.In(Plans, $"{guild.Id}.{intent}.{subject}");
        var (least, most) = SecondsUntil(intent);
        var due = guild.Now.AddSeconds((int)Dice.Of(path).With(guild.Now.Ticks).Between(least, most));
        if (!server.Documents.Has(path)) server.Documents.Set(path, new Plan(intent, guild.Id, subject, due));
        return deed;
    }

    /// <summary>Must be called just before a player becomes a member.</summary>
    public void PlanWelcome(Guild guild, string player)
    {
        if (server.Company.IsSimulated(player))
        {
            _lastDeeds[player] = guild.Now;
            PlanReaction(GuildStatus.Done, Intent.Introduce, guild, player);
        }
        else PassTime(guild.Id, server.Profiles[player]!.Level, guild.Now);
        PlanReaction(GuildStatus.Done, Intent.Greet, guild, player);
    }

    /// <summary>Makes simulated players ask to join the guild.</summary>
    public void PlanApplication(Guild guild) => PlanReaction(GuildStatus.Done, Intent.Apply, guild, "");

    /// <summary>Plans an answer to a real player's message; <paramref name="text"/> is null for a sticker.</summary>
    public void PlanReply(Guild guild, string player, string? text) => PlanReaction(GuildStatus.Done,
        text is null ? Intent.ReplyWithSticker : text.Contains('?') ? Intent.ReplyToQuestion : Intent.Reply, guild, player);

    /// <summary>Sends the player an invitation from one guild that would suit them, in place of any earlier one.</summary>
    public void Invite(string player)
    {
        var guilds = server.Guilds.All().FindAll(guild => server.Company.FindGuild(guild.Id) is not null);
        foreach (var guild in guilds) guild.DropInvite(player);
        var host = guilds.Where(guild => guild.CheckApplicant(player) == GuildStatus.Done)
            .MaxBy(guild => guild.Document.MemberCount * Dice.Of(player).With(guild.Id).With(guild.Now.Ticks).Between(0.5, 1));
        if (host is not null && Leader(host) is { } leader) host.Invite(leader, player);
    }

    public void Forget(string player) => server.Documents.Delete<Plan>(Plans, plan => plan.Subject == player);

    static (int Least, int Most) SecondsUntil(Intent intent) => intent switch
    {
        Intent.AnswerRequest or Intent.FollowInvite => (10, 40),
        Intent.Help or Intent.Apply => (20, 60),
        Intent.Greet => (8, 16),
        _ => (3, 8),
    };

    (string? Id, Plan? Plan) Due(DateTime now) =>
        server.Documents.All<Plan>(Plans).Where(plan => plan.Fields.Due <= now).OrderBy(plan => plan.Fields.Due).FirstOrDefault();

    List<SimulatedPlayer> Crew(Guild guild) => [.. guild.MemberIds.Select(server.Company.FindPlayer).OfType<SimulatedPlayer>()];

    /// <summary>Returns null if a real player leads the guild.</summary>
    string? Leader(Guild guild) => Crew(guild).Find(member => guild.RoleOf(member.StorageId)!.IsSuperAdmin)?.StorageId;
}
