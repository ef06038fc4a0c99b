/*
 * Checks what the places on the map hold and show: whistles to collect, jobs or destinations, and
 * chosen looks. Each test starts its own TestGame, changes it by a server message, an input or a
 * direct call to a model, and reads the result from the models. LocationModel is the common point
 * of the last two tests, as it looks up content and looks by location id.
 */
using Hollowmere.Models.Destinations;
using Hollowmere.Models.Jobs;
using Hollowmere.Models.Locations;
using Hollowmere.Models.Whistles;

namespace Hollowmere.CoreTests.Model;

public sealed class WorldTests
{
    [Fact]
    public void A_whistle_is_collected_after_its_time_if_its_articles_fit()
    {
        // One place is left of 500, so the reward of 2 does not fit.
        var game = new TestGame(Given.Level(1), Given.Stock((7010, 499)));
        var whistle = new WhistleSessionData
        {
            Position = 3, CollectableFrom = TestGame.Start, Reward = new Reward([new Article(7010, 2)]),
        };
        game.Receive("Whistle:Spawn", new { Whistle = whistle });
        var collect = new CollectWhistleInput("stale", 1, 3);

        game.Refuse(collect);
        game.Pass(TimeSpan.FromSeconds(1));
        // Time has passed, but 499 + 2 = 501 is still too much. Removing one unit later makes it
        // 498 + 2 = 500.
        game.Refuse(collect);
        game.Refuse(collect with { Position = 4 });

        game.Model.Get<WarehouseModel>().Remove(new Article(7010, 1));
        game.Do(collect);
        Assert.Equal(500, game.Model.Get<WarehouseModel>().GetAmount(7010));
        // Collecting uses the whistle up, so the same input fails the second time.
        game.Refuse(collect);
    }

    /// <summary>The second place belongs to a guild. Until the guild's jobs are loaded, the player's share of the job is shown.</summary>
    [Theory]
    [InlineData(101)]
    [InlineData(27001)]
    public void A_place_shows_its_job_and_without_one_its_destination(int placeId)
    {
        var game = new TestGame(Given.Level(60));
        var locations = game.Model.Get<LocationModel>();
        var destination = game.Model.Definitions.Get<DestinationDefinition>()!.First();
        Assert.Equal(destination.Id, Assert.IsType<DestinationData>(locations.GetContent(destination.LocationId)).Definition.Id);

        var place = game.Model.Definitions.Get<JobLocationDefinition>(placeId);
        // A job place has nothing to fall back on: its content is null until a job names it as its
        // JobLocationId.
        Assert.Null(locations.GetContent(place.LocationId));
        game.Model.Get<JobModel>().AddJob(new JobSessionData
        {
            Id = "1",
            JobLocationId = place.Id,
            JobType = 1,
            RequiredArticle = new Article(101, 5),
        });

        var job = Assert.IsType<JobData>(locations.GetContent(place.LocationId));
        // A route of the job category leads to the very same object as the location does, not to
        // an equal copy. A logistics track has no such target and gives null.
        Assert.Same(job, locations.GetTripTargetByRoute(new TrainRoute { RouteType = RouteCategory.Job, DefinitionId = place.Id }));
        Assert.Null(locations.GetTripTargetByRoute(TrainRoute.FromLogisticsTrack(1)));
    }

    [Fact]
    public void A_place_keeps_the_look_that_the_player_chose()
    {
        var game = new TestGame();
        game.Do(new UpdateLocationSkinInput(102, 2));
        // Place 103 was not touched and reports 0, so the choice is kept per place.
        Assert.Equal(
            (2, 0), (game.Model.Get<LocationModel>().GetLocationSkinId(102), game.Model.Get<LocationModel>().GetLocationSkinId(103)));
        Assert.Contains(new LocationEvents.OnLocationSkinUpdated(102, 2), game.Dispatch());
    }
}
