/*
 * Runs the game with its tutorial switched on and checks how lessons start, break off, are skipped
 * and guide clicks. Many tests begin with Start and ReachTheHand, which gets past the opening
 * popups until the pointing hand exists; others use Prepare to change saved state such as the
 * player's level. Conditions are polled with Until, while Play runs scripted input and waits.
 * Restart within a test shows what was kept.
 */
namespace Hollowmere.GameTests;

/// <summary>Tests that the player never gets stuck in a lesson, and that no lesson is lost.</summary>
public sealed class TutorialTests : IDisposable
{
    const int Saltmere = 3, Forest = 132, IdeaSite = 9999010, LogisticsSite = 9999011;

    readonly RunningGame _game = new(tutorial: true);

    TutorialManager Tutorial => _game.Context.Tutorial;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_lesson_that_is_broken_off_begins_again_and_one_that_is_skipped_stays_away()
    {
        _game.Start();
        ReachTheHand();
        // Sends the train that the hand asks for and restarts before the lesson is over; the count
        // of 0 below shows that this journey was undone with the lesson.
        _game.Context.ProcessCommand(new DispatchTrainToDestinationInput(1, Forest));
        _game.Run(10);
        _game.Restart();
        Assert.Equal(0, _game.Context.GetModel<ITrainModel>().CountEnRoute(ContentCategory.Regular));

        ReachTheHand();
        // The press on Jobs must have no effect while the lesson holds the input; the same button
        // has to work after the skip.
        _game.Play("hold \"Jobs\" 0.1", "wait 0.5", "gone JobListPopup", "tap \"Skip lesson\"");
        _game.Until(() => !Tutorial.IsTutorialActive());                   // until then, the buttons go and come back
        _game.Play("wait 1", "see Jobs", "tap \"Jobs\"", "until JobListPopup");
        _game.Advance(TimeSpan.FromSeconds(1));
        _game.Restart();
        // One skip must complete the whole chain, including lessons that had not begun.
        Assert.All(["introduction1SR", "firstUnload", "firstJob"], lesson => Assert.True(Tutorial.IsTutorialSequenceCompleted(lesson)));
    }

    [Fact]
    public void Who_comes_back_before_the_first_story_was_told_hears_that_first()
    {
        _game.Start();
        _game.Advance(TimeSpan.FromHours(9));
        // The first film is still untold, as nothing has closed it, so it must come first even
        // after nine hours away.
        _game.Restart();
        _game.Play("until InteractiveVideoPopup");
    }

    [Fact]
    public void A_lesson_whose_object_stays_away_lets_the_player_go()
    {
        _game.Start();
        ReachTheHand();
        // Hides the markers, and with them what the hand points at. The lesson must then end by
        // itself and also lift its filter on input, or the player could click nothing.
        _game.Context.Markers.SetActive(false);
        _game.Until(() => !Tutorial.IsTutorialActive());
        Assert.False(_game.Context.Input.IsInteractionFilterActive());
    }

    [Fact]
    public void The_lesson_on_competitions_waits_until_the_player_can_enter_one()
    {
        _game.Start();
        Assert.Contains("open competition", UnmetBy("competitionTutorial"));
        _game.Prepare(("player", static json => json["PlayerLevel"] = 25));
        // Looks for the word open alone, so other conditions may remain unmet.
        _game.Until(static () => !UnmetBy("competitionTutorial").Contains("open", StringComparison.Ordinal));
    }

    [Fact]
    public void A_lesson_whose_turn_comes_after_its_last_level_is_not_lost()
    {
        _game.Start();
        // The saved level is 3, and the articles given with it lead to a level-up. The lesson has
        // to follow once that popup is closed, although its level has passed.
        _game.Prepare(
            ("player", static json => json["PlayerLevel"] = 3),
            RunningGame.Owning(new(Articles.Xp, 12), new(Articles.Gold, 500), new(Articles.CommonTrainPart, 16)));
        _game.Play("until LevelUpPopup", "key Escape", "gone LevelUpPopup", "until \"Wren did well\"");
    }

    [Theory]
    [InlineData(IdeaSite)]
    [InlineData(LogisticsSite)]
    public void A_lesson_about_a_new_building_points_at_it(int site)
    {
        _game.Start();
        _game.Prepare(("player", static json => json["PlayerLevel"] = 27), RunningGame.Finished(site));
        // The condition also acts: it runs again at each poll, so a popup that opens late is
        // closed as well.
        _game.Until(() =>
        {
            _game.Context.Popups.Close<EventStartedPopup>();             // opens before the lesson if the machine is busy
            return RunningGame.Find<DialoguePopup>() != null;
        });
        _game.Play("wait 4", "tap BackgroundButton", "until TutorialHand/Ring");
    }

    [Fact]
    public void A_new_region_does_not_welcome_the_player_over_the_list_of_jobs()
    {
        _game.Start();
        _game.Prepare(("player", static json => json["PlayerLevel"] = 40));
        _game.Context.ScreenNavigator.NavigateToRegion(_game.Context.Definitions.Get<RegionDefinition>(Saltmere));
        // Waits for the change of screen to end, so that the list opens in the new region.
        _game.Until(() => _game.Context.ScreenNavigator.IsRegionActive(Saltmere) && !_game.Context.Screens.IsUnderWay);
        _game.Context.Popups.Open(new JobListParameters());
        _game.Run(1);
        bool isListFree = false;
        // Stands for something else that waits its turn among the popups. It has to run while the
        // list is open, and the welcome is awaited after the list is closed.
        _game.Context.EnqueueAction(() => isListFree = true, PopupOrder.AfterFilm);
        _game.Until(() => isListFree);
        _game.Context.Popups.Close<JobListPopup>();
        _game.Play("until IntroPopup");
    }

    [Fact]
    public void The_hand_points_at_something_that_takes_the_click()
    {
        _game.Start();
        ReachTheHand();
        _game.Play("wait 1");
        // Turns the position into per cent of the screen, as the tap expects: x 960 on a width of
        // 1920 gives 50. The 1 keeps z from being divided by zero.
        var tip = RunningGame.Find<TutorialHandBehavior>()!.Transform.Position / new Vector3(Device.Size, 1) * 100;
        // Invariant formatting writes a decimal point, since a decimal comma would be confused
        // with the one between x and y.
        _game.Play(FormattableString.Invariant($"tap {tip.X}%,{tip.Y}%"), "until TrainDispatchPopup");
    }

    [Fact]
    public void A_lesson_keeps_what_it_wants_clicked_in_view()
    {
        _game.Start();
        ReachTheHand();
        _game.Play("wait 2");
        var hand = RunningGame.Find<TutorialHandBehavior>()!.Transform;
        var before = hand.Position;
        _game.Play("drag 80%,30% -500 200", "wait 0.5");
        // The drag must not move the view, so the hand stays within one unit of its place.
        Assert.True(Vector3.Distance(before, hand.Position) < 1);
        // A strong scroll may make the ring vanish, but it has to come back without further input.
        _game.Play("scroll 95%,10% -14", "gone TutorialHand/Ring", "until TutorialHand/Ring");
    }

    [Fact]
    public void While_a_lesson_waits_for_a_train_the_player_can_look_around()
    {
        _game.Start();
        ReachTheHand();
        // Jumps to the step where the lesson waits. Inactive objects are searched too, as the
        // sequence need not be running yet.
        Scenes.FindAll<TutorialSequenceBehaviour>(inactive: true).Find(static one => one.SequenceId == "firstUnload")!.SkipToStep(1);
        _game.Play("until \"drag to look\"", "wait 6", "drag 80%,60% -300 0", "gone DialoguePopup");
        // Measured after the first drag has closed the dialogue, so that the second drag alone
        // must move the camera.
        var before = Camera.Main!.Transform.Position;
        _game.Play("drag 80%,60% -300 0", "wait 0.5");
        Assert.True(Vector3.Distance(before, Camera.Main.Transform.Position) > 1);
    }

    /// <summary>
    /// Finds the trigger by the name of its object, even if inactive, and returns its text on the
    /// conditions; a misspelt name ends in a null reference.
    /// </summary>
    static string UnmetBy(string lesson) =>
        Scenes.FindAll<TutorialTriggerBehaviour>(inactive: true).Find(one => one.Object.Name == lesson)!.TestConditions();

    /// <summary>
    /// Goes through the first story as fast as a player can. The first train is collected: otherwise it would come again after the lesson.
    /// </summary>
    void ReachTheHand()
    {
        // Closing is repeated at each poll because the popups come one after another; the loop
        // ends once the hand exists.
        _game.Until(() =>
        {
            _game.Context.Popups.Close<InteractiveVideoPopup>();
            // Acts when containers are pending and the roulette exists, and then leaves it as the
            // back button would.
            if (_game.Context.Turntable is { PendingContainers.Count: > 0, Roulette: { } roulette }) roulette.HandleBackButton();
            _game.Context.Popups.Close<DialoguePopup>();
            return RunningGame.Find<TutorialHandBehavior>() != null;
        });
    }
}
