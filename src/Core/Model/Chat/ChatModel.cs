namespace Hollowmere.Models.Chat;

/// <summary>Every answer is a list of its own, the oldest first. An amount of 0 stands for all.</summary>
public interface IChatModel : IReadOnlyModel
{
    /// <summary>Only messages that the predicate accepts count, and the named one must be among them.</summary>
    List<ChatMessageData> GetMessagesBefore(string? channelId, string messageId, int amount, Predicate<ChatMessageData>? predicate = null);

    /// <summary>From the beginning when the named one is not known.</summary>
    List<ChatMessageData> GetMessagesAfter(string? channelId, string messageId, int amount);

    List<ChatMessageData> GetLatestMessages(string? channelId, int amount);

    /// <summary>The smallest date for an empty channel.</summary>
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

    /// <summary>The cloud keeps them.</summary>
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
    /// One that is known already is replaced. It may have moved: the server stamps what the game has sent by its own clock.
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
