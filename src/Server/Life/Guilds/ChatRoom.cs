namespace Hollowmere.Server;

/// <summary>
/// A guild's chat. The id of a message is its time, and no two are equal, since the game asks for everything later than what it has. A
/// message with an earlier time is therefore moved to the end, unless the guild has no real player yet: one who joins then sees the earlier
/// messages with their original times.
/// </summary>
readonly struct ChatRoom(GameServer server, string guildId, DateTime now)
{
    const int KeptMessages = 200;

    static readonly TimeSpan GiftLasts = TimeSpan.FromDays(1);
    static readonly string Gifts = Paths.Private("gifts");

    /// <summary>Adds a message and returns its path.</summary>
    public string Post(string author, string category, string content)
    {
        string room = Paths.Messages(guildId);
        var ids = server.Documents.Ids(room);
        var (time, company) = (now, server.Company);
        bool isRead = server.Documents.Ids(Paths.Members(guildId)).Exists(member => !company.IsSimulated(member));
        if (isRead && ids.Count > 0 && TimeOf(ids[^1]) >= time) time = TimeOf(ids[^1]).AddMilliseconds(1);
        while (ids.Contains(IdOf(time))) time = time.AddMilliseconds(1);
        foreach (string old in ids.SkipLast(KeptMessages - 1)) server.Documents.Delete(Paths.In(room, old));
        string path = Paths.In(room, IdOf(time));
        server.Documents.Set(path, new MessageDocument(author, category, content, time));
        return path;
    }

    static string IdOf(DateTime time) => time.Ticks.ToString(CultureInfo.InvariantCulture);
    static DateTime TimeOf(string id) => new(long.Parse(id, CultureInfo.InvariantCulture), DateTimeKind.Utc);

    public void Tell(string author, string category, SystemChangeData change) => Post(author, category, WireJson.Write(change));

    /// <summary>Removes what a player has written and what was announced about them.</summary>
    public void Forget(string player) => server.Documents.Delete<MessageDocument>(Paths.Messages(guildId),
        message => message.Author == player || message.Content.Contains(player, StringComparison.Ordinal));

    /// <summary>Posts a gift for everybody who is a member now.</summary>
    public void Share(string giver, int category)
    {
        var profiles = server.Profiles;
        var members = server.Documents.Ids(Paths.Members(guildId)).ConvertAll(member => profiles[member]!.PlayerId);
        var gift = new GuildRewardData(Guid.NewGuid().ToString(), category, now + GiftLasts, members);
        foreach (var (id, old) in server.Documents.All<SharedGift>(Gifts))
            if (old.Gift.IsExpired(now - GiftLasts)) server.Documents.Delete(Paths.In(Gifts, id));
        server.Documents.Set(Paths.In(Gifts, gift.Id), new SharedGift(giver, gift));
        Post(giver, ChatMessageCategory.Reward, WireJson.Write(gift));
    }

    /// <summary>Gifts are stored apart from the messages, since old messages are deleted.</summary>
    public static SharedGift? FindGift(GameServer server, string? id) => server.Documents.Get<SharedGift>(Paths.In(Gifts, id));
}

sealed record SharedGift(string Giver, GuildRewardData Gift);
