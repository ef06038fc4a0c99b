namespace Hollowmere.Server;

/// <summary>Sends the letters that the people of the valley write to the player as the company grows, each once.</summary>
sealed class Post(GameServer server) : Life
{
    /// <summary>How much earlier a letter is available: the game's clock may be behind, and it shows no letters from the future.</summary>
    static readonly TimeSpan Lead = TimeSpan.FromMinutes(1);

    readonly IReadOnlyList<LetterRow> _letters = [.. server.Content.Get<LetterRow>().OrderBy(row => row.LevelFrom)];

    /// <summary>
    /// Dates the letter that every company begins with: it is as old as the company. Older letters get today's pictures, since their texts
    /// are today's, too.
    /// </summary>
    public override void Begin(Player player, InitialData records)
    {
        foreach (var letter in records.Of<MessageBoardSessionData>()?.Messages ?? [])
        {
            if (letter.CreatedAt == default) letter.CreatedAt = player.FoundedAt;
            if (_letters.FirstOrDefault(row => row.Id == letter.Id) is { } row)
                (letter.HeaderAssetName, letter.MediaThumbnail) = (row.SpriteId, row.MediaThumbnail);
        }
    }

    public override void Replenish(Player player)
    {
        int level = player.Model.Get<PlayerModel>().Level;
        var board = player.Model.Get<MessageBoardModel>();
        foreach (var letter in _letters.Where(letter => letter.LevelFrom <= level && board.GetMessage(letter.Id) is null))
            player.Send(new MessageUpdateData { MessageData = letter.Write(player.Time) });
    }

    [Table("server_message")]
    sealed class LetterRow : DefinitionBase
    {
        [Column("id")] public string Id { get; set; } = "";
        [Column("level_from")] public int LevelFrom { get; set; }
        [Column("days")] public int Days { get; set; }
        [Column("sprite_id")] public string? SpriteId { get; set; }
        [Column("reward")] public string? RewardRaw { get; set; }
        [Column("questionnaire_id")] public int QuestionnaireId { get; set; }
        [Column("message_type")] public string? MessageType { get; set; }
        [Column("media_thumbnail")] public string? MediaThumbnail { get; set; }
        [Column("website_url")] public string? WebsiteUrl { get; set; }
        [Column("title_loca_key")] public string? TitleLocaKey { get; set; }
        [Column("body_loca_key")] public string? BodyLocaKey { get; set; }

        public BoardMessage Write(DateTime time) => new()
        {
            Id = Id,
            MessageType = string.IsNullOrEmpty(MessageType) ? BoardMessageCategory.Generic : MessageType,
            CreatedAt = time,
            AvailableFrom = time - Lead,
            AvailableTo = time.AddDays(Days),
            Reward = Parser.ParseReward(RewardRaw),
            QuestionnaireId = QuestionnaireId,
            HeaderAssetName = SpriteId,
            MediaThumbnail = MediaThumbnail,
            WebsiteUrl = WebsiteUrl,
            WebsiteButtonTitle = "news.open_page",
            Localized = true,
            Subject = TitleLocaKey,
            Title = TitleLocaKey,
            Body = BodyLocaKey,
        };
    }
}
