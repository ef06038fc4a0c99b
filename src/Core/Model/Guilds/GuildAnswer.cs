namespace Hollowmere.Models.Guilds;

public interface IGuildAnswerData : ICommandData
{
    /// <summary>0 for success, otherwise the error code.</summary>
    int Status { get; }
}

public abstract class GuildAnswerData : IGuildAnswerData
{
    public string GuildId { get; set; } = "";
    public int Status { get; set; }
}

/// <summary>An answer that concerns another player.</summary>
public abstract class GuildMemberAnswerData : GuildAnswerData
{
    public string TargetId { get; set; } = "";
}

/// <summary>
/// The server's answer to a guild request. A failure never changes the model. Many successes don't either: the change then arrives with the
/// guild's cloud documents.
/// </summary>
public abstract class GuildAnswer<TData> : BackendCommandBase<GameModelContext, TData> where TData : IGuildAnswerData
{
    protected GuildModel Guild => Context.Get<GuildModel>();

    protected sealed override void Execute(TData data)
    {
        if (data.Status == 0) Succeed(data);
        else Fail(data);
    }

    protected virtual void Succeed(TData data) { }
    protected virtual void Fail(TData data) { }
    protected void Tell(IEvent outcome) => Context.EventAggregator.TriggerAsync(outcome);
    protected void TellAtOnce(IEvent outcome) => Context.EventAggregator.Trigger(outcome);
}
