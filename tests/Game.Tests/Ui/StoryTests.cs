/*
 * Plays a running game through its stories after finished jobs and regions. The tests raise region
 * events or prepare saved progress, then drive the popups with scripted steps that wait for, see
 * and tap things. The instance owns one game, which Dispose ends, and a restart within a test
 * shows what the game remembers.
 */
namespace Hollowmere.GameTests;

/// <summary>Tests the dialogues that follow when the player has finished something.</summary>
public sealed class StoryTests : IDisposable
{
    const int GarricksShed = 102, ClockTower = 107, FirstShip = 308, Finished = 3, Alder = 1, Saltmere = 3;

    readonly RunningGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_finished_place_is_spoken_of_by_one_person_or_by_several()
    {
        _game.Start();
        Finish(GarricksShed);
        _game.Play("until StoryPopup", "twice BackgroundButton", "see She is warm", "tap BackgroundButton", "gone StoryPopup");
        Finish(ClockTower);
        _game.Play("until DialoguePopup", "see Four o'clock", "tap \"Skip\"", "see on time");
    }

    [Fact]
    public void The_end_of_a_region_follows_its_last_job_over_the_list_of_jobs_and_is_told_once()
    {
        _game.Start();
        // Sets the model directly and raises no event, so no story is due until the events below.
        foreach (int place in PlacesOf(Saltmere)) _game.Context.GetModel<IRegionModel>().GetQuest(place)!.Progress = Finished;
        _game.Play("tap \"Jobs\"", "until JobListPopup");
        // The region's event comes before that of its last job, so the order of the stories cannot
        // simply be the order of the events.
        Progress(Saltmere);
        _game.Context.EventAggregator.Trigger(new RegionEvents.OnRegionQuestUpdated(FirstShip, Milestone: 2, Finished));
        _game.Play("see missed the last train", "wait 1", "tap NextButton", "see only late", "wait 1", "tap NextButton", "wait 2");
        _game.Play("gone RightBehind/Body", "tap NextButton", "see smell of snow", "until RightBehind/Body");  // Pip, then Ida behind him
        _game.Play("tap \"Skip\"", "see opened a door", "tap DialoguePopup/Close", "gone DialoguePopup");
        Progress(Saltmere);
        _game.ExpectNoTurnOf<DialoguePopup>();
    }

    [Fact]
    public void Who_left_before_the_end_of_a_region_was_told_hears_it_the_next_time()
    {
        _game.Start();
        _game.Prepare([.. PlacesOf(Alder).Select(place => RunningGame.Finished(place, Finished))]);
        _game.Play("until DialoguePopup");
        // The dialogue is open but unread here, so it must come again; after it is closed, the
        // next restart must stay silent.
        _game.Restart();
        _game.Play("until DialoguePopup", "tap \"Skip\"", "tap DialoguePopup/Close", "gone DialoguePopup");
        _game.Restart();
        _game.ExpectNoTurnOf<DialoguePopup>();
    }

    /// <summary>
    /// Jobs of weight 0 are left out, so a region counts as finished here without them.
    /// </summary>
    IEnumerable<int> PlacesOf(int region) => _game.Context.Definitions.Get<RegionQuestDefinition>(quest => quest.RegionId == region)!
        .Where(static quest => quest.Weight != 0).Select(static quest => quest.JobLocationId);

    void Progress(int region) => _game.Context.EventAggregator.Trigger(new RegionEvents.OnRegionProgressionUpdated(region));
    void Finish(int place) => _game.Context.EventAggregator.Trigger(new RegionEvents.OnRegionQuestUpdated(place, Finished, Finished));
}
