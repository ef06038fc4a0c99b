namespace Hollowmere.Models.Guilds;

[MappedData]
public sealed class MemberPromotedData : GuildMemberAnswerData
{
    public int Role { get; set; }
}

[BackendCommand(CommandName)]
public sealed class MemberPromoted : GuildAnswer<MemberPromotedData>
{
    public const string CommandName = "Guild:Member:Promote";

    protected override void Succeed(MemberPromotedData data) => Tell(new GuildEvents.OnMemberPromoted(data.GuildId, data.TargetId));

    protected override void Fail(MemberPromotedData data)
    {
        Log.Error($"Member promotion failed with status '{data.Status}'.", CommandName);
        Tell(new GuildEvents.OnMemberPromotionFailed(data.GuildId, data.TargetId, data.Status));
    }
}

[MappedData]
public sealed class MemberDemotedData : GuildMemberAnswerData
{
    public int Role { get; set; }
}

[BackendCommand(CommandName)]
public sealed class MemberDemoted : GuildAnswer<MemberDemotedData>
{
    public const string CommandName = "Guild:Member:Demote";

    protected override void Succeed(MemberDemotedData data) => Tell(new GuildEvents.OnMemberDemoted(data.GuildId, data.TargetId));

    protected override void Fail(MemberDemotedData data)
    {
        Log.Error($"Member demotion failed with status '{data.Status}'.", CommandName);
        Tell(new GuildEvents.OnMemberDemotionFailed(data.GuildId, data.TargetId, data.Status));
    }
}

[MappedData]
public sealed class MemberKickedData : GuildMemberAnswerData;

[BackendCommand(CommandName)]
public sealed class MemberKicked : GuildAnswer<MemberKickedData>
{
    public const string CommandName = "Guild:Member:Kick";

    protected override void Succeed(MemberKickedData data) => Tell(new GuildEvents.OnMemberKicked(data.GuildId, data.TargetId));

    protected override void Fail(MemberKickedData data)
    {
        Log.Error($"Member kick failed with status '{data.Status}'.", CommandName);
        Tell(new GuildEvents.OnMemberKickFailed(data.GuildId, data.TargetId, data.Status));
    }
}

[MappedData]
public sealed class PlayerKickedData : ICommandData
{
    public string GuildId { get; set; } = "";

    /// <summary>The member who removed the player.</summary>
    [MappedValue("InitiatorId")] public string SourceId { get; set; } = "";
}

/// <summary>Tells the player that they were removed from their guild.</summary>
[BackendCommand("Guild:Member:RemoveAfterKick")]
public sealed class PlayerKicked : BackendCommandBase<GameModelContext, PlayerKickedData>
{
    protected override void Execute(PlayerKickedData data)
    {
        Context.Get<GuildModel>().Leave(data.GuildId);
        Context.EventAggregator.TriggerAsync(new GuildEvents.OnPlayerKicked());
    }
}
