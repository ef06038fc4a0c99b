namespace Hollowmere.Server;

sealed partial class Companions
{
    public const string DefaultLanguage = "en";

    const string Sticker = "sticker";

    /// <summary>How many portions of a job an ordinary player delivers in a day.</summary>
    const double PortionsADay = 5;

    /// <summary>How much of the past is simulated at most for a player who returns, and for one who has just joined.</summary>
    static readonly TimeSpan Remembered = TimeSpan.FromDays(3), BeforeNewcomer = TimeSpan.FromHours(20);

    /// <summary>
    /// How often a guild's <see cref="Diary"/> is written at least, even without visits: it also tells when a real member was last here.
    /// </summary>
    static readonly TimeSpan DiaryInterval = TimeSpan.FromHours(1);

    /// <summary>How long a finished job is left for the real player to complete.</summary>
    static readonly TimeSpan CompletionDelay = TimeSpan.FromHours(3);

    static readonly string Diaries = Paths.Private("diaries");

    readonly Dictionary<string, DateTime> _lastDeeds = [];

    IReadOnlyList<ChatLine> Lines => field ??= server.Content.Get<ChatLine>();

    /// <summary>What the game that asked last says of itself; see <see cref="Request.Client"/>.</summary>
    public string Client { get; set; } = "";

    /// <summary>What the simulated players speak: the language of that game, or English.</summary>
    public string Language
    {
        get
        {
            string? wanted = WireJson.Read<ClientInformation>(Client)?.Language;
            return Lines.Any(line => line.StickerId == 0 && line.Language == wanted) ? wanted! : DefaultLanguage;
        }
    }

    /// <summary>Returns when a simulated player was last active. An answer to somebody can be outside of their usual hours.</summary>
    public DateTime LastSeen(SimulatedPlayer player) =>
        new[] { player.LastActiveAt(server.Clock.Now), _lastDeeds.GetValueOrDefault(player.StorageId) }.Max();

    void PassTime(string guildId, int level, DateTime now)
    {
        string diary = Paths.In(Diaries, guildId);
        var since = new[] { server.Documents.Get<Diary>(diary)?.Until ?? now - BeforeNewcomer, now - Remembered }.Max();
        if (server.Guilds.Find(guildId) is not { } guild) return;
        var visits = (from member in Crew(guild)
                      let joined = guild.Member(member.StorageId)!.JoinedAt
                      from visit in member.Visits(since, now)
                      where visit.Start > since && visit.Start > joined
                      orderby visit.Start
                      select (member, visit)).ToList();
        if (visits.Count > 0 || now - since > DiaryInterval) server.Documents.Set(diary, new Diary(now));
        foreach (var (member, visit) in visits)
        {
            CarryOut(until: visit.Start);
            LookIn(server.Guilds.Find(guildId, visit.Start)!, member.StorageId, visit.Work, level);
        }
    }

    void LookIn(Guild guild, string member, double work, int level)
    {
        var dice = Dice.Of(member).With(guild.Now.Ticks);
        bool completes = guild.Jobs.All.Find(job => job.Rest == 0 && job.CompletableFrom + CompletionDelay < guild.Now) is { } done
            && guild.Jobs.Complete(member, done.Id) == GuildStatus.Done;
        guild.Jobs.Fill(level);
        if (Choose(guild, dice) is { } job) Deliver(guild, job, member, work * PortionsADay);
        double mood = dice.With("mood").Value;
        if (mood < 0.05) Give(guild, member, dice);
        else if (mood < 0.1) Say(guild, member, Sticker, dice);
        else if (mood < 0.35) Say(guild, member, completes ? "job_done" : "small_talk", dice);
    }

    /// <summary>Chooses a job to deliver to. One that a real player has begun comes first, since they wait for their share.</summary>
    GuildJobDocument? Choose(Guild guild, Dice dice) => guild.Jobs.All.Where(job => job.Rest > 0)
        .OrderBy(job => job.Shares.Keys.All(server.Company.IsSimulated)).ThenBy(job => dice.With(job.JobLocationId).Value).FirstOrDefault();

    void Deliver(Guild guild, GuildJobDocument job, string member, double portions)
    {
        guild.Jobs.Deliver(job, member, Math.Clamp((int)(job.Portion * portions), 1, job.Rest));
        _lastDeeds[member] = guild.Now;
    }

    void Give(Guild guild, string member, Dice dice)
    {
        var gifts = server.Definitions.Get<GuildRewardDefinition>()!;
        guild.Chat.Share(member, gifts[dice.With("gift").Below(gifts.Count)].Category);
    }

    /// <summary>
    /// Posts a line about a topic: one that is not in the chat or, if all are, the one that was posted the longest time ago.
    /// </summary>
    void Say(Guild guild, string member, string topic, Dice dice, string? name = null)
    {
        var said = server.Documents.All<MessageDocument>(Paths.Messages(guild.Id)).ConvertAll(message => message.Fields.Content);
        string language = Language;
        var (category, content) = Lines.Where(line => line.Topic == topic && (line.StickerId > 0 || line.Language == language))
            .Select(line => line.StickerId > 0
                ? (ChatMessageCategory.Sticker, Content: WireJson.Write(new StickerData(line.StickerId)))
                : (ChatMessageCategory.Text, Content: line.Text.Replace("{0}", name)))
            .OrderBy(line => said.LastIndexOf(line.Content)).ThenBy(line => dice.With(line.Content).Value).First();
        guild.Chat.Post(member, category, content);
        _lastDeeds[member] = guild.Now;
    }

    /// <param name="Until">All visits of the guild's members that began up to this time have been simulated.</param>
    sealed record Diary(DateTime Until);

    [Table("server_chat_line")]
    sealed class ChatLine
    {
        [Column("topic")] public string Topic { get; set; } = "";
        [Column("sticker_id")] public int StickerId { get; set; }
        [Column("language")] public string Language { get; set; } = "";

        /// <summary>{0} stands for the player who is spoken to.</summary>
        [Column("text")] public string Text { get; set; } = "";
    }
}
