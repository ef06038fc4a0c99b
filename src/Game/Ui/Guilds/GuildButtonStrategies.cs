using static Hollowmere.Models.Guilds.GuildEvents;

namespace Hollowmere.Ui;

/// <summary>
/// Ends a button's waiting state at the events that its constructor names. If none of them means success, the view ends it by showing the
/// new state.
/// </summary>
public abstract class GuildButtonStrategy(PresentationContext context) : LoadingButtonStrategy(context)
{
    protected const string GeneralFailure = "SYS004";

    readonly List<Action> _subscriptions = [];

    protected override void Enable() => _subscriptions.ForEach(static subscribe => subscribe());

    protected void EndOn<TEvent>(Action<TEvent>? then = null, Predicate<TEvent>? when = null) where TEvent : IEvent
    {
        EventHandler<TEvent> handler = e =>
        {
            if (when?.Invoke(e) == false) return;
            OnLoadingFinished?.Invoke();
            then?.Invoke(e);
        };
        _subscriptions.Add(() => RegisterEvent(handler));
    }

    protected void FailOn<TEvent>(string defaultLocaKey, Action? then = null, Predicate<TEvent>? when = null)
        where TEvent : IGuildFailure =>
        EndOn(e =>
        {
            then?.Invoke();
            ShowStatusMessage(e.Status, defaultLocaKey);
        }, when);
}

public sealed class WaitForGuildJoinStrategy : GuildButtonStrategy
{
    public WaitForGuildJoinStrategy(PresentationContext context, Action? onFinished = null) : base(context)
    {
        EndOn<OnGuildJoined>(_ => onFinished?.Invoke());
        FailOn<OnGuildJoinFailed>("GLD043", onFinished);
        FailOn<OnInviteAcceptFailed>("GLD043", onFinished);
        FailOn<OnJoinRequestConfirmFailed>("GLD043", onFinished);
    }
}

public sealed class WaitForGuildLeaveStrategy : GuildButtonStrategy
{
    public WaitForGuildLeaveStrategy(PresentationContext context) : base(context)
    {
        FailOn<OnGuildLeaveFailed>(GeneralFailure);
        FailOn<OnGuildDisbandFailed>(GeneralFailure);
    }
}

public sealed class WaitForGuildKickStrategy : GuildButtonStrategy
{
    /// <param name="onSuccess">Called with the ids of the guild and the player.</param>
    public WaitForGuildKickStrategy(PresentationContext context, Action<string, string>? onSuccess) : base(context)
    {
        EndOn<OnMemberKicked>(e => onSuccess?.Invoke(e.GuildId, e.TargetId));
        FailOn<OnMemberKickFailed>("GLD108");
    }
}

public sealed class WaitForMembershipChangeStrategy : GuildButtonStrategy
{
    /// <param name="onSuccess">Called with the id of the guild.</param>
    public WaitForMembershipChangeStrategy(PresentationContext context, Action<string>? onSuccess) : base(context)
    {
        EndOn<OnMembersUpdated>(e => onSuccess?.Invoke(e.GuildId));
        FailOn<OnMemberPromotionFailed>("GLD106");
        FailOn<OnMemberDemotionFailed>("GLD107");
    }
}

public sealed class WaitForInviteStrategy : GuildButtonStrategy
{
    public WaitForInviteStrategy(PresentationContext context, Action? onSuccess) : base(context)
    {
        EndOn<OnInvitesUpdated>(_ => onSuccess?.Invoke());
        FailOn<OnInviteSendFailed>("GLD110");
        FailOn<OnInviteCancelFailed>("GLD111");
    }
}

public sealed class WaitForRequestUpdateStrategy : GuildButtonStrategy
{
    /// <param name="id">The other side of the request: for a member the player who asks, else the guild.</param>
    /// <param name="onFinished">Called after a failure.</param>
    public WaitForRequestUpdateStrategy(PresentationContext context, string id, Action? onFinished = null) : base(context)
    {
        FailOn<OnJoinRequestAcceptFailed>(GeneralFailure, onFinished, e => e.TargetId == id);
        FailOn<OnJoinRequestRejectFailed>(GeneralFailure, onFinished, e => e.TargetId == id);
        FailOn<OnJoinRequestSendFailed>(GeneralFailure, onFinished, e => e.GuildId == id);
        FailOn<OnJoinRequestCancelFailed>(GeneralFailure, onFinished, e => e.GuildId == id);
        FailOn<OnInviteRejectFailed>(GeneralFailure, onFinished, e => e.GuildId == id);
    }
}

public sealed class WaitForGuildSearchStrategy : GuildButtonStrategy
{
    public WaitForGuildSearchStrategy(PresentationContext context) : base(context)
    {
        EndOn<OnGuildsQueryReceived>();
        EndOn<OnGuildsQueryFailed>();
    }
}

public sealed class WaitForPlayerSearchStrategy : GuildButtonStrategy
{
    public WaitForPlayerSearchStrategy(PresentationContext context, Action<List<PlayerData>>? onSuccess) : base(context)
    {
        EndOn<PlayerEvents.OnPlayerSearchReceived>(e => onSuccess?.Invoke(e.Data));
        EndOn<PlayerEvents.OnPlayerSearchFailed>(_ => Context.Notifications.ShowTranslated(GeneralFailure));
    }
}
