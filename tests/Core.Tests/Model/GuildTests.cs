/*
 * Checks the guild rules on the client's side: who may join, what founding costs, what an edit
 * must look like, and which trains and rewards count for a guild. Most tests bring the model into
 * a state with Receive, Join or Update, empty the event queue with Dispatch where earlier events
 * would disturb, and then compare the answer, the events or the stock. xUnit makes a new instance
 * for each case, so _game is never shared between them.
 */
using Hollowmere.Models.Guilds;
using Hollowmere.Models.Jobs;

namespace Hollowmere.CoreTests.Model;

public sealed class GuildTests
{
    const int Open = 1, OnRequest = 2, ByInvitation = 3, Member = 1, Leader = 3;

    readonly TestGame _game = TestGame.NewPlayer();

    GuildModel Guild => _game.Model.Get<GuildModel>();

    [Theory]
    [InlineData("other", 25, 9, Open, GuildJoinFailure.AlreadyInGuild)]
    [InlineData(null, 25, 9, Open, GuildJoinFailure.GuildFull)]
    [InlineData(null, 24, 6, Open, GuildJoinFailure.PlayerLevelTooLow)]
    [InlineData(null, 24, 5, OnRequest, GuildJoinFailure.RequestAlreadySent)]
    [InlineData(null, 24, 5, ByInvitation, GuildJoinFailure.GuildClosed)]
    public void The_first_reason_against_joining_is_told(string? own, int members, int levelFrom, int type, GuildJoinFailure reason)
    {
        // This request is pending in each case, and most rows have further reasons against
        // joining, so they fix the order of the checks. The first row is also full and asks for
        // level 9 from a player of level 5, yet the answer is the guild he already has.
        Guild.Add(new GuildJoinRequest("r", "g", JoinRequestStatus.Pending, "me"));
        var player = new PlayerData(new() { PlayerLevel = 5, GuildId = own });

        Assert.Equal(reason, Guild.CanJoin(new() { Id = "g", MemberCount = members, LevelFrom = levelFrom, Type = type }, player));
    }

    [Fact]
    public void The_founder_pays_and_leads_unless_the_server_refuses()
    {
        var warehouse = _game.Model.Get<WarehouseModel>();
        // Noted before the price is added. If the same amount is left at the end, the price was
        // taken exactly once, and the failed attempt cost nothing.
        int gold = warehouse.GetAmount(Articles.Gold);
        warehouse.Add(Guild.CreationPrice);
        _game.Dispatch();

        _game.Receive("Guild:Create", new { Guild = new { Id = "g", Status = 20003 } });
        Assert.Equal([new GuildEvents.OnGuildCreateFailed(20003)], _game.Dispatch());
        Assert.Null(Guild.Current);

        _game.Receive("Guild:Create", new { Guild = new { Id = "g" } });
        // Only the last two events are compared, as others may come before them.
        Assert.Equal([new GuildEvents.OnGuildCreated("g"), new GuildEvents.OnGuildJoined("g")], _game.Dispatch().TakeLast(2));
        Assert.Equal((gold, Leader), (warehouse.GetAmount(Articles.Gold), Guild.PlayerRole?.Role));
    }

    [Fact]
    public void A_member_who_is_removed_before_his_guild_has_arrived_is_out_all_the_same()
    {
        // Only the guild's id is known at this point. A removal from another guild must change
        // nothing, so the id has to be compared even before the guild's data is there.
        _game.Receive("Guild:Join", new { GuildId = "g" });
        _game.Receive("Guild:Member:RemoveAfterKick", new { GuildId = "another" });
        Assert.Equal(Member, Guild.PlayerRole?.Role);

        _game.Receive("Guild:Member:RemoveAfterKick", new { GuildId = "g" });

        Assert.Equal((null, null, true), (Guild.PlayerRole, Guild.Export().GuildId, Guild.WasInGuild));
    }

    /// <summary>
    /// Rows with several faults fix the order: the third has a bad name and a bad description, and
    /// the name is reported. The letter É is refused in a name but allowed in a description, as the
    /// last row shows. Status 0 stands for no failure event.
    /// </summary>
    [Theory]
    [InlineData(Member, 2, "Iron Road", "We like our trains.", EditGuildCommand.EditNotAllowed)]
    [InlineData(Leader, 1, "Iron Road", "We like our trains.", EditGuildCommand.OutdatedData)]
    [InlineData(Leader, 2, "  Iron   ", "Short", EditGuildCommand.NameInvalid)]
    [InlineData(Leader, 2, "Équipe Rouge", "Équipe Rouge, en avant!", EditGuildCommand.NameInvalid)]
    [InlineData(Leader, 2, "Iron Road", "We    like   ", EditGuildCommand.DescriptionInvalid)]
    [InlineData(Leader, 2, "Iron Road", "We <b>like</b> trains.", EditGuildCommand.DescriptionInvalid)]
    [InlineData(Leader, 2, " Iron \t Road ", "Équipe Rouge, en avant!", 0)]
    public void An_edit_is_judged_before_it_leaves(int role, int version, string name, string description, int status)
    {
        Guild.Join("g", role);
        Guild.Update(new() { Id = "g", Version = 2 });
        _game.Dispatch();

        // Run is used because both outcomes occur here; a failure is read from the event and not
        // from the command's result.
        _game.Run(new EditGuildInput(new() { Id = "g", Name = name, Description = description, Version = version }));

        Assert.Equal(status == 0 ? [] : [new GuildEvents.OnGuildUpdateFailed("g", status)], _game.Dispatch());
    }

    /// <summary>
    /// Seconds between the player's joining, which is at Start, and the train's departure: one just
    /// before and one just after.
    /// </summary>
    [Theory]
    [InlineData(-1, false)]
    [InlineData(1, true)]
    public void A_job_has_only_the_trains_that_left_for_this_guild(int secondsAfterJoining, bool isItsOwn)
    {
        int place = TestGame.Definitions.Get<JobLocationDefinition>()!.First(place => place.IsOfGuild).Id;
        var job = new JobData(new() { Id = "1", JobLocationId = place, JobType = 1, RequiredArticle = new(101, 5) }, TestGame.Definitions);
        var trains = _game.Model.Get<TrainModel>();
        trains.SetRoute(1, new()
        {
            RouteType = RouteCategory.Job, DefinitionId = place,
            DepartureTime = TestGame.Start.AddSeconds(secondsAfterJoining), ArrivalTime = TestGame.Start.AddHours(1),
        });

        // The player is found among the members by his storage id, and his joining time there
        // decides which departures count for the guild's job.
        Guild.Update(new() { Id = "g", Members = [new(_game.Model.Get<PlayerModel>().StorageId!, Member, TestGame.Start)] });

        Assert.Equal(isItsOwn, trains.GetEnRouteTo(job) is not null);
    }

    [Fact]
    public void A_shared_gift_pays_once()
    {
        _game.Do(new ClaimGuildRewardInput("gift", Category: 4));
        _game.Refuse(new ClaimGuildRewardInput("gift", Category: 4));
        // The id is new, so only the unknown category can be the reason for this refusal.
        _game.Refuse(new ClaimGuildRewardInput("another", Category: 99));

        Assert.Equal(20, _game.Model.Get<WarehouseModel>().GetAmount(Articles.GuildCoin));
    }
}
