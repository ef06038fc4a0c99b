namespace Hollowmere.Models.Chat;

/// <summary>Two are the same when their ids are.</summary>
/// <param name="Id">That of its document.</param>
/// <param name="SentAt">By the server's clock.</param>
/// <param name="Author">A storage id.</param>
/// <param name="Category">One of <see cref="ChatMessageCategory"/>.</param>
/// <param name="Content">A text, or the JSON of the category's record.</param>
[MappedData]
[method: JsonConstructor]
public readonly record struct ChatMessageData(string Id, DateTime SentAt, string Author, string Category, string Content)
{
    /// <summary>For a row of the chat that nobody wrote.</summary>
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
/// <param name="RoleDefinition">His new role.</param>
/// <param name="Reason">A status code whose text explains the change; 0 for none.</param>
public readonly record struct SystemChangeData(string TargetId, int RoleDefinition = 0, int Reason = 0);

public readonly record struct JoinRequestData(string JoinRequestId, string TargetId);

public readonly record struct StickerData(int StickerId);

/// <param name="Id">Claims are known by it.</param>
/// <param name="Category">The row of the gift.</param>
/// <param name="ExpiresAt">The last moment to claim it.</param>
/// <param name="EligiblePlayerIds">Who may; empty for everybody.</param>
public readonly record struct GuildRewardData(string Id, int Category, DateTime ExpiresAt, List<int>? EligiblePlayerIds)
{
    public bool IsExpired(DateTime serverTime) => ExpiresAt < serverTime;
    public bool IsFor(int playerId) => EligiblePlayerIds is not { Count: > 0 } players || players.Contains(playerId);
}

/// <summary>The earlier first.</summary>
public sealed class ChatMessageComparer : IComparer<ChatMessageData>
{
    public static readonly ChatMessageComparer Comparer = new();

    public int Compare(ChatMessageData x, ChatMessageData y) => x.SentAt.CompareTo(y.SentAt);
}

public static class ChatMessageExtensions
{
    /// <summary>It tells of a change in the guild.</summary>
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
