namespace Hollowmere.Models.Chat;

/// <summary>Requests a page of messages from before or after a time.</summary>
public readonly record struct RequestMessageInput(string ChannelId, DateTime SentAt, int Amount, bool Before) : ICommandInputData;

[Command]
public sealed class RequestMessage : CloudCommand<RequestMessageInput>
{
    public const string SentAt = nameof(ChatMessageData.SentAt);
    public const int MaxLimit = 50;

    protected override bool IsComplete(RequestMessageInput input) => !string.IsNullOrEmpty(input.ChannelId);

    protected override async Task Run(RequestMessageInput input)
    {
        if (Cloud.GetMessageCollection(input.ChannelId) is not { } room) return;
        var page = await room.Where(SentAt, input.Before ? CloudComparison.Less : CloudComparison.Greater, input.SentAt)
            .OrderBy(SentAt, descending: input.Before)
            .Limit(input.Amount is >= 1 and <= MaxLimit ? input.Amount : MaxLimit)
            .Read();
        if (page.Documents.Count == 0) return;
        // Each command id is only processed once, so a page that was received before is ignored.
        Inject(new MessagesReceivedData { ChannelId = input.ChannelId, Messages = [.. page.Documents.Select(ToMessage)] },
            $"Chat:MessagesReceived Ids:{string.Join(',', page.Documents.Select(document => document.Id))}");
    }

    static ChatMessageData ToMessage(DocumentSnapshot document) => new(
        document.Id,
        document.Moment(SentAt) ?? default,
        document.Text(nameof(ChatMessageData.Author)) ?? "",
        document.Text(nameof(ChatMessageData.Category)) ?? "",
        document.Text(nameof(ChatMessageData.Content)) ?? "");
}

/// <summary>Posts a message. It only appears in the chat after the cloud has stored it.</summary>
public abstract class PostCommand<TInput> : CloudCommand<TInput> where TInput : ICommandInputData
{
    protected async Task Post(string channelId, string category, string content)
    {
        if (Cloud.GetMessageCollection(channelId) is not { } room) return;
        var message = new ChatMessageData("", Context.ServerTime, Context.Get<PlayerModel>().StorageId ?? "", category, content);
        var document = await room.Add(new()
        {
            [nameof(message.Author)] = message.Author,
            [nameof(message.Category)] = category,
            [nameof(message.Content)] = content,
            [nameof(message.SentAt)] = message.SentAt,
        });
        Context.Get<ChatModel>().AddMessage(message with { Id = document.Id }, channelId);
        // The chat only requests messages that are newer than its newest, so it would miss those that others wrote just before this one.
        Context.Environment.IssueCommand(new RequestMessageInput(channelId, DateTime.MaxValue, Amount: 10, Before: true));
    }
}

public readonly record struct SendMessageInput(string ChannelId, string Content) : ICommandInputData;

[Command]
public sealed class SendMessage : PostCommand<SendMessageInput>
{
    protected override bool IsComplete(SendMessageInput input) => !string.IsNullOrEmpty(input.ChannelId);
    protected override Task Run(SendMessageInput input) => Post(input.ChannelId, ChatMessageCategory.Text, input.Content);
}

public readonly record struct SendStickerInput(string ChannelId, int StickerId) : ICommandInputData;

[Command]
public sealed class SendSticker : PostCommand<SendStickerInput>
{
    protected override bool IsComplete(SendStickerInput input) => !string.IsNullOrEmpty(input.ChannelId);

    protected override Task Run(SendStickerInput input) =>
        Post(input.ChannelId, ChatMessageCategory.Sticker, JsonConvert.SerializeObject(new StickerData(input.StickerId)));
}
