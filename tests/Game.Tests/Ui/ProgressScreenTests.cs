using System.Text.Json.Nodes;
using Hollowmere.Models.Competitions;
using Hollowmere.Models.Events;
using Hollowmere.Models.Milestones;
using Hollowmere.Models.Prestige;

namespace Hollowmere.GameTests;

/// <summary>Tests what shows the player's progress: the region pass, the tasks of the day, toasts.</summary>
public sealed class ProgressScreenTests : IDisposable
{
    const int AlderVale = 1, Junction = 101, GarricksShed = 102, MillRow = 105, Forest = 132;

    readonly RunningGame _game = new();

    int Gold => _game.Context.GetModel<IWarehouseModel>().GetAmount(Articles.Gold);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_marks_of_a_pass_are_claimed_in_their_order_and_counted_until_then()
    {
        _game.Start();
        _game.Prepare(
            ("player", json => json["PlayerLevel"] = 9), RunningGame.Owning(new Article(Articles.Gold, 0)),
            RunningGame.Finished(Junction, 3), RunningGame.Finished(GarricksShed, 3), RunningGame.Finished(MillRow, 3));
        _game.Context.Popups.CloseAll(instant: true);
        _game.Context.Popups.Open(new QuestMapParameters(AlderVale));
        string badge = MilestonePresenter.EncodeClaimableMilestoneNotification(
            _game.Context.Definitions.Get<RegionDefinition>(AlderVale).MilestoneId);
        _game.Play("see 2 rewards are waiting", "tap \"Rewards\"");
        Assert.Equal(2, _game.Context.GameNotifications[badge]);
        _game.Play("tap FreeReward[2]", "see Claim the ones before it first", "tap FreeReward[1]", "see 1 reward is waiting");
        Assert.Equal(1, _game.Context.GameNotifications[badge]);
        Assert.Equal(200, Gold);
        _game.Play("tap FreeReward[2]", "see Next reward - 30%");
    }

    [Fact]
    public void Quick_clicks_on_the_doubled_rewards_of_an_event_claim_each_of_them()
    {
        const int harvest = 25001, track = 25010, pass = 25010;
        using var game = new RunningGame(player: "veteran");
        game.Start();
        game.Prepare(
            ("milestones", static json =>
                json["Milestones"]!.AsArray().Add(new JsonObject { ["MilestoneId"] = track, ["MilestoneProgress"] = 300 })),
            ("unlocked_contents", json => json["UnlockedContents"]!.AsArray().Add(new JsonObject
            {
                ["DefinitionId"] = pass, ["UnlockedAt"] = game.Context.ServerTime, ["ClaimedAt"] = game.Context.ServerTime,
            })));
        int keys = game.Context.GetModel<IWarehouseModel>().GetAmount(Articles.Keys);
        game.Context.Popups.CloseAll(instant: true);
        game.Context.Popups.Open(new EventParameters(game.Context.GetModel<IEventModel>().Get(harvest)!, EventTabs.Rewards, null));
        game.Play("tap FreeReward[1]", "tap FreeReward[2]", "tap FreeReward[3]");
        game.Until(() => game.Context.GetModel<IMilestoneModel>().ById(track)!.ClaimedMilestoneLevel == 3);
        Assert.Equal(keys + 2 * 3, game.Context.GetModel<IWarehouseModel>().GetAmount(Articles.Keys));
    }

    [Fact]
    public void After_a_reward_with_a_window_of_its_own_the_next_one_comes_into_sight()
    {
        const int coalmoor = 2, pass = 24002;
        using var game = new RunningGame(player: "veteran");
        game.Start();
        game.Prepare(
            ("milestones", static json =>
            {
                var track = json["Milestones"]!.AsArray().Single(one => (int)one!["MilestoneId"]! == coalmoor)!;
                (track["MilestoneProgress"], track["LastClaimedMilestone"]) = (70, 0);
            }),
            ("unlocked_contents", json => json["UnlockedContents"]!.AsArray().Add(new JsonObject
            {
                ["DefinitionId"] = pass, ["UnlockedAt"] = game.Context.ServerTime, ["ClaimedAt"] = game.Context.ServerTime,
            })));
        game.Context.Popups.CloseAll(instant: true);
        game.Context.Popups.Open(new QuestMapParameters(coalmoor) { ShowsRewards = true });
        game.Play(
            "tap \"Gold\"", "tap \"Keys\"", "tap \"City plans\"", "tap \"Gems\"", "tap \"Iron Box\"", "tap \"Skip\"", "tap \"Collect\"",
            "tap \"Coalmoor Halt\"", "tap \"Continue\"", "until HideButton", "wait 2", "tap \"City plans\"", "see Next reward - 80%");
    }

    [Fact]
    public void The_quest_map_leads_to_an_open_place_also_when_its_next_job_asks_for_a_higher_level()
    {
        _game.Start();
        _game.Prepare(
            ("player", json => json["PlayerLevel"] = 2), RunningGame.Finished(Junction, 3), RunningGame.Finished(MillRow),
            ("job_locations", json => json["Lines"] = new JsonArray(
                new JsonObject { ["JobLocationId"] = Junction, ["Level"] = 1, ["Sequence"] = 1 },
                new JsonObject { ["JobLocationId"] = MillRow, ["Level"] = 2 })));
        _game.Context.Popups.CloseAll(instant: true);
        _game.Context.Popups.Open(new QuestMapParameters(AlderVale));
        _game.Play("tap \"Mill Row\"", "until GoButton");
    }

    [Fact]
    public void A_click_on_the_chosen_place_of_the_quest_map_claims_its_reward()
    {
        _game.Start();
        _game.Prepare(("player", json => json["PlayerLevel"] = 9), RunningGame.Finished(Junction, 3));
        _game.Context.Popups.CloseAll(instant: true);
        _game.Context.Popups.Open(new QuestMapParameters(AlderVale));
        _game.Play("until ClaimButton", "tap \"Alder Junction\"", "until RewardReceivedPopup");
    }

    [Fact]
    public void A_place_of_the_quest_map_opens_when_the_player_has_seen_that_the_one_before_it_is_done()
    {
        _game.Start();
        _game.Prepare(("player", json => json["PlayerLevel"] = 9), RunningGame.Finished(Junction));
        _game.Context.Popups.CloseAll(instant: true);
        _game.Context.Popups.Open(new QuestMapParameters(AlderVale));
        _game.Play("until QuestMapPopup", "see Locked");
        _game.Context.Popups.CloseAll(instant: true);

        _game.Prepare(RunningGame.Finished(Junction, 3));
        bool isDone = false, isMillRowLocked = false;
        var storage = _game.Context.Storage;
        string map = _game.Context.Definitions.Get<RegionDefinition>(AlderVale).MapId, key = $"{StorageKeys.WasLockedKey}{map}_{MillRow}";
        _game.Context.EventAggregator.Register<MapPresentationEvents.OnQuestSpotCompleted>(_ =>
            (isDone, isMillRowLocked) = (true, storage.Load(key, false)));
        _game.Context.Popups.Open(new QuestMapParameters(AlderVale));
        _game.Until(() => isDone && !storage.Load(key, false));
        Assert.True(isMillRowLocked);
    }

    [Fact]
    public void Progress_in_a_challenge_is_told_by_a_toast_that_leads_to_it()
    {
        _game.Start();
        ProgressInChallenge();
        _game.Until(() =>
        {
            _game.Context.Popups.CloseAll(instant: true);
            return RunningGame.Find<ChallengeFloatingNotificationView>() != null;
        });
        _game.Play("tap ChallengeFloatingNotificationView/Button", "until ChallengesPopup");
    }

    [Fact]
    public void No_toast_tells_of_a_challenge_that_has_ended_before_the_screen_was_free()
    {
        _game.Start();
        var challenge = ProgressInChallenge();
        _game.Context.Popups.Open(new QuestMapParameters(AlderVale));
        _game.Advance(challenge.Activity.EndsAt - _game.Context.ServerTime);
        bool isFree = false;
        _game.Context.EnqueueAction(() => isFree = true);
        _game.Until(() =>
        {
            _game.Context.Popups.CloseAll(instant: true);
            return isFree;
        });
        Assert.Null(RunningGame.Find<ChallengeFloatingNotificationView>());
    }

    [Fact]
    public void The_badge_of_a_challenge_goes_with_its_end_when_unclaimed_rewards_come_as_a_gift()
    {
        _game.Start();
        var challenge = ProgressInChallenge(100);
        string badge = MilestonePresenter.EncodeClaimableMilestoneNotification(challenge.RelatedMilestoneId);
        _game.Until(() => _game.Context.GameNotifications[badge] > 0);
        _game.Advance(challenge.Activity.EndsAt - _game.Context.ServerTime);
        _game.Until(() => _game.Context.GameNotifications[badge] == 0);
    }

    [Fact]
    public void A_prestige_that_begins_meanwhile_counts_the_rewards_that_wait_on_its_track()
    {
        const int hallOfFame = 26001, track = 26003;
        _game.Start();
        _game.Prepare(("player", static json => json["PlayerLevel"] = 60));
        var (now, end) = (_game.Context.ServerTime, _game.Context.ServerTime.AddDays(1));
        var run = new PrestigeSessionData { DefinitionId = hallOfFame, StartsAt = now, EndsAt = end, ExpirationDate = end };
        _game.Models.CommandsExecutor.Process(new PrestigeAddedData { Prestige = run }, null);
        _game.Models.CommandsExecutor.Process(new MilestoneChangedData { MilestoneId = track, MilestoneProgress = 4000 }, null);
        var prestige = _game.Context.GetModel<IPrestigeModel>().Get(PrestigeCategory.LAST_LEVEL)!;
        _game.Until(() => prestige.Badges(_game.Context).Sum(badge => _game.Context.GameNotifications[badge]) > 1);
    }

    CompetitionData ProgressInChallenge(int points = 1)
    {
        _game.Prepare(("player", json => json["PlayerLevel"] = 31));
        var challenges = new List<CompetitionData>();
        _game.Context.GetModel<ICompetitionModel>()
            .GetFilteredByGroup(challenges, one => one.IsRelevantMilestoneChallenge(_game.Context.GameModel));
        _game.Models.CommandsExecutor.Process(
            new MilestoneChangedData { MilestoneId = challenges[0].RelatedMilestoneId, MilestoneProgress = points }, null);
        return challenges[0];
    }

    [Fact]
    public void A_task_that_is_done_is_collected_from_the_list()
    {
        _game.Start();
        _game.Prepare(("player", json => json["PlayerLevel"] = 6), RunningGame.Owning(new Article(Articles.Gold, 0)));
        for (int train = 1; train <= 3; train++) _game.Context.ProcessCommand(new DispatchTrainToDestinationInput(train, Forest));
        _game.Until(() => _game.Context.GameNotifications[Notification.FinishedTasks] == 1);
        _game.Context.Popups.CloseAll(instant: true);
        _game.Play("tap \"Tasks\"", "tap TaskListTaskView/CollectButton");
        Assert.Equal(50, Gold);
    }
}
