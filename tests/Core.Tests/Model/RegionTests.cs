using Hollowmere.Models.Maps;
using Hollowmere.Models.Regions;

namespace Hollowmere.CoreTests.Model;

public sealed class RegionTests
{
    const int Region = 71;
    const int Quest = 7101;
    const int SmallQuest = 7102;

    [Fact]
    public void Progress_from_the_server_makes_the_model_claim_each_milestone()
    {
        var game = Game();
        game.Receive("Region:Quest:Change", Progress(Quest, 9));

        // Both milestones are reached: the second waits for the next change.
        Assert.Equal([new CollectRegionQuestInput(Quest)], game.Environment.Issued);
        game.Do(new CollectRegionQuestInput(Quest));
        Assert.Equal(50, Gold(game));
        Assert.Contains(new RegionEvents.OnRegionQuestClaimed(Quest, 1, 8), game.Dispatch());

        game.Do(new CollectRegionQuestInput(Quest));
        Assert.Equal(150, Gold(game));
        game.Refuse(new CollectRegionQuestInput(Quest));
        game.Refuse(new CollectRegionQuestInput(SmallQuest));
        game.Refuse(new CollectRegionQuestInput(12345));
    }

    [Fact]
    public void The_start_of_the_game_claims_what_was_reached_before()
    {
        var game = Game(new() { JobLocationId = Quest, Milestone = 1, Progress = 8 }, new() { JobLocationId = SmallQuest, Progress = 1 });
        game.Model.EventAggregator.Trigger(new GameModelContext.OnInitialized(game.Model));
        Assert.Equal([new CollectRegionQuestInput(Quest)], game.Environment.Issued);
    }

    [Fact]
    public void A_region_is_as_far_as_its_quests_by_their_weight()
    {
        var game = Game();
        var regions = game.Model.Get<RegionModel>();
        Assert.Equal(0, regions.GetProgress(Region));
        Assert.Null(regions.GetProgress(12345));

        game.Receive("Region:Quest:Change", Progress(Quest, 4));
        Assert.Equal(0.375f, regions.GetProgress(Region));
        Assert.Equal(1, regions.GetClaimableMilestoneCount(Region, TestGame.Start));

        game.Receive("Region:Quest:Change", Progress(Quest, 100));
        game.Receive("Region:Quest:Change", Progress(SmallQuest, 2));
        Assert.True(regions.IsCompleted(Region, out _));
        Assert.True(regions.IsProgressionFinished(Region));
    }

    [Fact]
    public void A_region_is_visited_once()
    {
        var game = Game();
        game.Do(new VisitRegionInput(Region));
        Assert.Contains(new RegionEvents.OnRegionVisited(Region), game.Dispatch());
        game.Refuse(new VisitRegionInput(Region));
    }

    [Fact]
    public void A_quest_spot_pays_once_its_quests_are_finished()
    {
        var game = Game();
        var content = new QuestSpotContent { JobLocationIds = [SmallQuest], Reward = new Reward([new Article(Articles.Gold, 30)]) };
        game.Receive("Map:New", new
        {
            Map = new MapSessionData
            {
                Id = "alder",
                Spots =
                    [new() { SpotId = 101, Content = new SpotContentEnvelope<QuestSpotContent> { Category = "quest", Data = content } }],
            },
        });
        game.Refuse(new ResolveSpotInput("alder", 101), MapErrors.SpotIsNotResolved);

        game.Receive("Region:Quest:Change", Progress(SmallQuest, 2));
        game.Do(new ResolveSpotInput("alder", 101));

        Assert.Equal(30, Gold(game));
        Assert.Contains(new MapEvents.OnSpotResolved("alder", 101), game.Dispatch());
        game.Refuse(new ResolveSpotInput("alder", 101), MapErrors.SpotAlreadyResolved);
        game.Refuse(new ResolveSpotInput("alder", 9), MapErrors.SpotDoesNotExist);
        game.Refuse(new ResolveSpotInput("none", 101), MapErrors.MapDoesNotExist);
    }

    [Theory]
    [InlineData(0, 1, true, true)]
    [InlineData(-1, 1, true, false)]
    [InlineData(0, 0, true, false)]
    [InlineData(0, 1, false, false)]
    public void A_quest_spot_opens_by_time_level_and_the_spots_before_it(
        int secondsAfter, int levelAbove, bool areInputsUnlocked, bool isUnlocked)
    {
        const int levelFrom = 2;
        var game = new TestGame(Given.Level(levelFrom - 1 + levelAbove));
        var opensAt = TestGame.Start.AddDays(1);
        game.Environment.ServerTime = opensAt.AddSeconds(secondsAfter);
        game.Receive("Map:New", new { Map = new MapSessionData { Id = "alder", Spots = [new() { SpotId = 102 }] } });
        var spot = game.Model.Get<MapModel>().Get("alder")![102]!;
        var content = new QuestSpotContent { JobLocationIds = [101, Quest] };

        Assert.Equal(isUnlocked, content.IsUnlocked(spot, game.Model, areInputsUnlocked, out var availableFrom));
        Assert.Equal(opensAt, availableFrom);
    }

    static object Progress(int quest, int progress) =>
        new { Quest = new RegionQuestSessionData { JobLocationId = quest, Progress = progress } };

    static TestGame Game(params RegionQuestSessionData[] quests) =>
        new(Given.Level(1), Given.Stock(), ("regions", new RegionsSessionData { Quests = [.. quests] }));

    static int Gold(TestGame game) => game.Model.Get<WarehouseModel>().GetAmount(Articles.Gold);
}
