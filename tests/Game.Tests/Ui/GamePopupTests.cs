/*
 * Checks how popups share the screen with what lies behind and above them: the camera and the map
 * markers, the back key, bubbles over a window, the screen to return to, and a gift that offers
 * itself again. Each test starts its own game and opens popups through Context.Popups or lets the
 * game open them. Opening and closing take time, so the tests wait with Until for a popup's state
 * before they act on it.
 */
using Hollowmere.Models.Boosts;
using Hollowmere.Models.Competitions;
using Hollowmere.Models.Events;
using Hollowmere.Models.Milestones;

namespace Hollowmere.GameTests;

public sealed class GamePopupTests
{
    [Fact]
    public void The_world_and_the_markers_come_back_with_the_last_popup_that_hides_them()
    {
        using var game = new RunningGame();
        game.Start();
        var (popups, markers) = (game.Context.Popups, game.Context.Markers);
        var template = Assets.Load<ConfirmationPopup>(nameof(ConfirmationPopup));
        // The flags are set on the loaded asset before either popup opens, because the test relies
        // on both popups being made from it with the flags on.
        template.DisableWorldRendering = template.DisableLocationMarkers = true;
        var camera = Camera.Main;
        var cancelled = new List<string>();
        Open("first");
        Open("second");
        Assert.Equal((false, false, true), (camera!.Enabled, markers.IsActive(), popups.BlocksCamera));
        // Both popups have the same type, so one is picked out by its instance id. One that hides
        // the world is left, which is why camera and markers must stay off. The list at the end
        // expects "first" to go here and "second" with the back button.
        popups.CloseSpecific<ConfirmationPopup>(popups.Get<ConfirmationPopup>()!.InstanceId);
        Assert.Equal((false, false), (camera.Enabled, markers.IsActive()));
        game.Until(() => popups.Peek() is { State: PopupState.Open });
        Assert.True(popups.HandleBackButton());
        Assert.Equal((true, true, false), (camera.Enabled, markers.IsActive(), popups.BlocksCamera));
        // With no popup left, the back button reports that it had nothing to close.
        Assert.False(popups.HandleBackButton());
        Assert.Equal(["first", "second"], cancelled);

        void Open(string name) =>
            popups.Open(new ConfirmationParameters(new BasicConfirmationStrategy(name), CancelAction: () => cancelled.Add(name)));
    }

    [Fact]
    public void Nobody_is_asked_to_leave_whose_key_was_meant_for_a_window_that_has_just_gone()
    {
        using var game = new RunningGame();
        game.Start();
        var popups = game.Context.Popups;
        popups.Open(new ConfirmationParameters(new BasicConfirmationStrategy("")));
        game.Until(() => popups.Peek() is { State: PopupState.Open });
        popups.Peek()!.CloseAlone();
        // The first Escape comes 0.6 seconds after the window went and must open nothing. The
        // second comes at least another 0.6 seconds later and must bring the question about
        // leaving.
        game.Run(0.6f);
        game.Play("key Escape");
        game.Run(0.1f);
        Assert.True(popups.IsEmpty());
        game.Run(0.5f);
        game.Play("key Escape", "see Leaving already?");
    }

    [Fact]
    public void Escape_closes_a_bubble_before_the_window_behind_it()
    {
        const int harvest = 25001, track = 25010, doubledRewards = 12;
        using var game = new RunningGame(player: "veteran");
        game.Start();
        game.Models.Get<BoostModel>().Add(doubledRewards, 3600);
        game.Models.Get<MilestoneModel>().UpdateMilestoneProgress(track, 300);
        var data = game.Context.GetModel<IEventModel>().Get(harvest)!;
        game.Context.Event.SaveSeenEvent(data.UniqueId, StorageKeys.HasSeenEventPass);              // or else its offer opens by itself
        game.Until(() => data.FindRanking(game.Context) != null);
        // The ranking leaves the model's own list so that the window opens without it; its export
        // is added again further down. The cast in the next step works only while All hands out
        // that very list.
        var (competitions, ranking) = (game.Models.Get<CompetitionModel>(), data.FindRanking(game.Context)!);
        ((List<CompetitionData>)competitions.All).Remove(ranking);
        game.Context.Popups.CloseAll(instant: true);
        game.Context.Popups.Open(new EventParameters(data, EventTabs.Rewards, null));
        game.Play("tap FreeReward[1]", """gone "Ranking" """);
        competitions.Add(ranking.Export());                              // after an event's start, it comes while the player uses the window
        // Waiting for "Ranking" makes the window take in the late competition while the bubble is
        // open, so Escape is tried after that change and not before it.
        ClosesFirst("MilestoneClaimBubble/Bubble", """until "Ranking" """);
        ClosesFirst("ActiveBoostsTooltip/Bubble", "scroll BoostIndicator/Pill 0");
        game.Context.ShowTooltip(default, "Sunflowers", "");
        ClosesFirst("Tooltip");
        game.Play("key Escape", "gone EventPopup");

        // Plays the steps that bring up a bubble, sends one Escape and checks that the bubble went
        // while the event window stayed on top. Since the window survives each call, the calls can
        // follow one another, and a last Escape outside closes the window itself.
        void ClosesFirst(string bubble, params string[] steps)
        {
            game.Play([.. steps, $"until {bubble}", "key Escape", $"gone {bubble} 1"]);
            Assert.IsType<EventPopup>(game.Context.Popups.Peek());
        }
    }

    [Fact]
    public void A_popup_brings_the_player_back_to_where_it_was_opened()
    {
        using var game = new RunningGame();
        game.Start();
        var (popups, screens) = (game.Context.Popups, game.Context.Screens);
        // The return handler is created while the station is still the active screen, so the
        // station is where closing must lead. Showing the map first would make the map the place
        // to return to.
        popups.Open(
            new ConfirmationParameters(new BasicConfirmationStrategy("")), ScreenReturnHandler.Create(game.Context, UseTransition.No));
        screens.ShowScreen(ScreenEnum.LocalMap, new LocalMapInitParameters { Transition = UseTransition.No });
        game.Until(() => screens.ActiveScreen == ScreenEnum.LocalMap);
        popups.Close<ConfirmationPopup>();
        game.Until(() => screens.ActiveScreen == ScreenEnum.Station);
    }

    [Fact]
    public void A_gift_that_was_not_taken_when_its_popup_went_comes_again()
    {
        using var game = new RunningGame();
        game.Start();
        var now = game.Context.ServerTime;
        // The gift is open from a minute ago until tomorrow by the server's clock, so it is still
        // on offer when its popup is to come a second time.
        game.Models.Get<Models.Gifts.GiftModel>().TryAdd(new()
        {
            Id = "a present", Type = 1, Reward = new(), AvailableFrom = now.AddMinutes(-1), AvailableTo = now.AddDays(1),
        });
        var popups = game.Context.Popups;
        game.Until(() => popups.Get<GiftPopup>() is { State: PopupState.Open });
        game.Context.ScreenNavigator.NavigateToStation();
        // Without this wait for the popup to go, the next one could be met by the popup that was
        // open all along.
        game.Until(() => popups.Get<GiftPopup>() == null);
        game.Until(() => popups.Get<GiftPopup>() is { State: PopupState.Open });
    }
}
