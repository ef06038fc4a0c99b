namespace Hollowmere.Server;

sealed partial class Companions
{
    /// <summary>
    /// A guild led by a real player gets requests to join until it has this many members. Other guilds have no such limit.
    /// </summary>
    const int LivelyGuild = 10;

    const int MostWaiting = 2, JobsOfAnOfficer = 3;

    /// <summary>How long a member may stay away before they are removed, and an officer before they lose their role.</summary>
    static readonly TimeSpan MaxAbsence = TimeSpan.FromDays(30), MaxOfficerAbsence = TimeSpan.FromDays(14);

    /// <summary>The longest pause between two players who want to join.</summary>
    const int MostQuietDays = 2;

    void Carry(Plan plan, Guild guild, Dice dice)
    {
        string subject = plan.Subject;
        switch (plan.Intent)
        {
            case Intent.AnswerRequest when Leader(guild) is { } leader:
                if (guild.Answer(leader, subject, yes: true) == GuildStatus.Full) guild.DropRequest(subject);
                break;
            case Intent.FollowInvite when server.Company.IsSimulated(subject):
                if (guild.FollowInvite(subject) != GuildStatus.Done) guild.DropInvite(subject);
                break;
            case Intent.Confirm when server.Company.IsSimulated(subject):
                if (guild.Confirm(subject) != GuildStatus.Done) guild.DropRequest(subject);
                break;
            case Intent.Apply:
                Apply(guild, dice);
                break;
            case Intent.Introduce when guild.Member(subject) is not null:
                Say(guild, subject, "introduction", dice);
                break;
            case Intent.Help:
                Help(guild, guild.Jobs[subject], dice);
                break;
            default:
                Speak(plan, guild, dice);
                break;
        }
    }

    void Speak(Plan plan, Guild guild, Dice dice)
    {
        if (guild.Member(plan.Subject) is null || Somebody(guild, dice, but: plan.Subject) is not { } speaker) return;
        string? topic = plan.Intent switch
        {
            Intent.Greet => "greeting",
            Intent.Reply => "reply",
            Intent.ReplyToQuestion => "answer",
            Intent.ReplyWithSticker => Sticker,
            Intent.Cheer => "job_done",
            _ => null,
        };
        if (topic is not null) Say(guild, speaker, topic, dice, server.Profiles[plan.Subject]?.Name);
        if (plan.Intent == Intent.Cheer) PromoteIfDeserved(guild, plan.Subject);
    }

    /// <summary>Promotes an ordinary member who has delivered to enough jobs.</summary>
    void PromoteIfDeserved(Guild guild, string player)
    {
        if (guild.Member(player) is { Jobs: >= JobsOfAnOfficer } member && member.Role == GuildRoleDefinition.Lowest
            && Leader(guild) is { } leader) guild.Promote(leader, player, guild.RoleOf(player)!.NextRole);
    }

    /// <summary>
    /// Demotes an officer who stays away for weeks, and in the end removes the member. An officer who returns in time gets requests to
    /// answer.
    /// </summary>
    void HandleAbsence(Guild guild, string player, TimeSpan away)
    {
        if (guild.RoleOf(player) is not { } role || Leader(guild) is not { } leader) return;
        if (away > MaxAbsence) guild.Kick(leader, player);
        else if (away > MaxOfficerAbsence) guild.Demote(leader, player, role.PreviousRole);
        else if (role.CanHandleJoinRequest) PlanApplication(guild);
    }

    TimeSpan Absence(Guild guild) => guild.Now - (server.Documents.Get<Diary>(Paths.In(Diaries, guild.Id))?.Until ?? guild.Now);

    /// <summary>Lets a simulated member deliver to a job, so that the real player does not work alone.</summary>
    void Help(Guild guild, GuildJobDocument? job, Dice dice)
    {
        if (job is not { Rest: > 0 } || Somebody(guild, dice) is not { } helper) return;
        Deliver(guild, job, helper, dice.With("load").Between(0.3, 0.7));
        if (dice.With("word").Value < 0.35) Say(guild, helper, "helping", dice);
    }

    /// <summary>
    /// Lets a simulated player ask to join, and plans when the next one does. The first ones come within minutes; the larger the guild, the
    /// longer it takes.
    /// </summary>
    void Apply(Guild guild, Dice dice)
    {
        if (guild.MemberIds.TrueForAll(server.Company.IsSimulated)) return;
        int size = guild.Document.MemberCount + guild.OpenRequests;
        var applicant = server.Company.Players.Where(player => player.GuildId is null).OrderBy(player => dice.With(player.Id).Value)
            .FirstOrDefault(player => guild.CheckApplicant(player.StorageId) == GuildStatus.Done && !guild.IsExpecting(player.StorageId));
        bool isLed = Leader(guild) is not null;
        if (applicant is not null && (isLed || size < LivelyGuild) && guild.OpenRequests < MostWaiting
            && (isLed || guild.Join(applicant.StorageId) == GuildStatus.NotThatWay)) guild.Ask(applicant.StorageId);
        var from = server.Clock.Now - Remembered > guild.Now ? server.Clock.Now - Remembered : guild.Now;
        double pause = Math.Min(dice.With("pause").Between(60, 120) * size * size * size, TimeSpan.SecondsPerDay * MostQuietDays);
        var next = from.AddSeconds((int)pause);
        server.Documents.Set(Paths.In(Plans, $"{guild.Id}.{Intent.Apply}."), new Plan(Intent.Apply, guild.Id, "", next));
    }

    string? Somebody(Guild guild, Dice dice, string? but = null) =>
        Crew(guild).Where(member => member.StorageId != but).MinBy(member => dice.With(member.Id).Value / member.Zeal)?.StorageId;
}
