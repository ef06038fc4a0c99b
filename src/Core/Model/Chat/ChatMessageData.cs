namespace Hollowmere.Models.Chat;

/// <summary>A message in a chat. Two messages are equal if their ids are.</summary>
/// <param name="Id">The id of the message's document.</param>
/// <param name="SentAt">By the server's clock.</param>
/// <param name="Author">The storage id of the author.</param>
/// <param name="Category">One of <see cref="ChatMessageCategory"/>.</param>
/// <param name="Content">A text, or the JSON of the category's record.</param>
[MappedData]
[method: JsonConstructor]
public readonly record struct ChatMessageData(string Id, DateTime SentAt, string Author, string Category, string Content)
{
    /// <summary>Creates a row of the chat that is not a message of a player.</summary>
    public ChatMessageData(string id, string category) : this(id, default, "", category, "") { }

    public bool Equals(ChatMessageData other) => Id == other.Id;
    public override int GetHashCode() => Id?.GetHashCode(StringComparison.Ordinal) ?? 0;
    public override string ToString() => $"ChatMessageData id={Id} | category={Category}";
}

public static class ChatMessageCategory
{
    public const string Text = "text";
    public const string Divider = "divider";
    public const string Creation = "create";
    public const string Join = "join";
    public const string Leave = "leave";
    public const string Kick = "kick";
    public const string Promotion = "promote";
    public const string Demotion = "demote";
    public const string Invitation = "invite_send";
    public const string JoinRequest = "join_request_send";
    public const string Sticker = "sticker";
    public const string Reward = "guild_reward_distribution";
}

/// <param name="TargetId">The player whom the change concerns.</param>
/// <param name="RoleDefinition">The new role of this player.</param>
/// <param name="Reason">A status code whose text explains the change; 0 for none.</param>
public readonly record struct SystemChangeData(string TargetId, int RoleDefinition = 0, int Reason = 0);

public readonly record struct JoinRequestData(string JoinRequestId, string TargetId);

public readonly record struct StickerData(int StickerId);

/// <param name="Id">Identifies the gift when it is claimed.</param>
/// <param name="Category">The key of the gift's definition.</param>
/// <param name="ExpiresAt">The last moment to claim it.</param>
/// <param name="EligiblePlayerIds">The players who may claim the reward; empty for all.</param>
public readonly record struct GuildRewardData(string Id, int Category, DateTime ExpiresAt, List<int>? EligiblePlayerIds)
{
    public bool IsExpired(DateTime serverTime) => ExpiresAt < serverTime;
    public bool IsFor(int playerId) => EligiblePlayerIds is not { Count: > 0 } players || players.Contains(playerId);
}

/// <summary>Sorts messages by their time, the oldest first.</summary>
public sealed class ChatMessageComparer : IComparer<ChatMessageData>
{
    public static readonly ChatMessageComparer Comparer = new();

    public int Compare(ChatMessageData x, ChatMessageData y) => x.SentAt.CompareTo(y.SentAt);
}

public static class ChatMessageExtensions
{
    /// <summary>Whether the message reports a change in the guild.</summary>
    public static bool IsSystemMessage(this ChatMessageData message) => message.Category
        is ChatMessageCategory.Creation or ChatMessageCategory.Join or ChatMessageCategory.Leave or ChatMessageCategory.Kick
        or ChatMessageCategory.Promotion or ChatMessageCategory.Demotion or ChatMessageCategory.Invitation;

    public static bool TryConvertContent<T>(this ChatMessageData message, out T content) where T : struct
    {
        try
        {
            content = JsonConvert.DeserializeObject<T>(message.Content, BackendFacade.JsonSerializerSettings);
            return true;
        }
        catch (JsonException error)
        {
            Log.Debug($"Failed to convert message content to T. Reason: {error.Message}");
            content = default;
            return false;
        }
    }
}
