namespace Hollowmere.Server;

/// <summary>
/// A guild's jobs: one at each of the guild's places, as large as a player's job for every member. A member who delivers a part of the
/// goods earns that part of the reward.
/// </summary>
readonly struct GuildJobs(GameServer server, Guild guild)
{
    const int SmallestCrew = 2, LargestCrew = 10;

    public List<GuildJobDocument> All => server.Documents.All<GuildJobDocument>(Paths.Jobs(guild.Id)).ConvertAll(job => job.Fields);

    public List<JobSessionData> Records => Read(server, Paths.Jobs(guild.Id));

    /// <summary>Returns jobs as the game reads them.</summary>
    public static List<JobSessionData> Read(GameServer server, string collection) =>
        server.Documents.All<CloudFields>(collection).ConvertAll(job => MapConverter.ConvertTo<JobSessionData>(job.Fields)!);

    public GuildJobDocument? this[string? id] => server.Documents.Get<GuildJobDocument>(PathOf(id));

    /// <summary>The path at which a player's shares of completed jobs wait until their game can be told.</summary>
    public static string EarningsOf(string player) => Paths.In(Paths.Private("earnings"), player);

    /// <summary>
    /// The path of jobs that the guild has completed or the player has left. They are kept until the player's game restarts: until then, it
    /// may not know that a job is gone, and may still send trains there.
    /// </summary>
    public static string FormerOf(string player) => Paths.In(Paths.Private("former_jobs"), player);

    /// <summary>Gives every free place a job for players of this level, each for other goods if it can.</summary>
    public void Fill(int level)
    {
        var open = All;
        foreach (var place in server.Guilds.Work.Where(place => open.TrueForAll(job => job.JobLocationId != place.Key)))
        {
            string id = Guid.NewGuid().ToString();
            var row = place.Where(row => row.LevelFrom <= level && level <= row.LevelTo)
                .OrderBy(row => open.Exists(job => job.RequiredArticle.Id == row.ArticleId))
                .ThenBy(row => Dice.Of(id).With(row.ArticleId).Value)
                .FirstOrDefault();
            if (row is not null) open.Add(Keep(Make(id, row)));
        }
    }

    /// <param name="back">When the player's last train is back; by default after the usual time.</param>
    public void Deliver(GuildJobDocument job, string player, int amount, DateTime? back = null)
    {
        bool wasOpen = job.Rest > 0;
        job.Shares[player] = job.Shares.GetValueOrDefault(player) + amount;
        job.Returns[player] = back ?? guild.Now.AddSeconds(job.Duration);
        job.CurrentArticleAmount += Math.Min(amount, job.Rest);
        if (wasOpen && job.Rest == 0) (job.FinishedAt, job.CompletableFrom) = (guild.Now, job.Returns.Values.Max());
        Keep(job);
    }

    /// <summary>Must be called when a player's last train is back sooner than expected.</summary>
    public void SetEarlierReturn(GuildJobDocument job, string player, DateTime back)
    {
        if (!job.Returns.TryGetValue(player, out var expected) || expected <= back) return;
        job.Returns[player] = back;
        if (job.Returns.Values.Max() is var last && last < job.CompletableFrom) job.CompletableFrom = last;
        Keep(job);
    }

    public GuildStatus Complete(string by, string? jobId)
    {
        if (guild.Member(by) is null) return GuildStatus.NoMember;
        if (this[jobId] is not { Rest: 0 } job || job.CompletableFrom > guild.Now + 3 * Player.Blur) return GuildStatus.JobNotReady;
        foreach (string member in guild.MemberIds) Withdraw(job, member);
        server.Documents.Delete(PathOf(jobId));
        guild.Buildings.Build(job.JobLocationId);
        foreach (var (player, amount) in job.Shares)
        {
            if (server.Company.IsSimulated(player)) continue;
            Pay(job, player, amount);
            guild.ChangeMember(player, member => member with { Jobs = member.Jobs + 1 });
        }
        return GuildStatus.Done;
    }

    /// <summary>
    /// Removes a member from all jobs when they leave the guild. Their goods stay with the guild. If a job needs no more goods, they have
    /// earned their share.
    /// </summary>
    public void RemoveMember(string player)
    {
        foreach (var job in All)
        {
            Withdraw(job, player);
            job.Returns.Remove(player);
            if (!job.Shares.Remove(player, out int amount)) continue;
            if (job.Rest == 0 && !server.Company.IsSimulated(player)) Pay(job, player, amount);
            Keep(job);
        }
    }

    void Pay(GuildJobDocument job, string player, int amount)
    {
        var share = GuildShare.Of(job.Reward, amount, job.RequiredArticle.Amount);
        if (!share.IsEmpty()) server.Documents.Set(Paths.In(EarningsOf(player), job.Id), new Earning(share, job.JobLocationId));
    }

    void Withdraw(GuildJobDocument job, string player)
    {
        if (!server.Company.IsSimulated(player)) server.Documents.Set(Paths.In(FormerOf(player), job.Id), job);
    }

    GuildJobDocument Make(string id, JobRow row)
    {
        int crew = Math.Clamp(guild.Document.MemberCount, SmallestCrew, LargestCrew);
        var single = row.Make(new(row.JobLocationId, Level: 1, Sequence: 0));
        return new()
        {
            Id = id,
            JobLocationId = row.JobLocationId,
            JobType = row.JobType,
            Duration = row.Duration,
            RequiredArticle = single.RequiredArticle * crew,
            Requirements = single.Requirements,
            Reward = single.Reward.Multiply(crew),
            Portion = row.Amount,
        };
    }

    GuildJobDocument Keep(GuildJobDocument job)
    {
        server.Documents.Set(PathOf(job.Id), job);
        return job;
    }

    string PathOf(string? id) => Paths.In(Paths.Jobs(guild.Id), id);
}

sealed record Earning(Reward Reward, int JobLocationId);
