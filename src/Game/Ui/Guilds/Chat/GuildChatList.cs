namespace Hollowmere.Ui;

/// <summary>
/// Shows the messages of a channel that still concern the player. It requests newer ones while it is open, and older ones when the player
/// nears the top. It scrolls along with the newest one unless the player is reading further up.
/// </summary>
public sealed class GuildChatList : RefreshingView
{
    /// <summary>How long to wait for a message until the channel counts as empty, in seconds: an empty channel gives no answer.</summary>
    const float EmptyTimeout = 1;

    static readonly ChatMessageData Divider = new("new", ChatMessageCategory.Divider);

    [Wire] DynamicVirtualLayout<ChatMessageData> _layout = new();
    [Wire] Button _scrollToBottomButton = null!;
    [Wire] UiRect _silence = null!;
    [Wire] int _batchSize = 5;

    /// <summary>The interval at which new messages are requested, in seconds.</summary>
    [Wire] float _newMessagesTickPeriod = 10;

    /// <summary>
    /// The distance from the top within which older messages are requested, and from the bottom beyond which the button that leads back is
    /// shown.
    /// </summary>
    [Wire] float _threshold = 400;

    /// <summary>The distance from the bottom within which the list scrolls along with new messages.</summary>
    [Wire] float _newMessageScrollThreshold = 100;

    string? _channelId;
    string _lastSeenId = "";
    DateTime _askedBefore;
    bool _isOpen, _hasWaited;

    /// <summary>When the list was opened. Only messages from before can be new to the player, who sees the others arrive.</summary>
    DateTime _openedAt;

    IChatModel Chat => Context.GetModel<IChatModel>();
    float Bottom => Math.Max(0, _layout.ContentSize.Y - _layout.ViewportSize.Y);
    float AboveBottom => Bottom - _layout.ScrollRect.TargetPosition.Y;

    /// <summary>
    /// Shows a channel. If the player comes back to it from another page, they go on reading where they were, unless a badge has called
    /// them.
    /// </summary>
    public void Open(string channelId)
    {
        Close();
        if (channelId != _channelId || Chat.GetLatestMessages(channelId, 0).Exists(Context.Guild.CountsForBadge)) Begin(channelId);
        (_isOpen, _openedAt) = (true, Context.ServerTime);
        _lastSeenId = Context.PlayerPrefs.GetLastSeenMessageKeyInGuildChatRoom(channelId);
        Refresh();
        Schedule(CheckForMessages, 0, _newMessagesTickPeriod);
        ScheduleOnce(OnWaited, EmptyTimeout);
    }

    public void Close()
    {
        Unschedule(CheckForMessages);
        Unschedule(OnWaited);
        if (_isOpen && Chat.GetLatestMessages(_channelId, 1) is [var last])
            Context.PlayerPrefs.SetLastSeenMessageKeyInGuildChatRoom(_channelId!, last.Id);
        _isOpen = false;
    }

    /// <summary>Lets the channel begin at its newest messages when it is opened next.</summary>
    public void Forget() => _channelId = null;

    void Begin(string channelId)
    {
        (_channelId, _askedBefore, _hasWaited) = (channelId, default, false);
        _layout.Init(Context.Pool, ChatMessageComparer.Comparer);
        _layout.SetOnScrollListener(_ => OnScroll());
        _scrollToBottomButton.SetOnClickListener(GlideToBottom);
    }

    void GlideToBottom() => _layout.ScrollRect.ScrollTo(_layout.ScrollPosition with { Y = Bottom });

    void ScrollToBottom()
    {
        _layout.ScrollRect.Stop();
        _layout.ContentTransform.AnchoredPosition = _layout.ScrollPosition with { Y = Bottom };
        OnScroll();
    }

    /// <summary>Scrolls to the message for which a badge has called the player.</summary>
    void ScrollToCall()
    {
        if (_layout.FirstOrDefault(Context.Guild.CountsForBadge) is not { Id: not null } call) return;
        _layout.ScrollTo(call);
        if (AboveBottom < 0) ScrollToBottom();
        else OnScroll();
    }

    protected override void WhenCreated()
    {
        RefreshOn<ChatEvents.OnMessageAdded>();
        RefreshOn<ChatEvents.OnMessageUpdated>();
        RefreshOn<GuildEvents.OnJoinRequestsUpdated>();
        RefreshOn<GuildEvents.OnGuildRewardClaimed>();
        RefreshOn<GuildPresentationEvents.OnChatMessageExpired>();
    }

    /// <summary>
    /// Updates the rows, and scrolls to what the player has just written. Rows that stay aren't touched, so that a button that waits for an
    /// answer goes on waiting.
    /// </summary>
    protected override void Refresh()
    {
        if (!_isOpen) return;
        var wanted = Rows().ToDictionary(static message => message.Id);
        var newest = _layout.LastOrDefault().SentAt;
        bool isNew = _layout.Count == 0, follows = AboveBottom < _newMessageScrollThreshold
            || wanted.Values.Any(message => message.SentAt > newest && Context.GetModel<IPlayerModel>().IsLocal(message.Author));
        _layout.Remove(_layout.Where(shown => !wanted.ContainsKey(shown.Id)).ToList());
        _layout.Update(wanted.Values.Except(_layout.Where(shown => wanted.GetValueOrDefault(shown.Id).SentAt == shown.SentAt)).ToList());
        _silence.ShowWhenHere(_hasWaited && wanted.Count == 0);
        if (isNew)
        {
            ScrollToBottom();
            ScrollToCall();
        }
        else if (follows) GlideToBottom();
        else OnScroll();
        if (!isNew && wanted.Values.Any(message => message.SentAt > newest && !Context.GetModel<IPlayerModel>().IsLocal(message.Author)))
            Context.Sounds.PlayAudioClip("message");
    }

    IEnumerable<ChatMessageData> Rows()
    {
        var all = Chat.GetLatestMessages(_channelId, 0);
        var shown = all.FindAll(message => !IsHiddenMessage(message));
        var seenUntil = all.Find(message => message.Id == _lastSeenId).SentAt;
        var firstNew = shown.Find(message => message.SentAt > seenUntil && message.SentAt < _openedAt
            && !Context.GetModel<IPlayerModel>().IsLocal(message.Author));
        return seenUntil != default && firstNew != default
            ? shown.Append(Divider with { SentAt = firstNew.SentAt.AddTicks(-1) })
            : shown;
    }

    /// <summary>
    /// Whether a message no longer concerns the player: a request that is answered, or a gift that is claimed, expired or for others.
    /// </summary>
    bool IsHiddenMessage(ChatMessageData message)
    {
        var guilds = Context.GetModel<IGuildModel>();
        return message.Category switch
        {
            ChatMessageCategory.JoinRequest when message.TryConvertContent(out JoinRequestData wish) =>
                !guilds.JoinRequests.Any(request => request.Id == wish.JoinRequestId && request.Status == JoinRequestStatus.Pending),
            ChatMessageCategory.Reward => !Context.Guild.IsOpenGift(message),
            _ => false,
        };
    }

    void OnWaited()
    {
        _hasWaited = true;
        Refresh();
    }

    /// <summary>Also asks for older messages again, in case that the last request has failed.</summary>
    void CheckForMessages()
    {
        GetNewMessages();
        _askedBefore = default;
        CheckForOldMessages();
    }

    void GetNewMessages() => Context.ProcessCommand(Chat.GetLatestMessages(_channelId, 1) is [var last]
        ? new RequestMessageInput(_channelId!, last.SentAt, Amount: 0, Before: false)
        : new RequestMessageInput(_channelId!, DateTime.MaxValue, _batchSize, Before: true));

    void OnScroll()
    {
        _scrollToBottomButton.SetActive(AboveBottom >= _threshold);
        CheckForOldMessages();
    }

    void CheckForOldMessages()
    {
        var first = Chat.GetFirstMessageSentAt(_channelId);
        if (_isOpen && _layout.ScrollPosition.Y <= _threshold && first != _askedBefore)
            Context.ProcessCommand(new RequestMessageInput(_channelId!, _askedBefore = first, _batchSize, Before: true));
    }
}
