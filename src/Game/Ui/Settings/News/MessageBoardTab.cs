namespace Hollowmere.Ui;

/// <summary>The player's messages, the newest first. A message is marked as read when it is opened.</summary>
public sealed class MessageBoardTab : PopupTab
{
    [Wire] MessageBoardMessageView _selectedMessage = null!;
    [Wire] CanvasGroup _words = null!;
    [Wire] CrossFader _letterBefore = null!;
    [Wire] SceneObject _noMessagesHolder = null!;
    [Wire] ScrollView _list = null!;
    [Wire] UiRect _messagesParent = null!;
    [Wire] MessageBoardMessageButton _messagePrefab = null!;

    readonly List<MessageBoardMessageButton> _instances = [];
    List<BoardMessage> _messages = [];
    BoardMessage? _selected;

    /// <param name="selectedMessage">The message to show if none is open yet; null for the newest.</param>
    public void Init(BoardMessage? selectedMessage)
    {
        _messages = [.. Context.GetModel<IMessageBoardModel>().GetMessages().AsEnumerable().Reverse()];
        if (_selected == null || !_messages.Contains(_selected)) _selected = selectedMessage ?? _messages.FirstOrDefault();
    }

    public override bool HasContent() => _messages.Count > 0;

    public override string GetHeaderText() => "settings.news".Translate();

    public override void Begin() => ScheduleOnNextTick(ShowSelected);

    protected override void OnShow()
    {
        _noMessagesHolder.Active = !HasContent();
        _selectedMessage.SetActive(HasContent());
        Schedule(Follow, 1, 1);
        Context.Pool.ReturnChildren(_messagePrefab, _messagesParent);
        _instances.Clear();
        foreach (var message in _messages)
        {
            _instances.Add(Context.Pool.Retrieve(_messagePrefab, _messagesParent)!);
            _instances[^1].Init(message, Turn);
        }
        if (_selected != null) OnSelectMessage(_selected);
    }

    protected override void OnClose() => _selected = null;

    /// <summary>Updates the list each second, since messages appear and expire by the clock, as their badge does.</summary>
    void Follow()
    {
        var (shown, open) = (_messages, _selected);
        Init(null);
        if (shown.SequenceEqual(_messages)) return;
        if (open != _selected)
        {
            _letterBefore.Turn(_words);
            ScheduleOnNextTick(ShowSelected);
        }
        _list.Get<CanvasGroup>()!.CrossFade();
        Show();
    }

    /// <summary>Scrolls to the open message, which may be far down in the list.</summary>
    void ShowSelected()
    {
        if (_messages.Count > 1) _list.VerticalPosition = 1 - (float)_messages.IndexOf(_selected!) / (_messages.Count - 1);
    }

    /// <summary>Opens a message that the player has clicked. Only the text fades over to the new one, not the paper behind it.</summary>
    void Turn(BoardMessage message)
    {
        _letterBefore.Turn(_words);
        OnSelectMessage(message);
    }

    void OnSelectMessage(BoardMessage message)
    {
        _selected = message;
        if (!message.Read) Context.ProcessCommand(new MarkMessageAsReadInput(message.Id));
        _selectedMessage.Init(message, () => OnSelectMessage(message));
        foreach (var entry in _instances) entry.SetMessageSelected(message);
    }
}

/// <summary>A message in the list.</summary>
public sealed class MessageBoardMessageButton : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _messageTitle = null!, _messageDate = null!;
    [Wire] Image _messageImage = null!;
    [Wire] Sprite _defaultHeaderSprite = null!;
    [Wire] Button _mainButton = null!;
    [Wire] SceneObject _newRibbon = null!, _rewardRibbon = null!, _selectedMark = null!;

    BoardMessage _boardMessage = null!;

    IMessageBoardModel Board => Context.GetModel<IMessageBoardModel>();

    public void Init(BoardMessage message, Action<BoardMessage> onClick)
    {
        _boardMessage = message;
        _mainButton.SetOnClickListener(() => onClick(message));
        (_messageTitle.Value, _messageDate.Value) = (message.TextOf(message.Subject), message.DateText());
        if (string.IsNullOrEmpty(message.HeaderAssetName)) _messageImage.Sprite = _defaultHeaderSprite;
        else Context.Assets.LoadSprite(_messageImage, message.HeaderAssetName, _defaultHeaderSprite, setNativeSize: false);
    }

    public void SetMessageSelected(BoardMessage message)
    {
        (_selectedMark.Active, _newRibbon.Active) = (message == _boardMessage, !_boardMessage.Read);
        _rewardRibbon.Active = Board.HasGift(_boardMessage);
    }
}

/// <summary>
/// Opens the player's messages, at the newest one that is unread or has a gift. The button is only visible while there is such a message;
/// all messages can be found in the settings.
/// </summary>
public sealed class MessageBoardHudButton : FeatureHudButton
{
    protected override string PopupId => PopupIds.Settings;
    protected override bool HasContent => Board.CountUnreadMessages > 0;

    IMessageBoardModel Board => Context.GetModel<IMessageBoardModel>();

    protected override void OnClick() => Context.Popups.Open(new SettingsParameters(SettingsTabs.News)
    {
        SelectedMessage = Board.GetMessages().FindLast(Board.IsWaiting),
    });

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<GameNotifications.OnNotificationChanged>(e => { if (e.Identifier == Notification.UnreadBoardMessages) Refresh(); });
    }
}

public static class MessageExtensions
{
    public static bool HasWebsite(this BoardMessage message) => !string.IsNullOrEmpty(message.WebsiteUrl);

    /// <summary>Returns one of the message's texts, translated if necessary.</summary>
    public static string TextOf(this BoardMessage message, string? text) => message.Localized ? text.Translate() : text ?? "";

    public static string DateText(this BoardMessage message) => $"{message.CreatedAt.ToLocalTime():M}";
}
