using System.Text.Json.Nodes;

namespace Hollowmere.GameTests;

/// <summary>The last chapter of a place is collected at the place, where the player sees it grow; the others from the list.</summary>
public sealed class RegionCollectTests : IDisposable
{
    const int Junction = 101, LastChapter = 3;

    readonly RunningGame _game = new();

    public RegionCollectTests() => _game.Start();

    IEnumerable<JobData> Jobs => _game.Context.GetModel<IJobModel>().GetActiveJobs();
    JobData Story => Jobs.Single(static job => job.JobLocationId == Junction);
    int Chapter => _game.Context.GetModel<IJobLocationModel>().GetLine(Junction)!.Level;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void An_earlier_chapter_is_collected_from_the_list()
    {
        OpenListWithFinished(LastChapter - 1);
        _game.Play("see Collect", "tap JobCardCollectModule/Button");
        _game.Until(() => Chapter == LastChapter);
    }

    [Fact]
    public void The_last_chapter_calls_the_player_to_its_place_and_pays_there()
    {
        OpenListWithFinished(LastChapter);
        Assert.Equal([Story], Jobs.Append(null).Where(job => job.ShouldForceRegionCollect(_game.Context)));

        _game.Play("tap \"Go there\"", "gone JobListPopup");
        _game.Until(() => _game.Context.Popups.IsVisible<TrainDispatchPopup>());
        Assert.Equal((LastChapter, false), (Chapter, Story.ShouldForceRegionCollect(_game.Context)));

        _game.Play("tap \"Collect\"");
        _game.Until(() => Chapter != LastChapter);
    }

    void OpenListWithFinished(int chapter)
    {
        _game.Prepare(
            ("job_locations", json => AtJunction(json["Lines"])["Level"] = chapter), ("jobs", json => Finish(AtJunction(json["Jobs"]))));
        _game.Context.Popups.Open(new JobListParameters());

        void Finish(JsonNode job) => (job["JobLevel"], job["CurrentArticleAmount"]) = (chapter, (int)job["RequiredArticle"]!["Amount"]!);
    }

    static JsonNode AtJunction(JsonNode? records) =>
        records!.AsArray().Single(static record => (int)record!["JobLocationId"]! == Junction)!;
}
