namespace Hollowmere.GameTests;

/// <summary>People speak when something has come about.</summary>
public sealed class StoryTests : IDisposable
{
    const int GarricksShed = 102, ClockTower = 107, Finished = 3;

    readonly RunningGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_finished_place_is_spoken_of_by_one_person_or_by_several()
    {
        _game.Start();
        Finish(GarricksShed);
        _game.Play("until StoryPopup", "see She is warm", "tap BackgroundButton", "tap BackgroundButton", "gone StoryPopup");
        Finish(ClockTower);
        _game.Play("until DialoguePopup", "see Four o'clock", "tap \"Skip\"", "see on time");
    }

    void Finish(int place) => _game.Context.EventAggregator.Trigger(new RegionEvents.OnRegionQuestUpdated(place, Finished, Finished));
}
