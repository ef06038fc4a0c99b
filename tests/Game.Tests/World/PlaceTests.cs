namespace Hollowmere.GameTests;

[Collection("game")]
public sealed class PlaceTests
{
    [Fact]
    public void A_place_celebrates_when_its_own_job_is_done()
    {
        using var game = new RunningGame(player: "young");
        game.Start();
        game.Play("""tap "Map" """, """tap "Go there" """, "until JobMarker 60", "gone ScreenTransitionPopup");
        var job = game.Context.GetModel<IJobModel>().GetActiveJobs().First(static one => one.RegionId == 1);
        var starters = new List<LocationAnimationStarter>();
        Scenes.GetAll(starters);
        game.Context.EventAggregator.Trigger(new JobEvents.OnJobFinished(job));
        game.Run(0.1f);
        var feast = Assert.Single(starters, static one => one.GetInChildren<Particles>()!.Playing);
        Assert.Equal(job.LocationId, feast.GetInParents<LocalMapLocationBehaviour>()!.LocationId);
    }
}
