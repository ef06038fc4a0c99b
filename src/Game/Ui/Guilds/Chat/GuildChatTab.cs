/*
 * Hands the guild's id as channel to the message list and sends what the player types there.
 * Showing the tab opens the list and binds the field and the buttons to the channel of that
 * moment. Hiding it closes the list but leaves it its place, which is only given up when the tab
 * itself closes. The send button and the counter follow the text through OnMessageInputChanged.
 */
namespace Hollowmere.Ui;

/// <summary>The guild's chat: its messages, and below them where the player writes.</summary>
public sealed class GuildChatTab : PopupTab
{
    [Wire] GuildChatList _messages = null!;
    [Wire] TextField _input = null!;
    [Wire] Text _countText = null!;
    [Wire] ButtonBehaviour _sendButton = null!;
    [Wire] Button _stickerButton = null!;

    string? ChannelId => Context.GetModel<IGuildModel>().GuildId;
    bool CanSend => !string.IsNullOrWhiteSpace(_input.Value);

    public override bool HasContent() => ChannelId != null;

    protected override void OnShow()
    {
        if (ChannelId is not { } channel) return;
        _messages.Open(channel);
        _input.Limit = GuildUtils.MaxChatMessageLength;
        _input.SetOnChangedListener(_ => OnMessageInputChanged());
        _input.SetOnSubmittedListener(_ => SendMessage(channel));
        _sendButton.Init(() => SendMessage(channel));
        _stickerButton.SetOnClickListener(() => Context.Popups.Open(new StickerPickerParameters(channel)));
        OnMessageInputChanged();
    }

    protected override void OnHide() => _messages.Close();
    protected override void OnClose() => _messages.Forget();

    void OnMessageInputChanged()
    {
        _sendButton.SetEnabled(CanSend);
        _countText.Value = $"{_input.Value.Length}/{GuildUtils.MaxChatMessageLength}";
    }

    void SendMessage(string channel)
    {
        // Submitting from the field comes here without passing the button, so blank text has to be
        // stopped here too.
        if (!CanSend) return;
        Context.ProcessCommand(new SendMessageInput(channel, _input.Value.Trim()));
        _input.Value = "";
        ScheduleOnNextTick(_input.Activate);                             // the player will often write more than one line
    }
}
