/*
 * Drives a running game through its train windows: the dispatch popup, the depot, the train
 * preview and the upgrade of an engine. Each test makes its own RunningGame and calls Start before
 * it uses Context or Models, then brings about a state with commands, model changes or popups
 * opened in code, and lets Play act as the player. The steps given to Play are checks as well as
 * actions, and tests without an Assert rest on them alone.
 */
using Hollowmere.Models.Destinations;

namespace Hollowmere.GameTests;

public sealed class FleetTests
{
    /// <summary>
    /// The default player's destination model has to hold this id, because one test looks it up
    /// with ById and uses the result without a null check.
    /// </summary>
    const int Halt = 131;

    [Fact]
    public void A_train_that_cannot_be_sped_up_yet_is_followed_from_its_card()
    {
        using var game = new RunningGame();
        game.Start();
        var camera = game.Context.Screens.GetSpecificScreen<StationReworkWorldScreenBehaviour>()!.MainCamera!;
        game.Context.ProcessCommand(new DispatchTrainToDestinationInput(1, Halt));
        // The fleet popup has to be gone before the camera is asked, since following shows only
        // once the player is back in the world.
        game.Play("tap \"Trains\"", "tap \"On the way\"", "gone TrainFleetPopup");
        Assert.True(camera.IsFollowing);
    }

    /// <summary>The cards are made anew before the list has heard that the train has left.</summary>
    [Fact]
    public void A_train_that_leaves_while_another_comes_home_no_longer_stands_in_its_picture()
    {
        using var game = new RunningGame();
        game.Start();
        game.Context.ProcessCommand(new DispatchTrainToDestinationInput(2, Halt));
        game.Context.Popups.Open(new TrainDispatchParameters(game.Context.GetModel<IDestinationModel>().ById(Halt)!));
        game.Play("tap DispatchButton", "tap ConfirmButton");
        // Train 2 comes home right after another train was confirmed for the same destination, so
        // the cards are rebuilt while that departure is still fresh.
        game.Context.ProcessCommand(new SpeedUpTrainInput(2));
        game.Play("see Collect");
        var trains = game.Context.GetModel<ITrainModel>();
        game.Until(() => trains.GetEarliestArrival(ContentCategory.Regular, out _) != null);       // the first one has left its card
        game.Run(1);
        // Exactly one visible engine may have moved more than 1 from its place. None would mean
        // that the departed train is still drawn as standing there, and two that the one at home
        // had left its picture as well.
        var engines = RunningGame.FindAll<UiRect>().Where(static rect => rect.Object is { Name: "Drive", ActiveInTree: true });
        Assert.Single(engines, static rect => rect.AnchoredPosition.X > 1);
    }

    [Fact]
    public void Goods_that_arrive_leave_the_trains_of_the_depot_where_the_player_has_scrolled_them()
    {
        using var game = new RunningGame(player: "veteran");
        game.Start();
        game.Context.Popups.CloseAll(instant: true);
        game.Context.Popups.Open(new DepotPopupParameters(Region: 3));
        game.Play("see Your other trains", "wait 1");
        var list = RunningGame.Find<TrainsView>()!.GetInParents<ScrollView>()!;
        list.VerticalPosition = 0;
        game.Run(0.5f);
        string shown = Describe();
        game.Models.Get<WarehouseModel>().Add(new Article(Articles.Gold, 10));
        // Twenty frames of 0.02 seconds are compared one by one, so a list that jumps and slides
        // back within the 0.4 seconds is caught too.
        for (int frame = 0; frame < 20; frame++)
        {
            game.Run(0.02f);
            Assert.Equal(shown, Describe());
        }

        // Joins the scroll offset and the heights of the visible trains into one text. Rounding to
        // whole units hides tiny drifts, and sorting makes the order in which the views are found
        // irrelevant.
        string Describe() => $"{list.Content.AnchoredPosition.Y:F0} " + string.Join(' ', RunningGame.FindAll<DepotTrainView>()
            .Where(static one => one.Object.ActiveInTree).Select(static one => $"{one.Transform.Position.Y:F0}").Order());
    }

    [Fact]
    public void A_train_that_is_shown_before_the_depot_was_open_leads_to_the_others_of_its_region()
    {
        using var game = new RunningGame();
        game.Start();
        game.Context.Popups.CloseAll(instant: true);
        var train = game.Context.GetModel<ITrainModel>().GetById(1)!;
        game.Context.ScreenNavigator.NavigateToTrainView(train.Definition, train, showNavigation: true);
        game.Play("until TrainPreviewPopup", "tap NextButton");
    }

    [Fact]
    public void A_train_that_was_covered_by_the_depot_of_another_region_still_leads_to_the_others_of_its_own()
    {
        using var game = new RunningGame(player: "veteran");
        game.Start();
        game.Context.Popups.CloseAll(instant: true);
        game.Context.Popups.Open(new DepotPopupParameters(Region: 2));
        game.Play("tap \"Night Kiln\"", "until TrainPreviewPopup");
        game.Context.Popups.Open(new DepotPopupParameters(Region: 3));
        game.Play("until DepotPopup", "wait 1", "key Escape", "until TrainPreviewPopup", "tap NextButton");
        // The pager yields a train of the player, whose region is found through its definition.
        // Region 2 is that of the first depot; 3 would mean that the covering depot had put its
        // own trains into the preview.
        var next = game.Context.Definitions.Get<TrainDefinition>(RunningGame.Find<TrainPager>()!.GetSelected().DefinitionId);
        Assert.Equal(2, next.Region);
    }

    /// <summary>The newest region may have none, which looked as if no train fitted the job.</summary>
    [Fact]
    public void From_a_job_that_admits_trains_of_all_regions_the_depot_opens_where_the_best_one_is()
    {
        using var game = new RunningGame(player: "skipper");
        game.Start();
        game.Context.Popups.CloseAll(instant: true);
        game.Play(
            "tap Sawmill", "until DialoguePopup", "key Escape", "gone DialoguePopup", "tap DepotButton", "until DepotPopup",
            "see Your strongest", "see Wren", "gone \"Not yours yet\"");
        // Gold arriving redraws the depot, which must not throw the player out of the region it
        // shows. The half second that follows gives a wrong redraw time to appear.
        game.Models.Get<WarehouseModel>().Add(new Article(Articles.Gold, 10));
        game.Play(
            "wait 0.5", "gone \"Not yours yet\"", "tap \"Coalmoor\"", "see Not yours yet", "tap DepotTrainView", "until TrainPreviewPopup",
            "key Escape", "gone TrainPreviewPopup", "see Not yours yet");
    }

    [Fact]
    public void The_chosen_levels_of_an_upgrade_stay_while_the_player_fetches_what_they_cost_but_not_for_the_next_visit()
    {
        using var game = new RunningGame(player: "young");
        game.Start();
        game.Context.Popups.CloseAll(instant: true);
        var train = game.Context.GetModel<ITrainModel>().GetById(5)!;
        // One tap on the increase button must lead to 2 levels on both visits. Had the choice of
        // the first visit survived, the same tap would go beyond 2 and the second round would
        // fail.
        for (int visit = 0; visit < 2; visit++)
        {
            game.Context.ScreenNavigator.NavigateToTrainView(train.Definition, train, showNavigation: false);
            game.Play("until TrainPreviewPopup", "see Upgrade", "tap IncreaseLevelButton", "see 2 levels", "tap TrainPreviewPopup/Plus",
                "until ShopPopup", "key Escape", "gone ShopPopup", "see 2 levels", "key Escape", "gone TrainPreviewPopup");
        }
    }
}
