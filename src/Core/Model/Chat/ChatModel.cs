namespace Hollowmere.Models.Chat;

/// <summary>
/// The messages of the chat. Every method returns a new list with the oldest message first. An amount of 0 stands for all messages.
/// </summary>
public interface IChatModel : IReadOnlyModel
{
    /// <summary>Only considers messages that match the predicate. The given message has to be one of them.</summary>
    List<ChatMessageData> GetMessagesBefore(string? channelId, string messageId, int amount, Predicate<ChatMessageData>? predicate = null);

    /// <summary>Begins with the first message if the given one is unknown.</summary>
    List<ChatMessageData> GetMessagesAfter(string? channelId, string messageId, int amount);

    List<ChatMessageData> GetLatestMessages(string? channelId, int amount);

    /// <summary>Returns <see cref="DateTime.MinValue"/> for an empty channel.</summary>
    DateTime GetFirstMessageSentAt(string? channelId);
}

public static class ChatEvents
{
    public readonly record struct OnMessageAdded(ChatMessageData Message, string ChannelId) : IEvent;
    public readonly record struct OnMessageUpdated(ChatMessageData Message, string ChannelId) : IEvent;
}

public sealed class ChatSessionData
{
    public List<ChatMessageData> Messages { get; set; } = [];
}

/// <summary>The messages that were read during this session, by channel: a guild's channel has the guild's id.</summary>
[Model("chat")]
public sealed class ChatModel : ModelBase<ChatSessionData>, IChatModel
{
    readonly Dictionary<string, List<ChatMessageData>> _messages = [];

    protected override void Init(ChatSessionData? initialData) { }

    /// <summary>Exports nothing, because the cloud stores the messages.</summary>
    public override ChatSessionData Export() => new();

    public List<ChatMessageData> GetMessagesBefore(
        string? channelId, string messageId, int amount, Predicate<ChatMessageData>? predicate = null)
    {
        var messages = predicate is null ? Channel(channelId) : Channel(channelId).FindAll(predicate);
        return [.. messages.Take(messages.FindIndex(message => message.Id == messageId)).TakeLast(OrAll(amount))];
    }

    public List<ChatMessageData> GetMessagesAfter(string? channelId, string messageId, int amount)
    {
        var messages = Channel(channelId);
        return [.. messages.Skip(messages.FindIndex(message => message.Id == messageId) + 1).Take(OrAll(amount))];
    }

    public List<ChatMessageData> GetLatestMessages(string? channelId, int amount) => [.. Channel(channelId).TakeLast(OrAll(amount))];

    public DateTime GetFirstMessageSentAt(string? channelId) => Channel(channelId).FirstOrDefault().SentAt;

    public void AddMessages(IEnumerable<ChatMessageData> messages, string channelId)
    {
        foreach (var message in messages) AddMessage(message, channelId);
    }

    /// <summary>
    /// Adds a message, or replaces the one with the same id. That one may have to move, because the server replaces the time of
    /// messages from the game by its own.
    /// </summary>
    public void AddMessage(ChatMessageData message, string channelId)
    {
        if (!_messages.TryGetValue(channelId, out var messages)) _messages[channelId] = messages = [];
        int known = messages.IndexOf(message);
        if (known >= 0 && messages[known].SentAt == message.SentAt) messages[known] = message;
        else
        {
            if (known >= 0) messages.RemoveAt(known);
            messages.Insert(messages.FindLastIndex(other => other.SentAt <= message.SentAt) + 1, message);
        }
        TriggerEventAsync(
            known >= 0 ? new ChatEvents.OnMessageUpdated(message, channelId) : new ChatEvents.OnMessageAdded(message, channelId));
    }

    List<ChatMessageData> Channel(string? id) => _messages.GetValueOrDefault(id ?? "") ?? [];

    static int OrAll(int amount) => amount == 0 ? int.MaxValue : amount;
}

public sealed class MessagesReceivedData : ICommandData
{
    public string ChannelId { get; set; } = "";
    public List<ChatMessageData>? Messages { get; set; }
}

[BackendCommand("Chat:MessagesReceived")]
public sealed class MessagesReceived : BackendCommandBase<GameModelContext, MessagesReceivedData>
{
    protected override void Execute(MessagesReceivedData data) => Context.Get<ChatModel>().AddMessages(data.Messages ?? [], data.ChannelId);
}
