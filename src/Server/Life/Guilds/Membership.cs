namespace Hollowmere.Server;

/// <summary>
/// Keeps a player's models consistent with the cloud's documents. The game changes its own models by listening to the documents, so the
/// models here are changed without sending anything.
/// </summary>
sealed class Membership : Life
{
    const string NextInvitation = "guild invitation";

    static readonly TimeSpan BetweenInvitations = TimeSpan.FromDays(7), ShareWaits = TimeSpan.FromDays(365);
    static readonly string[] Shops = [GuildMarketCategory.Daily, GuildMarketCategory.Trains, GuildMarketCategory.Weekly];

    /// <summary>
    /// How far the time of a player's models may be behind the clock for the player to count as paid. If it is further behind, as right
    /// after the machine has slept, a competition may have ended in between that still has to pay them.
    /// </summary>
    static readonly TimeSpan LatestNews = TimeSpan.FromHours(1);

    readonly GameServer _server;

    public Membership(GameServer server)
    {
        _server = server;
        Before<DispatchTrainToJobInput>(Prepare);
        Before<ClaimGuildRewardInput>((player, claim) => ChatRoom.FindGift(server, claim.Id) is var (giver, gift)
            && giver != player.StorageId && gift.Category == claim.Category && gift.IsFor(player.Id)
            && !gift.IsExpired(player.Time - Player.Blur));
    }

    /// <summary>Clears the queue of commands for the player: their effects are in the records too.</summary>
    public override void Begin(Player player, InitialData records)
    {
        _server.Documents.Clear(Paths.Queue(player.StorageId));
        _server.Documents.Clear(GuildJobs.FormerOf(player.StorageId));
    }

    public override void Replenish(Player player)
    {
        var own = player.Model.Get<PlayerModel>().GetPlayer();
        Publish(player, own);
        if (own.Level < _server.Guilds.LevelFrom || Payouts.Due(player).Exists(IsOfGuild)) return;
        _server.Companions.Live(player.StorageId, isPaid: player.Time > _server.Clock.Now - LatestNews);
        if (_server.Guilds.Of(player.StorageId) is { } guild) Belong(player, guild);
        else StandAlone(player);
        Pay(player);
    }

    void Publish(Player player, PlayerData own) => _server.Profiles.Change(player.StorageId, profile =>
    {
        (profile.PlayerId, profile.Name, profile.Level, profile.AvatarId) = (player.Id, own.Name, own.Level, own.AvatarId);
        (profile.CompanyRank, profile.CompanyValue) = (own.Company.Rank, own.Company.Value);
    });

    void Belong(Player player, Guild guild)
    {
        var model = player.Model.Get<GuildModel>();
        if (model.GuildId != guild.Id) model.Update(new(guild.Document.ToSessionData()));
        foreach (string shop in Shops.Where(shop => model.GetShop(shop) is null))
            player.Send(new GuildShopInitializedData { Category = shop, MarketReference = $"guild_{shop}" });
        HandIn(player, guild);
        guild.Jobs.Fill(player.Model.Get<PlayerModel>().Level);
        GuildJobMirror.Show(player.Model, guild.Jobs.Records);
        foreach (var work in guild.Buildings.All) Show(player.Model.Get<RegionModel>(), work);
    }

    static bool IsOfGuild(CompetitionData competition) => competition.ContentCategory == ContentCategory.Guild;

    static void Show(RegionModel regions, GuildQuestDocument work)
    {
        if (regions.GetQuest(work.JobLocationId) is { } known && known.Milestone != work.Milestone)
            regions.Update(new() { JobLocationId = work.JobLocationId, Milestone = work.Milestone, Progress = work.Milestone });
    }

    /// <summary>Adds to the guild's jobs what the player has newly delivered, and notes trains that they have sped up.</summary>
    void HandIn(Player player, Guild guild)
    {
        var joinedAt = guild.Member(player.StorageId)?.JoinedAt ?? default;
        foreach (var job in guild.Jobs.All)
        {
            if (player.Model.Get<JobModel>().GetJobById(job.Id) is not { } own) continue;
            int news = own.Progress - job.Shares.GetValueOrDefault(player.StorageId);
            if (news <= 0) guild.Jobs.SetEarlierReturn(job, player.StorageId, LastReturn(player, own, joinedAt));
            else
            {
                guild.Jobs.Deliver(job, player.StorageId, news, LastReturn(player, own, joinedAt));
                _server.Companions.PlanReaction(GuildStatus.Done, Intent.Help, guild, job.Id);
            }
        }
    }

    /// <summary>
    /// Returns when the player's last train to this job is back. A train that left before they joined is ignored: it went to the same place
    /// for their previous guild.
    /// </summary>
    static DateTime LastReturn(Player player, JobData job, DateTime joinedAt)
    {
        var (trains, away) = (player.Model.Get<TrainModel>(), new List<TrainData>());
        trains.GetEnRouteTo(away, job);
        return away.Select(train => trains.GetRoute(train.InstanceId)).Where(route => route.DepartureTime + Player.Blur >= joinedAt)
            .Select(static route => route.ArrivalTime).Append(player.Time).Max();
    }

    void StandAlone(Player player)
    {
        var model = player.Model.Get<GuildModel>();
        model.Leave(model.GuildId ?? model.InitialGuildId);
        GuildJobMirror.Clear(player.Model);
        if (model.WasInGuild || !player.Notes.IsDue(NextInvitation)) return;
        player.Notes.Postpone(NextInvitation, player.Time + BetweenInvitations);
        _server.Companions.Invite(player.StorageId);
    }

    void Pay(Player player)
    {
        string earnings = GuildJobs.EarningsOf(player.StorageId);
        foreach (var (job, earning) in _server.Documents.All<Earning>(earnings))
        {
            _server.Documents.Delete(Paths.In(earnings, job));
            player.Send(new GiftAddedData
            {
                Gift = new()
                {
                    Id = job,
                    Type = GiftCategory.GuildJob,
                    Reward = earning.Reward,
                    Metadata = new GiftMetadataEnvelope<GuildJobGiftMetadata>
                    {
                        Category = GiftMetadataCategory.GuildJob,
                        Data = new() { JobLocationId = earning.JobLocationId },
                    },
                    AvailableFrom = player.Time - Player.Blur,
                    AvailableTo = player.Time + ShareWaits,
                },
            });
        }
    }

    /// <summary>
    /// Makes sure that the models know the guild's job to which a train is sent. The game may have received a new job before these models
    /// were last updated, or not know yet that others have completed one. Then the train goes there in vain, which is better than a restart
    /// of the game.
    /// </summary>
    bool Prepare(Player player, DispatchTrainToJobInput trip)
    {
        if (player.Model.Get<JobModel>().GetJobById(trip.UniqueId) is not null) return true;
        var open = _server.Guilds.Of(player.StorageId)?.Jobs.Records ?? [];
        var former = GuildJobs.Read(_server, GuildJobs.FormerOf(player.StorageId));
        if (open.Concat(former).FirstOrDefault(job => job.Id == trip.UniqueId) is { } job) GuildJobMirror.Show(player.Model, job);
        return true;
    }
}
