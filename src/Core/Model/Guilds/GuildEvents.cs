/*
 * Declares the events that announce changes and failures around guilds. They are small immutable
 * values that hold ids, codes or the data concerned, and are raised by the guild model, the cloud
 * subscriptions and the form commands, among others. Two interfaces group them: one for the start
 * and end of a membership, one for failures with a status.
 */
namespace Hollowmere.Models.Guilds;

/// <summary>In these events, TargetId is the storage id of the other player and Status a code of the status code table.</summary>
public static class GuildEvents
{
    /// <summary>
    /// Shared by OnGuildJoined and OnGuildLeft. Founding and disbanding a guild have events of
    /// their own outside this group.
    /// </summary>
    public interface IGuildMembershipEvent : IEvent
    {
        string GuildId { get; }
    }

    /// <summary>
    /// Implemented by the failure events here except OnGuildsQueryFailed, which has no status to
    /// give.
    /// </summary>
    public interface IGuildFailure : IEvent
    {
        int Status { get; }
    }

    // The guild and the membership.
    public readonly record struct OnGuildCreated(string GuildId) : IEvent;
    /// <summary>
    /// Has no guild id, unlike the other failures of this group.
    /// </summary>
    public readonly record struct OnGuildCreateFailed(int Status) : IGuildFailure;
    /// <summary>
    /// Raised by GuildModel.Join, when the guild's document may not have arrived;
    /// GuildModel.Current can still be null.
    /// </summary>
    public readonly record struct OnGuildJoined(string GuildId) : IGuildMembershipEvent;
    public readonly record struct OnGuildJoinFailed(string GuildId, int Status) : IGuildFailure;
    /// <summary>
    /// Raised after the model has dropped the guild, so the id must be taken from the event and not
    /// from GuildModel.GuildId.
    /// </summary>
    public readonly record struct OnGuildLeft(string GuildId) : IGuildMembershipEvent;
    public readonly record struct OnGuildLeaveFailed(string GuildId, int Status) : IGuildFailure;
    /// <summary>
    /// GuildModel.Disband raises this and changes nothing else. The membership ends with Leave,
    /// which raises OnGuildLeft.
    /// </summary>
    public readonly record struct OnGuildDisbanded(string GuildId) : IEvent;
    public readonly record struct OnGuildDisbandFailed(string GuildId, int Status) : IGuildFailure;
    /// <summary>
    /// Raised on each GuildModel.Update, whether or not a visible value differs from before.
    /// </summary>
    public readonly record struct OnGuildUpdated(string GuildId) : IEvent;
    /// <summary>
    /// The status comes either from the checks of EditGuildCommand or from the server's answer.
    /// </summary>
    public readonly record struct OnGuildUpdateFailed(string GuildId, int Status) : IGuildFailure;

    // Any guild that was read from the cloud.
    public readonly record struct OnGuildReceived(string GuildId, GuildData? Data) : IEvent;
    public readonly record struct OnGuildsQueryReceived(List<GuildData>? Results) : IEvent;
    public readonly record struct OnGuildsQueryFailed : IEvent;

    // Members and their roles.
    public readonly record struct OnMembersUpdated(string GuildId) : IEvent;
    /// <summary>
    /// Raised only if the player was in the member list both before and after the update, so both
    /// roles are above 0.
    /// </summary>
    public readonly record struct OnPlayerRoleChanged(int OldRole, int NewRole) : IEvent;
    public readonly record struct OnMemberPromoted(string GuildId, string TargetId) : IEvent;
    public readonly record struct OnMemberPromotionFailed(string GuildId, string TargetId, int Status) : IGuildFailure;
    public readonly record struct OnMemberDemoted(string GuildId, string TargetId) : IEvent;
    public readonly record struct OnMemberDemotionFailed(string GuildId, string TargetId, int Status) : IGuildFailure;
    public readonly record struct OnMemberKicked(string GuildId, string TargetId) : IEvent;
    public readonly record struct OnMemberKickFailed(string GuildId, string TargetId, int Status) : IGuildFailure;
    public readonly record struct OnPlayerKicked : IEvent;

    // Requests to join.
    public readonly record struct OnJoinRequestsUpdated : IEvent;
    public readonly record struct OnJoinRequestSendFailed(string GuildId, int Status) : IGuildFailure;
    public readonly record struct OnJoinRequestAccepted(string GuildId, string TargetId) : IEvent;
    public readonly record struct OnJoinRequestAcceptFailed(string GuildId, string TargetId, int Status) : IGuildFailure;
    public readonly record struct OnJoinRequestRejected(string GuildId, string TargetId) : IEvent;
    public readonly record struct OnJoinRequestRejectFailed(string GuildId, string TargetId, int Status) : IGuildFailure;
    public readonly record struct OnJoinRequestCancelled(string GuildId) : IEvent;
    public readonly record struct OnJoinRequestCancelFailed(string GuildId, int Status) : IGuildFailure;
    public readonly record struct OnJoinRequestConfirmFailed(string GuildId, int Status) : IGuildFailure;

    // Invitations.
    public readonly record struct OnInvitesUpdated : IEvent;
    public readonly record struct OnInviteSendFailed(string GuildId, string TargetId, int Status) : IGuildFailure;
    public readonly record struct OnInviteCancelFailed(string GuildId, string TargetId, int Status) : IGuildFailure;
    public readonly record struct OnInviteAcceptFailed(string GuildId, int Status) : IGuildFailure;
    public readonly record struct OnInviteRejected(string GuildId) : IEvent;
    public readonly record struct OnInviteRejectFailed(string GuildId, int Status) : IGuildFailure;

    // Shop, jobs and gifts.
    public readonly record struct OnGuildShopInitialized(string Category, string MarketReference) : IEvent;
    public readonly record struct OnGuildJobAdded(JobData Job) : IEvent;
    /// <summary>
    /// Job is the instance that the model already held, updated in place; earlier references to it
    /// show the new values, too.
    /// </summary>
    public readonly record struct OnGuildJobUpdated(JobData Job) : IEvent;
    /// <summary>
    /// Carries the job itself, because GuildModel.GetJob no longer finds it by then.
    /// </summary>
    public readonly record struct OnGuildJobRemoved(string Id, JobData Job) : IEvent;
    /// <summary>
    /// Raised for the first claim of an id; claiming it again is silent.
    /// </summary>
    public readonly record struct OnGuildRewardClaimed(string Id) : IEvent;
}
