namespace Hollowmere.Ui;

/// <summary>
/// The messages of a channel that still concern the player. It asks for newer ones while it is open and for older ones when he nears
/// the top, and it follows the newest unless he is reading further up.
/// </summary>
public sealed class GuildChatList : RefreshingView
{
    /// <summary>Seconds without a message after which nobody has written any: an empty channel gives no answer.</summary>
    const float Patience = 1;

    static readonly ChatMessageData Divider = new("new", ChatMessageCategory.Divider);

    [Wire] DynamicVirtualLayout<ChatMessageData> _layout = new();
    [Wire] Button _scrollToBottomButton = null!;
    [Wire] UiRect _silence = null!;
    [Wire] int _batchSize = 5;

    /// <summary>Seconds.</summary>
    [Wire] float _newMessagesTickPeriod = 10;

    /// <summary>From the top, within which older messages are fetched; from the bottom, beyond which the way back shows.</summary>
    [Wire] float _threshold = 400;

    /// <summary>From the bottom, within which the list follows.</summary>
    [Wire] float _newMessageScrollThreshold = 100;

    string? _channelId;
    string _lastSeenId = "";
    DateTime _askedBefore;
    bool _hasWaited;

    /// <summary>Only what was written before that can be new to the player: the rest he sees coming.</summary>
    DateTime _openedAt;

    IChatModel Chat => Context.GetModel<IChatModel>();
    float Bottom => Math.Max(0, _layout.ContentSize.Y - _layout.ViewportSize.Y);
    float AboveBottom => Bottom - _layout.ScrollRect.Goal.Y;

    public void Open(string channelId)
    {
        Close();
        (_channelId, _askedBefore, _openedAt, _hasWaited) = (channelId, default, Context.ServerTime, false);
        _lastSeenId = Context.PlayerPrefs.GetLastSeenMessageKeyInGuildChatRoom(channelId);
        _layout.Init(Context.Pool, ChatMessageComparer.Comparer);
        _layout.SetOnScrollListener(_ => OnScroll());
        _scrollToBottomButton.SetOnClickListener(GlideToBottom);
        Refresh();
        Schedule(GetNewMessages, 0, _newMessagesTickPeriod);
        ScheduleOnce(OnWaited, Patience);
    }

    public void Close()
    {
        Unschedule(GetNewMessages);
        Unschedule(OnWaited);
        if (Chat.GetLatestMessages(_channelId, 1) is [var last])
            Context.PlayerPrefs.SetLastSeenMessageKeyInGuildChatRoom(_channelId!, last.Id);
        _channelId = null;
    }

    public void GlideToBottom() => _layout.ScrollRect.GlideTo(_layout.ScrollPosition with { Y = Bottom });

    void ScrollToBottom()
    {
        _layout.ScrollRect.Stop();
        _layout.ContentTransform.AnchoredPosition = _layout.ScrollPosition with { Y = Bottom };
        OnScroll();
    }

    /// <summary>To what the badge has called the player for.</summary>
    void ScrollToCall()
    {
        if (_layout.FirstOrDefault(Context.Guild.IsCall) is not { Id: not null } call) return;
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

    /// <summary>Rows that stay are not touched, so that a button that waits goes on waiting.</summary>
    protected override void Refresh()
    {
        if (_channelId == null) return;
        bool isNew = _layout.Count == 0, follows = AboveBottom < _newMessageScrollThreshold;
        var wanted = Rows().ToDictionary(static message => message.Id);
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
    }

    IEnumerable<ChatMessageData> Rows()
    {
        var all = Chat.GetLatestMessages(_channelId, 0);
        var shown = all.FindAll(message => !IsHiddenMessage(message));
        var seenUntil = all.Find(message => message.Id == _lastSeenId).SentAt;
        return seenUntil != default && shown.Exists(message => message.SentAt > seenUntil && message.SentAt < _openedAt)
            ? shown.Append(Divider with { SentAt = seenUntil.AddTicks(1) })
            : shown;
    }

    /// <summary>Requests that are answered, and gifts that are claimed, over or for others.</summary>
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

    void GetNewMessages() => Context.ProcessCommand(Chat.GetLatestMessages(_channelId, 1) is [var last]
        ? new RequestMessageInput(_channelId!, last.SentAt, Amount: 0, Before: false)
        : new RequestMessageInput(_channelId!, DateTime.MaxValue, _batchSize, Before: true));

    void OnScroll()
    {
        _scrollToBottomButton.SetActive(AboveBottom >= _threshold);
        var first = Chat.GetFirstMessageSentAt(_channelId);
        if (_channelId != null && _layout.ScrollPosition.Y <= _threshold && first != _askedBefore)
            Context.ProcessCommand(new RequestMessageInput(_channelId, _askedBefore = first, _batchSize, Before: true));
    }
}
