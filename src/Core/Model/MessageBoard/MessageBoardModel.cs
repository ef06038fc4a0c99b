namespace Hollowmere.Models.MessageBoard;

public interface IMessageBoardModel : IReadOnlyModel
{
    /// <summary>Returns the messages that are shown now.</summary>
    List<BoardMessage> GetMessages();

    /// <summary>Whether a message has an unclaimed reward or an unanswered questionnaire.</summary>
    bool HasGift(BoardMessage message);

    /// <summary>Whether a message is unread or has a gift.</summary>
    bool IsWaiting(BoardMessage message);

    /// <summary>How many messages are unread or have a gift.</summary>
    int CountUnreadMessages { get; }
}

[Model("message_board")]
public sealed class MessageBoardModel : ModelBase<MessageBoardSessionData>, IMessageBoardModel
{
    readonly List<BoardMessage> _messages = [];

    public int CountUnreadMessages
    {
        get
        {
            int count = 0;
            foreach (var message in _messages)
                if (IsWaiting(message) && message.IsShown(Context.ServerTime)) count++;
            return count;
        }
    }

    protected override void Init(MessageBoardSessionData? initialData) =>
        _messages.AddRange((initialData?.Messages ?? []).Select(message => message.Clone()));

    public override MessageBoardSessionData Export() => new() { Messages = _messages.ConvertAll(message => message.Clone()) };

    public List<BoardMessage> GetMessages() => _messages.FindAll(message => message.IsShown(Context.ServerTime));

    public bool HasGift(BoardMessage message) => message.QuestionnaireId == 0
        ? !message.Claimed && !message.Reward.IsEmpty()
        : !Context.Get<QuestionnaireModel>().IsAnswered(message.QuestionnaireId);

    public bool IsWaiting(BoardMessage message) => !message.Read || HasGift(message);
    public BoardMessage? GetMessage(string messageId) => _messages.Find(message => message.Id == messageId);

    public void MarkMessageAsRead(BoardMessage message)
    {
        message.Read = true;
        TriggerEventAsync(new MessageBoardEvents.OnMessageBoardChangedEvent());
    }

    public void MarkMessageAsClaimed(BoardMessage message)
    {
        message.Claimed = true;
        TriggerEventAsync(new MessageBoardEvents.OnMessageBoardChangedEvent());
    }

    /// <summary>Adds a message at the end, and removes the previous one with the same id.</summary>
    public void UpdateMessage(BoardMessage? boardMessage)
    {
        if (boardMessage is null) return;
        if (GetMessage(boardMessage.Id) is { } known) _messages.Remove(known);
        _messages.Add(boardMessage);
        TriggerEventAsync(new MessageBoardEvents.OnMessageBoardChangedEvent());
    }
}

public static class MessageBoardEvents
{
    public readonly record struct OnMessageBoardChangedEvent : IEvent;
}

[MappedData]
public sealed class MessageUpdateData : ICommandData
{
    public BoardMessage? MessageData { get; set; }
}

[BackendCommand("Message:Update")]
public sealed class MessageUpdateCommand : BackendCommandBase<GameModelContext, MessageUpdateData>
{
    protected override void Execute(MessageUpdateData data) => Context.Get<MessageBoardModel>().UpdateMessage(data.MessageData);
}
