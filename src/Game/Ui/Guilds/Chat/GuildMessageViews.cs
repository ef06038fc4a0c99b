/*
 * Draws the chat rows for texts, stickers, the divider and changes among the members. IsHandled
 * tells which messages a view takes; Init then stores the message, fills in author and time, and
 * calls Refresh, which leads to the Show of the subclass. Events that a row has registered for
 * take the same way, so Show must bear being run repeatedly for one message. The author's display
 * is a view of its own that refreshes separately.
 */
namespace Hollowmere.Ui;

/// <summary>One row of the chat.</summary>
public abstract class GuildMessageView : RefreshingView, IVirtualLayoutElement<ChatMessageData>
{
    const int MinElapsedSeconds = 60;

    [Wire] ChatPlayerDisplayBehaviour? _playerDisplay;
    [Wire] ElapsedTimerBehaviour? _elapsedTimer;

    /// <summary>
    /// Whether this template is for the player's own messages. Kinds of messages for which these look different have two templates.
    /// </summary>
    [Wire] protected bool IsForLocalMessage { get; private set; }

    public Component Component => this;
    public ChatMessageData Message { get; private set; }

    public abstract bool IsHandled(ChatMessageData data);

    public void Init(ChatMessageData data)
    {
        Message = data;
        _playerDisplay?.Init(data.Author);
        _elapsedTimer?.Init(data.SentAt, MinElapsedSeconds);
        Refresh();
    }

    /// <summary>
    /// Chooses between two templates: a message by the local player fits only the one with
    /// IsForLocalMessage set, a message by someone else only the other.
    /// </summary>
    protected bool Is(ChatMessageData message, string category) =>
        message.Category == category && IsLocal(message.Author) == IsForLocalMessage;
    protected bool IsLocal(string? storageId) => Context.GetModel<IPlayerModel>().IsLocal(storageId);

    protected sealed override void Refresh()
    {
        // An event can refresh a row before Init has given it a message. Message is then still the
        // default value, whose Id is null.
        if (Message.Id != null) Show();
    }

    protected virtual void Show() { }
}

/// <summary>Shows who wrote a message. A click on the portrait opens the player's profile.</summary>
public sealed class ChatPlayerDisplayBehaviour : RefreshingView
{
    [Wire] PlayerPortrait _face = null!;
    [Wire] Button _faceButton = null!;
    [Wire] Text _nameText = null!;
    [Wire] Text? _guildPositionText;
    [Wire] UiRect _chatByline = null!;

    string? _storageId;

    public void Init(string authorId)
    {
        _storageId = authorId;
        _faceButton.SetOnClickListener(() => Context.Player.ShowProfile(authorId));
        Refresh();
    }

    protected override void WhenCreated()
    {
        // The filter reads _storageId when the event comes, so a row that has been given another
        // author follows the new one.
        RefreshOn<PlayerEvents.OnPlayerReceived>(e => e.StorageId == _storageId);
        RefreshOn<GuildEvents.OnMembersUpdated>();
    }

    protected override void Refresh()
    {
        var player = Context.Player.Latest(_storageId);
        // An author who isn't a member, for example after leaving, counts as role 0. If no
        // definition is found, the text for the position is null.
        var role = Context.Definitions.Find<GuildRoleDefinition>(Context.GetModel<IGuildModel>().Current?.GetMember(_storageId)?.Role ?? 0);
        _face.Init(player);
        _chatByline.ShowWhenHere(player != null);
        _nameText.Value = player?.Name ?? "";
        _guildPositionText.ShowIfNotEmptySafe(role?.NameLocaKey.Translate().Colorize(role.Color));
    }
}

/// <summary>A bubble as wide and as high as its words need.</summary>
public sealed class GuildChatMessageView : GuildMessageView, IVirtualLayoutDynamicElement<ChatMessageData>
{
    [Wire] Text _contentText = null!;
    [Wire] UiRect _bubble = null!;
    [Wire] TextFitterBehaviour _textFitter = null!;
    [Wire] float _narrowest, _widest;

    public override bool IsHandled(ChatMessageData data) => Is(data, ChatMessageCategory.Text);

    /// <summary>
    /// Measures with the real controls: it writes the words and resizes the bubble, so afterwards
    /// the view holds the data that was measured last.
    /// </summary>
    public Vector2 GetSize(ChatMessageData data)
    {
        _contentText.Value = data.Content;
        // A text stretched across its parent has a negative SizeDelta: -24 means margins of 24 in
        // total.
        float margins = -_contentText.Object.Rect!.SizeDelta.X;
        // With margins of 24 and limits of 80 and 300, a preferred width of 100 gives 125, one of
        // 20 gives 80, and one of 400 is cut to 300.
        _bubble.SetSize(Axis.Horizontal, Math.Clamp(_contentText.Measure(Axis.Horizontal).Preferred + margins + 1, _narrowest, _widest));
        // Has to follow the new width, because the height that the words need depends on it.
        _textFitter.Recalculate();
        return Object.Rect!.Size;
    }

    /// <summary>
    /// Measuring already writes the text and sets the size, so nothing is left to draw.
    /// </summary>
    protected override void Show() => GetSize(Message);
}

public sealed class StickerMessageView : GuildMessageView
{
    [Wire] StickerBehaviour _sticker = null!;

    public override bool IsHandled(ChatMessageData data) => Is(data, ChatMessageCategory.Sticker);

    /// <summary>
    /// Content that can't be converted gives a null sticker. The last argument is null because a
    /// sticker in the chat has no choice to report.
    /// </summary>
    protected override void Show() =>
        _sticker.Init(
            Message.TryConvertContent(out StickerData data) ? Context.Definitions.Find<StickerDefinition>(data.StickerId) : null, null);
}

/// <summary>Separates what was written since the player last looked from the messages above.</summary>
public sealed class GuildChatDivider : GuildMessageView
{
    /// <summary>
    /// The author isn't compared, since the list adds this row itself and nobody has written it.
    /// </summary>
    public override bool IsHandled(ChatMessageData data) => data.Category == ChatMessageCategory.Divider;
}

/// <summary>Reports that a player has joined, has left or has another role. The text stands out if that is the local player.</summary>
public sealed class GuildChangeMessageView : GuildMessageView
{
    [Wire] Text _contentText = null!;
    [Wire] Color _normalColor, _localPlayerColor;
    [Wire] Font _normalFont = null!, _localPlayerFont = null!;
    [Wire] float _normalFontSize, _localPlayerFontSize;

    public override bool IsHandled(ChatMessageData data) => data.IsSystemMessage();

    /// <summary>
    /// The target's name may arrive after the row was drawn; this draws it again with the name.
    /// </summary>
    protected override void WhenCreated() => RefreshOn<PlayerEvents.OnPlayerReceived>();

    protected override void Show()
    {
        SystemChangeData change = default;
        // A creation message isn't converted, so change keeps its defaults and names no target.
        if (Message.Category != ChatMessageCategory.Creation) Message.TryConvertContent(out change);
        string? role = Context.Definitions.Find<GuildRoleDefinition>(change.RoleDefinition)?.NameLocaKey.Translate();
        string? reason = Context.Definitions.Find<StatusCodeDefinition>(change.Reason)?.NameLocaKey.Translate();
        var player = Context.Player.Latest(change.TargetId);
        // Hidden while a target is named but unknown, or the sentence would have a gap in place of
        // the name. Without a target there is no name to wait for.
        _contentText.ShowWhenHere(player != null || string.IsNullOrEmpty(change.TargetId));
        string news = KeyOf(Message.Category).Translate(player?.Name ?? "", role ?? "");
        _contentText.Value = reason == null ? news : $"{news}. {reason}";
        (_contentText.Color, _contentText.Font, _contentText.FontSize) = IsLocal(change.TargetId)
            ? (_localPlayerColor, _localPlayerFont, _localPlayerFontSize)
            : (_normalColor, _normalFont, _normalFontSize);
    }

    /// <summary>
    /// Categories without an arm of their own, such as Creation, share the last key.
    /// </summary>
    static string KeyOf(string category) => category switch
    {
        ChatMessageCategory.Promotion => "GLD086",
        ChatMessageCategory.Demotion => "GLD087",
        ChatMessageCategory.Kick => "GLD088",
        ChatMessageCategory.Join => "GLD089",
        ChatMessageCategory.Leave => "GLD090",
        ChatMessageCategory.Invitation => "GLD093",
        _ => "GLD092",
    };
}
