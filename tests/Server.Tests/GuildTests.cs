/*
 * Plays the life of a guild with a game client against a server whose clock the tests can move and
 * whose other members are simulated. Each test gets a server and a client of its own, since xUnit
 * creates the class anew for each case. Typically a test joins or founds a guild, sends trains or
 * commands, and lets time pass with Wait or MoveClock. Await gives the event that answers a
 * command, and Until waits for what arrives later. Several tests finally let Exports.Agree compare
 * the game's state with the server's save.
 */
using Hollowmere.Models.Chat;
using Hollowmere.Models.Regions;
using SQLite;

namespace Hollowmere.ServerTests;

/// <summary>Tests a player's guild with simulated members. The client listens for changes as the game does.</summary>
public sealed class GuildTests : IDisposable
{
    /// <summary>
    /// Two separate scales: the first two are types of guild, the other three are roles in rising
    /// rank.
    /// </summary>
    const int Open = 1, OnRequest = 2, Member = 1, Officer = 2, Leader = 3;

    /// <summary>
    /// One second more than a minute, so that whatever is due after sixty seconds is past due and
    /// not just at its limit.
    /// </summary>
    static readonly TimeSpan AMinute = TimeSpan.FromSeconds(61);

    readonly InnerServer _server = new(null, "--test-clock", "--dev", $"--player={AppContext.BaseDirectory}/Players/veteran.json");
    /// <summary>
    /// Start replaces the client, so a model taken from it before a restart no longer follows the
    /// server.
    /// </summary>
    TestClient _game = null!;

    public GuildTests() => Start();

    /// <summary>
    /// Looked up at each use, and so always taken from the current client.
    /// </summary>
    GuildModel Guild => _game.Model.Get<GuildModel>();
    string Me => _game.Model.Get<PlayerModel>().StorageId!;

    public void Dispose()
    {
        _game.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void Good_words_may_hold_a_bad_one()
    {
        // These hold the letters of bad words within harmless ones, such as Brass, Ignazio and
        // Slutsk, or are harmless as a whole. Some differ from a bad text by a single letter:
        // Retarder here, Retarded below.
        string[] good =
        [
            "Brass Band", "Glass Works", "We meet every Saturday", "Lasst uns fahren, dass es dampft", "Scrap Yard", "Sweetwater Lines",
            "Ignazio Lines", "Annoncen-Express", "Retarder Yard", "Slag & Iron Works", "Cock of the North", "Das Ass der Schiene",
            "Slutsk Central",
            "Minger Lake Line",
        ];
        string[] bad =
        [
            "The Bullshit Line", "Kick-Ass Trains", "what a TURD!", "Neonazis", "Naziregime", "Retarded Rail", "Sluts on Rails",
            "Damned Line"
        ];
        // One comparison checks both directions: a good text that is found lengthens the result,
        // and a bad one that is missed shortens it.
        Assert.Equal(bad, good.Concat(bad).Where(text => Profanity.IsIn(_game.Model, text)));
    }

    [Fact]
    public void A_member_delivers_with_the_others_and_is_paid_his_share_after_a_restart()
    {
        Join(Recommended(Open).Id);
        // The job that lacks the most is the least likely to be completed by the others before the
        // restart.
        var job = SharedJobs().Where(job => !job.IsFinished()).MaxBy(job => job.GetRemainingAmount())!;
        // The progress is read before the train leaves. The others may deliver meanwhile, so the
        // next line expects at least the sum.
        int before = job.Progress, load = Deliver(job);
        _game.Until(() => job.Progress >= before + load);
        Exports.Agree(_game, _server);
        int built = Built(job);

        _game.Dispose();
        _server.KillAndStart();
        Start();
        _game.Until(() => Guild.GetJob(job.Id) is not null);
        // The player's own copy of the job counts only what he delivered, while the guild's copy
        // counts the goods of all. After the restart it must still hold exactly his load.
        Assert.Equal(load, _game.Model.Get<JobModel>().GetJobById(job.Id)!.Progress);

        // Passes at most 10 times 20 hours, a little over eight days, and stops as soon as a gift
        // bears the job's id. If none came, Single below fails.
        for (int day = 0; day < 10 && _game.Model.Get<GiftModel>().Export().Gifts.TrueForAll(gift => gift.Id != job.Id); day++)
            _game.Wait(TimeSpan.FromHours(20));
        var share = _game.Model.Get<GiftModel>().Export().Gifts.Single(gift => gift.Id == job.Id);
        // The job object stems from the client before the restart. From there on only values that
        // stay the same are read from it, such as its id, its reward and the required amount.
        Assert.Equal(GuildShare.Of(job.Reward, load, job.RequiredArticle.Amount).Normalize(), share.Reward.Normalize());
        Assert.Equal(job.JobLocationId, ((GuildJobGiftMetadata)share.Metadata!.Metadata!).JobLocationId);
        _game.Until(() => Guild.GetJob(job.Id) is null);
        _game.Until(() => Built(job) > built);                           // at least this job has advanced the place

        // Without any collected job the counter is missing and counts as 0. Claiming the share
        // must raise it by one, as collecting a job does.
        int FinishedJobs() => _game.Model.Get<PlayerModel>().GetPlayer().Company.Stats.GetValueOrDefault("collect_job");
        int finished = FinishedJobs();
        _game.Do(new ClaimGiftInput(job.Id));
        _game.Until(() => FinishedJobs() == finished + 1);

        _game.Await<GuildEvents.OnGuildLeft>(new LeaveGuildInput(Guild.GuildId!));
        Assert.Empty(SharedJobs());
        // The place's progress belongs to the guild, so for a player without one it is back at 0.
        Assert.Equal(0, Built(job));
        Exports.Agree(_game, _server);
        Assert.Equal("", _server.Complaints());
    }

    [Fact]
    public void A_train_may_leave_for_a_job_that_others_have_just_completed()
    {
        Join(Recommended(Open).Id);
        for (int day = 0; day < 8; day++)
        {
            // Only the server's clock is moved here, so the game still offers the jobs of the day
            // before when the trains are sent.
            TestClient.MoveClock(_server, TimeSpan.FromDays(1));
            // The first train is sent at once, and the guild's day passes before the answer. The others leave before the game has heard of
            // the new day.
            foreach (var job in SharedJobs().Where(job => job.GetRemainingAmount() > 0)) Load(job);
            // Lets the server answer before the next day begins, so that each round starts from
            // jobs the game has heard of.
            _game.Sync();
        }
        // The second argument is only the message; it shows what the server refused.
        Assert.True(_game.Refusals.Count == 0, _server.Refused());
        _game.Wait(AMinute);
        Exports.Agree(_game, _server);
    }

    [Fact]
    public void It_may_also_leave_when_the_server_has_been_killed_since()
    {
        Join(Recommended(Open).Id);
        var job = SharedJobs().First(job => !job.IsFinished());
        // Talks to the server directly, so that a train can be sent to a job that no longer exists
        // there, without a game model objecting first.
        var game = new WireClient(_server);
        int batch = 0;
        // The batches are numbered from 1 without gaps, across the restart too, and each must be
        // accepted as a whole.
        void Send(params string[] commands) => Assert.Equal(0, WireClient.CodeOf(game.PostBatch(++batch, commands)));
        do
        {
            TestClient.MoveClock(_server, TimeSpan.FromDays(1));
            // An empty batch carries no command. It gives the server a request to answer after
            // each day, until the guild's document of the job is gone.
            Send();
        }
        while (_server.Query($"SELECT path FROM document WHERE path LIKE '%/jobs/{job.Id}'").Count > 0);

        _server.KillAndStart();
        // The goods are added in the same batch and before the train, which could not load the one
        // article otherwise.
        Send(WireClient.Command("Warehouse:AddArticle", $$"""{"ArticleId":{{job.ArticleId}},"Amount":1}"""),
            WireClient.Command("Train:DispatchToJob",
                $"{JObject.FromObject(new DispatchTrainToJobInput(job.Id, 1, job.JobLocationId, new(job.ArticleId, 1)))}"));
        // The player's jobs are read first; after that, no document with former in its path may be
        // left.
        _ = game.Record("jobs");
        Assert.Empty(_server.Query("SELECT path FROM document WHERE path LIKE '%former%'"));
    }

    [Fact]
    public void Who_delivers_all_of_a_guild_s_job_cannot_collect_it_as_his_own_but_keeps_his_share_when_he_leaves()
    {
        Join(Recommended(Open).Id);
        // The smallest job is the one he can most likely fill alone.
        var job = SharedJobs().MinBy(job => job.RequiredArticle.Amount)!;
        var own = _game.Model.Get<JobModel>().GetJobById(job.Id)!;
        var fleet = _game.Model.Get<TrainModel>();
        var trains = new List<TrainData>();
        fleet.GetTrains(trains);
        // Each round sends trains until the slots are full, which is checked anew before each
        // train, then lets ten minutes pass for them to return. Progress of his own copy ends the
        // loop, so the others' deliveries do not count.
        for (; !own.IsFinished(); _game.Wait(TimeSpan.FromMinutes(10)))
            foreach (var train in trains.TakeWhile(_ => !fleet.AreSlotsFull(own.ContentCategoryId, _game.ServerTime)))
            {
                var load = new Article(own.ArticleId, own.GetRemainingAmount());
                _game.Do(new AddArticleInput(load.Id, load.Amount));
                // Try returns false when the command is refused, so a train that cannot leave is
                // passed over.
                _game.Try(new DispatchTrainToJobInput(own.Id, train.InstanceId, own.JobLocationId, load));
            }
        while (!own.IsCollectable(_game.ServerTime)) _game.Wait(TimeSpan.FromMinutes(10));
        // The wait above rules out that it is refused only because a train is still on its way.
        Assert.False(_game.Try(new CollectJobRewardInput(job.JobLocationId)));
        _game.Sync();
        Exports.Agree(_game, _server);

        // The job must still be in the guild's list when he leaves; otherwise his share might have
        // come from its regular end.
        Assert.Contains(SharedJobs(), one => one.Id == job.Id);
        _game.Await<GuildEvents.OnGuildLeft>(new LeaveGuildInput(Guild.GuildId!));
        _game.Until(() => _game.Model.Get<GiftModel>().Export().Gifts.Exists(gift => gift.Id == job.Id));
    }

    [Fact]
    public void A_guild_s_job_waits_no_longer_than_for_its_last_train_also_when_that_was_hurried()
    {
        Join(Recommended(Open).Id);
        var former = SharedJobs().First(job => !job.IsFinished());
        Deliver(former);                                                 // the job's train stays away until the end of the test
        _game.Await<GuildEvents.OnGuildLeft>(new LeaveGuildInput(Guild.GuildId!));
        _game.Wait(AMinute);
        // In a guild of his own, just founded, he can fill a job with his own trains. It starts
        // with new jobs, one of them at the same place as the former.
        _game.Await<GuildEvents.OnMembersUpdated>(
            new CreateGuildInput(Guild.GetDefaultValues() with { Name = "Copper Larks", Description = "Early and on time.", Type = Open }));
        _game.Until(() => SharedJobs().Count > 0);
        var job = SharedJobs().Single(job => job.JobLocationId == former.JobLocationId);
        var own = _game.Model.Get<JobModel>().GetJobById(job.Id)!;
        var fleet = _game.Model.Get<TrainModel>();
        var trains = new List<TrainData>();
        fleet.GetTrains(trains);
        // Drops the trains that are away, among them the one sent to the former job. Speeding up
        // the rest below therefore leaves that one on its way.
        trains.RemoveAll(train => !fleet.CanBeDispatched(train.InstanceId, _game.ServerTime));
        _game.Do(new AddArticleInput(own.ArticleId, own.RequiredArticle.Amount));
        // Whether the job is finished is checked before each train, and each is offered what is
        // still missing at that moment.
        foreach (var train in trains.TakeWhile(_ => !own.IsFinished()))
            _game.Try(
                new DispatchTrainToJobInput(own.Id, train.InstanceId, own.JobLocationId, new(own.ArticleId, own.GetRemainingAmount())));
        _game.Until(() => job.IsFinished());
        // All goods are assigned, but the trains are still travelling. Without this check, the end
        // of the test would not show that hurrying them changed anything.
        Assert.False(job.IsCollectable(_game.ServerTime));

        foreach (var train in trains) _game.Try(new SpeedUpTrainInput(train.InstanceId));
        // Hurrying the trains must bring the guild's own time forward to now, not just the
        // player's.
        _game.Until(() => job.CollectableFrom <= _game.ServerTime);
        Exports.Agree(_game, _server);
    }

    [Fact]
    public void A_request_is_answered_and_the_newcomer_greeted_and_heard()
    {
        string guild = Recommended(OnRequest).Id;
        // This guild takes members on request only: joining directly fails, and so does confirming
        // a request that has not been accepted yet.
        Assert.Equal(20104, _game.Await<GuildEvents.OnGuildJoinFailed>(new JoinGuildInput(guild)).Status);
        _game.Await<GuildEvents.OnJoinRequestsUpdated>(new SendGuildJoinRequestInput(guild));
        Assert.Equal(20302, _game.Await<GuildEvents.OnJoinRequestConfirmFailed>(new ConfirmGuildJoinRequestInput(guild)).Status);

        _game.Wait(AMinute);
        // The pattern matches only a list with exactly one request, and only once that is
        // accepted.
        _game.Until(() => Guild.JoinRequests is [{ Status: JoinRequestStatus.Accepted }]);
        _game.Await<GuildEvents.OnMembersUpdated>(new ConfirmGuildJoinRequestInput(guild));
        _game.Await<ChatEvents.OnMessageAdded>(new SendMessageInput(guild, "Who needs coal?"));
        _game.Wait(AMinute);

        var chat = _game.Model.Get<ChatModel>();
        _game.IssueCommand(new RequestMessageInput(guild, DateTime.MaxValue, Amount: 0, Before: true));
        // Counts from the first join message on, so that what the others wrote before it is not
        // taken for a greeting or an answer.
        _game.Until(() => chat.GetLatestMessages(guild, 0).SkipWhile(message => message.Category != ChatMessageCategory.Join)
            .Count(message => message.Author != Me) >= 2);
        Assert.Single(chat.GetLatestMessages(guild, 0), message => message.Content == "Who needs coal?" && message.Author == Me);
    }

    [Theory]
    [InlineData("de", "de")]
    [InlineData("qps-ploc", "en")]                                       // there are no lines in this language
    public void The_others_speak_the_player_s_language(string player, string others)
    {
        // The language has to reach the server before he joins, since the others' lines are
        // compared with it from then on.
        _game.Backend.ClientInformation.Language = player;
        _game.Backend.UpdateClientInformation();
        Join(Recommended(Open).Id);
        _game.Wait(AMinute);

        using var content = new SQLiteConnection(BuiltContent.Server, SQLiteOpenFlags.ReadOnly);
        string name = _game.Model.Get<PlayerModel>().PlayerName!;
        // The lines have a gap for a player's name, which must be filled in before they can be
        // compared with what was said.
        var known = content.QueryScalars<string>("SELECT text FROM server_chat_line WHERE language = ?", others)
            .Select(line => line.Replace("{0}", name));
        var said = _server.Query("SELECT json FROM document WHERE path LIKE '%/messages/%'").Select(JObject.Parse)
            .Where(message => (string?)message["Category"] == ChatMessageCategory.Text)
            .Select(message => (string)message["Content"]!).ToList();
        // An empty set is a subset of any other, so without this line the next one would pass if
        // nobody had spoken.
        Assert.NotEmpty(said);
        Assert.Subset(known.ToHashSet(), said.ToHashSet());
        Assert.Contains(Guild.Current!.Description,
            content.QueryScalars<string>("SELECT text FROM server_guild_description WHERE language = ?", others));
    }

    [Fact]
    public void A_founder_gathers_members_hands_the_guild_over_and_leaves()
    {
        var form = Guild.GetDefaultValues() with { Name = "iron larks", Description = "Early and on time.", Type = OnRequest };
        // Read before both attempts, so the sum below also shows that the refused one cost
        // nothing.
        int gold = _game.Model.Get<WarehouseModel>().GetAmount(Articles.Gold);
        Assert.Equal(20003, _game.Await<GuildEvents.OnGuildCreateFailed>(new CreateGuildInput(form)).Status);
        string guild = _game.Await<GuildEvents.OnMembersUpdated>(new CreateGuildInput(form with { Name = "Copper Larks" })).GuildId;
        Assert.Equal(gold - Guild.CreationPrice.Amount, _game.Model.Get<WarehouseModel>().GetAmount(Articles.Gold));

        _game.Wait(AMinute);
        _game.Until(() => Guild.JoinRequests.Count > 0);
        string applicant = Guild.JoinRequests[0].TargetId;
        _game.Await<GuildEvents.OnJoinRequestAccepted>(new AcceptGuildJoinRequestInput(guild, applicant));
        // The empty search text serves to get some players; the applicant is left out because he
        // is already a member.
        string invited = _game.Await<PlayerEvents.OnPlayerSearchReceived>(new QueryPlayersInput("")).Data
            .First(player => player.StorageId != applicant).StorageId!;
        _game.Await<GuildEvents.OnInvitesUpdated>(new SendGuildInviteInput(guild, invited));
        _game.Wait(AMinute);
        // The founder, the applicant and the invited player.
        _game.Until(() => Guild.Current!.Members.Count == 3);

        _game.Await<GuildEvents.OnGuildUpdated>(new EditGuildInput(Guild.Current!.ToSessionData() with { Name = "Silver Larks" }));
        // Editing must change the name and leave the members as they are.
        Assert.Equal(("Silver Larks", 3), (Guild.Current!.Name, Guild.Current.Members.Count));
        // A leader cannot leave while others remain, so he first has to hand the guild over.
        Assert.Equal(20204, _game.Await<GuildEvents.OnGuildLeaveFailed>(new LeaveGuildInput(guild)).Status);
        _game.Await<GuildEvents.OnMemberKicked>(new KickMemberInput(guild, invited));
        _game.Await<GuildEvents.OnMemberPromoted>(new PromoteMemberInput(guild, applicant, Officer));
        // A guild has one leader: raising the applicant to that role turns the founder from Leader
        // into Officer.
        Assert.Equal(new(Leader, Officer), _game.Await<GuildEvents.OnPlayerRoleChanged>(new PromoteMemberInput(guild, applicant, Leader)));
        _game.Await<GuildEvents.OnGuildLeft>(new LeaveGuildInput(guild));

        // The founder is no longer a member, so he asks for the guild as a stranger would and
        // finds the applicant alone in it.
        var left = _game.Await<GuildEvents.OnGuildReceived>(new RequestGuildInput(guild, RequestMembers: true)).Data!;
        Assert.Equal([(applicant, Leader)], left.Members.Select(member => (member.StorageId, member.Role)));
        Exports.Agree(_game, _server);
    }

    [Fact]
    public void An_invitation_waits_for_the_player_and_gifts_for_the_member()
    {
        _game.Until(() => Guild.Invites.Count == 1);
        string guild = Guild.Invites[0].GuildId;
        // Noted before he joins, so that messages older than this are surely from the time before
        // him.
        var joined = _game.ServerTime;
        _game.Await<GuildEvents.OnMembersUpdated>(new AcceptGuildInviteInput(guild));
        Assert.Equal(Member, Guild.PlayerRole!.Role);

        GuildRewardData gift = default;
        // An Id of null means that no gift has been found yet. At most 30 times 20 hours pass,
        // which is 25 days.
        for (int day = 0; day < 30 && gift.Id is null; day++)
        {
            _game.Wait(TimeSpan.FromHours(20));
            _game.Await<ChatEvents.OnMessageAdded>(new SendStickerInput(guild, StickerId: 1));
            _game.Await<ChatEvents.OnMessageUpdated>(new RequestMessageInput(guild, DateTime.MaxValue, Amount: 0, Before: true));
            // Checked once: a newcomer must also get to see messages sent over an hour before he
            // joined.
            if (day == 0)
                _game.Until(() =>
                    _game.Model.Get<ChatModel>().GetLatestMessages(guild, 0).Exists(message => message.SentAt < joined.AddHours(-1)));
            // Takes the last gift that will still be valid in a minute, so that it cannot expire
            // between being found and being claimed.
            gift = _game.Model.Get<ChatModel>().GetLatestMessages(guild, 0).Where(message => message.Category == ChatMessageCategory.Reward)
                .Select(message => message.TryConvertContent(out GuildRewardData content) ? content : default)
                .LastOrDefault(one => one.IsFor(1) && !one.IsExpired(_game.ServerTime + AMinute));
        }
        _game.Do(new ClaimGuildRewardInput(gift.Id!, gift.Category));
        _game.Sync();

        Exports.Agree(_game, _server);
    }

    [Fact]
    public void Who_stays_away_for_a_month_loses_his_place_but_not_his_share_of_what_the_others_finish()
    {
        Join(Recommended(Open).Id);
        var job = SharedJobs().MaxBy(job => job.GetRemainingAmount())!;
        Deliver(job);
        // The client is closed before the clock moves, so the player really is away for those 31
        // days.
        _game.Dispose();
        TestClient.MoveClock(_server, TimeSpan.FromDays(31));
        Start();
        _game.Until(() => Guild.GuildId is null);
        // The share must be there although he has lost his place, so it cannot depend on his still
        // being a member.
        Assert.Contains(_game.Model.Get<GiftModel>().Export().Gifts, gift => gift.Id == job.Id);
        Exports.Agree(_game, _server);
    }

    [Fact]
    public void Who_was_alone_in_his_guild_for_a_month_keeps_his_place_when_he_hands_it_over()
    {
        // On request, nobody becomes a member until he accepts, so he stays alone during the weeks
        // that follow.
        var form = Guild.GetDefaultValues() with { Name = "Copper Larks", Description = "Early and on time.", Type = OnRequest };
        string guild = _game.Await<GuildEvents.OnMembersUpdated>(new CreateGuildInput(form)).GuildId;
        // Five weeks are 35 days, longer than the month after which an absent member loses his
        // place. Here the game keeps running.
        for (int week = 0; week < 5; week++) _game.Wait(TimeSpan.FromDays(7));
        _game.Until(() => Guild.JoinRequests.Count > 0);
        string applicant = Guild.JoinRequests[0].TargetId;
        _game.Await<GuildEvents.OnJoinRequestAccepted>(new AcceptGuildJoinRequestInput(guild, applicant));
        _game.Wait(AMinute);
        _game.Until(() => Guild.Current!.Members.Count == 2);
        _game.Await<GuildEvents.OnMemberPromoted>(new PromoteMemberInput(guild, applicant, Officer));
        _game.Await<GuildEvents.OnPlayerRoleChanged>(new PromoteMemberInput(guild, applicant, Leader));
        _game.Wait(AMinute);
        // Sending a message shows that the server still treats him as a member, beyond what his
        // game believes.
        _game.Await<ChatEvents.OnMessageAdded>(new SendMessageInput(guild, "Who needs coal?"));
        Assert.Equal((guild, Officer), (Guild.GuildId, Guild.PlayerRole!.Role));
    }

    [Fact]
    public void An_erased_founder_leaves_no_document_behind_and_his_guild_gets_a_new_leader()
    {
        // Kept now, since the account will be gone when the documents are searched for its id.
        string founder = Me;
        var form = Guild.GetDefaultValues() with { Name = "Copper Larks", Description = "Early and on time.", Type = Open };
        string guild = _game.Await<GuildEvents.OnMembersUpdated>(new CreateGuildInput(form)).GuildId;
        _game.Await<ChatEvents.OnMessageAdded>(new SendMessageInput(guild, "Who needs coal?"));
        _game.Wait(AMinute);
        _game.Until(() => Guild.Current!.Members.Count > 1);
        Assert.True(_game.Ask(new DeleteAccountInput()));

        _game.Dispose();
        TestClient.MoveClock(_server, TimeSpan.FromDays(15));
        Assert.Contains("DeletionScheduled", Assert.ThrowsAny<Exception>(Start).Message);    // the player's last chance to keep the account
        // The failed Start had already created a client, which has to be closed before the next
        // attempt.
        _game.Dispose();
        Start();

        // Path and content are joined for the search, so the id may appear neither in a document's
        // name nor in its text.
        Assert.Empty(_server.Query($"SELECT path FROM document WHERE path || json LIKE '%{founder}%'"));
        var left = _game.Await<GuildEvents.OnGuildReceived>(new RequestGuildInput(guild, RequestMembers: true)).Data!;
        Assert.Single(left.Members, member => member.Role == Leader);
    }

    /// <summary>
    /// The field is set before anything can fail, so Dispose finds the client even if starting
    /// throws. Callers close the former client first.
    /// </summary>
    void Start()
    {
        _game = new() { IsDevelopment = true };
        _game.Start(_server);
        _game.StartCloud();
    }

    GuildData Recommended(int type) => _game.Await<GuildEvents.OnGuildsQueryReceived>(
        new QueryGuildsInput(null, null, null, null, type, checkRequirements: true, isAdvancedSearch: true)).Results![0];

    void Join(string guild)
    {
        _game.Await<GuildEvents.OnMembersUpdated>(new JoinGuildInput(guild));
        // The jobs arrive after the news of the membership, so callers can rely on at least one
        // being there.
        _game.Until(() => SharedJobs().Count > 0);
    }

    /// <summary>
    /// The list is new at each call, but its jobs follow later changes: tests keep one and wait for
    /// its progress.
    /// </summary>
    List<JobData> SharedJobs()
    {
        var jobs = new List<JobData>();
        Guild.GetJobs(jobs);
        return jobs;
    }

    /// <summary>Returns how far the guild has advanced the job's place.</summary>
    int Built(JobData job) => _game.Model.Get<RegionModel>().GetQuest(job.JobLocationId)!.Milestone;

    /// <summary>
    /// Unlike Load alone, this also exchanges the command with the server before it returns.
    /// </summary>
    int Deliver(JobData job)
    {
        int load = Load(job);
        _game.Sync();
        return load;
    }

    /// <summary>Sends a train with goods to a job. No frame passes, so nothing can happen to the job meanwhile.</summary>
    int Load(JobData job)
    {
        var trains = new List<TrainData>();
        _game.Model.Get<TrainModel>().GetTrains(trains);
        // At most five articles, and no more than the job lacks: with 3 missing, the load is 3.
        // The job must still lack something.
        var load = new Article(job.ArticleId, Math.Min(5, job.GetRemainingAmount()));
        _game.Do(new AddArticleInput(load.Id, load.Amount));
        // The search itself sends the train: it tries one after another, stops at the first that
        // may leave, and fails if none can.
        Assert.Contains(trains, train => _game.Try(new DispatchTrainToJobInput(job.Id, train.InstanceId, job.JobLocationId, load)));
        return load.Amount;
    }
}
