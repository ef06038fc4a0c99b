namespace Hollowmere.Presentation;

// The badges: invitations and join requests that the player has not seen, finished jobs, shares to collect.
public sealed partial class GuildPresenter
{
    const string GuildNotificationData = "guild_notification_data";
    const double FirstLook = 5, ChatPeriod = 300;
    const int MessagesOfADay = 50;

    NotificationsData _notificationsData = null!;

    public bool WasJoinRequestSeen(string id) => _notificationsData.SeenJoinRequestIds.Contains(id);
    public bool WasInviteSeen(string id) => _notificationsData.SeenInviteIds.Contains(id);
    public void MarkJoinRequestAsSeen(string id) => Mark(_notificationsData.SeenJoinRequestIds, id);
    public void MarkInviteAsSeen(string id) => Mark(_notificationsData.SeenInviteIds, id);

    /// <summary>Returns the guild's jobs that the player can see, with the progress of the whole guild.</summary>
    public List<JobData> GetJobs()
    {
        var jobs = new List<JobData>();
        _guildModel.GetJobs(jobs, job => job.IsShown(Context.GameModel) && Context.Jobs.IsJobLocationAvailable(job));
        return jobs;
    }

    /// <summary>Whether the player has delivered something for this job.</summary>
    public bool HasShare(JobData job) => Context.GetModel<IJobModel>().GetJobById(job.UniqueId) is { Progress: > 0 };

    /// <summary>Returns the player's shares of finished jobs.</summary>
    public List<GiftData> GetGifts()
    {
        var gifts = new List<GiftData>();
        Context.GetModel<IGiftModel>().GetGifts(gifts, static gift => gift.Type == GiftCategory.GuildJob, includeUnavailable: false);
        return gifts;
    }

    /// <summary>Whether the chat's badge counts a message: an unclaimed gift of another member, or a new join request.</summary>
    public bool CountsForBadge(ChatMessageData message) => IsGiftToTake(message)
        || (message.Category == ChatMessageCategory.JoinRequest && message.TryConvertContent(out JoinRequestData wish)
            && _guildModel.JoinRequests.Any(request => request.Id == wish.JoinRequestId && IsUnseen(request, JoinRequestStatus.Pending)));

    /// <summary>Whether a message offers a gift that the player can still claim.</summary>
    public bool IsOpenGift(ChatMessageData message) =>
        message.Category == ChatMessageCategory.Reward && message.TryConvertContent(out GuildRewardData gift)
        && !_guildModel.IsClaimed(gift.Id) && !gift.IsExpired(Context.ServerTime)
        && gift.IsFor(_playerModel.Id.TryParseInt(out int id) ? id : 0);

    void InitBadges()
    {
        _notificationsData = Context.Storage.Load(GuildNotificationData, new NotificationsData());
        ScheduleOnNextTick(EvaluateGuildKickNotification);
        ScheduleOnNextTick(EvaluateJobNotifications);
        UpdateOn<GuildEvents.OnInvitesUpdated>(EvaluateRequestsNotification);
        UpdateOn<GuildEvents.OnJoinRequestsUpdated>(EvaluateRequestsNotification);
        UpdateOn<GuildEvents.OnMembersUpdated>(EvaluateRequestsNotification);
        UpdateOn<ChatEvents.OnMessageAdded>(EvaluateChatNotification);
        UpdateOn<GuildEvents.OnGuildRewardClaimed>(EvaluateChatNotification);
        Schedule(LookIntoChat, FirstLook, ChatPeriod);
        // Loads the message about a new join request, since the chat opens at that message.
        RegisterEvent<GuildEvents.OnJoinRequestsUpdated>(_ => Schedule(LookIntoChat, 0, ChatPeriod));
        UpdateOn<GuildEvents.OnGuildLeft>(EvaluateJobNotifications);
        UpdateOn<GuildEvents.OnGuildJobAdded>(EvaluateJobNotifications);
        UpdateOn<GuildEvents.OnGuildJobUpdated>(EvaluateJobNotifications);
        UpdateOn<GuildEvents.OnGuildJobRemoved>(EvaluateJobNotifications);
        UpdateOn<GiftEvents.OnGiftAdded>(EvaluateJobNotifications);
        UpdateOn<GiftEvents.OnGiftClaimed>(EvaluateJobNotifications);
    }

    /// <summary>Marks an invitation or join request as seen, and forgets those that no longer exist.</summary>
    void Mark(List<string> seen, string id)
    {
        if (seen.Contains(id)) return;
        seen.RemoveAll(old => _guildModel.Invites.All(one => one.Id != old) && _guildModel.JoinRequests.All(one => one.Id != old));
        seen.Add(id);
        OnSeenChanged();
    }

    void ForgetSeen()
    {
        _notificationsData = new();
        OnSeenChanged();
    }

    void OnSeenChanged()
    {
        Context.Storage.Save(GuildNotificationData, _notificationsData);
        if (Context.Scheduler is not null) ScheduleOnNextTick(EvaluateRequestsNotification);
    }

    void EvaluateRequestsNotification()
    {
        int Unseen(string status) => _guildModel.JoinRequests.Count(request => IsUnseen(request, status));

        bool isMember = _guildModel.Current is not null;
        Context.GameNotifications[Notification.NewGuildRequests] = isMember ? Unseen(JoinRequestStatus.Pending) : 0;
        Context.GameNotifications[Notification.NewPlayerRequests] =
            isMember ? 0 : Unseen(JoinRequestStatus.Accepted) + _guildModel.Invites.Count(invite => !WasInviteSeen(invite.Id));
        // Guilds that invite the player are loaded now, so that they are there when their windows open.
        if (!isMember)
            foreach (var invite in _guildModel.Invites) Get(invite.GuildId, requestMembers: false);
        EvaluateChatNotification();
    }

    /// <summary>Requests the latest messages, since members share gifts in the chat that expire within a day.</summary>
    void LookIntoChat()
    {
        if (_guildModel.GuildId is { } guild)
            Context.ProcessCommand(new RequestMessageInput(guild, DateTime.MaxValue, MessagesOfADay, Before: true));
        EvaluateChatNotification();
    }

    bool IsGiftToTake(ChatMessageData message) => message.Author != _playerModel.StorageId && IsOpenGift(message);
    bool IsUnseen(GuildJoinRequest request, string status) => request.Status == status && !WasJoinRequestSeen(request.Id);

    void EvaluateChatNotification()
    {
        var messages = Context.GetModel<IChatModel>().GetLatestMessages(_guildModel.GuildId, 0);
        Context.GameNotifications[Notification.GuildChat] =
            messages.Count(IsGiftToTake) + Context.GameNotifications[Notification.NewGuildRequests];
    }

    void EvaluateGuildKickNotification() => Context.GameNotifications[Notification.GuildKick] = WasKickedWhileOffline() ? 1 : 0;

    void EvaluateJobNotifications()
    {
        var (jobs, now) = (GetJobs(), Context.ServerTime);
        int collectable = jobs.Count(job => job.IsCollectable(now) && HasShare(job)), gifts = GetGifts().Count;
        Context.GameNotifications[Notification.CollectableGuildJobs] = collectable;
        Context.GameNotifications[Notification.GuildJobGift] = gifts;
        Context.GameNotifications[Notification.GuildJobs] = collectable + gifts;
        if (jobs.Where(job => job.CollectableFrom > now).MinBy(job => job.CollectableFrom) is { } next)
            ScheduleOnceAt(EvaluateJobNotifications, next.CollectableFrom.AddSeconds(1));
    }

    public sealed class NotificationsData
    {
        public List<string> SeenJoinRequestIds { get; set; } = [];
        public List<string> SeenInviteIds { get; set; } = [];
    }
}
