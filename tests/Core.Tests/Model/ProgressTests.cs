using Hollowmere.Models.Achievements;
using Hollowmere.Models.DailyRewards;
using Hollowmere.Models.Features;
using Hollowmere.Models.MessageBoard;
using Hollowmere.Models.Prestige;
using Hollowmere.Models.Questionnaires;
using Hollowmere.Models.RewardPools;
using Hollowmere.Models.Tasks;

namespace Hollowmere.CoreTests.Model;

/// <summary>What the server counts and hands out, and the player collects.</summary>
public sealed class ProgressTests
{
    static readonly Reward TenGold = new([new Article(Articles.Gold, 10)]);

    [Fact]
    public void A_finished_task_pays_once_and_an_unfinished_one_can_be_replaced()
    {
        var game = NewGame();
        var lists = game.Model.Get<TaskListModel>();
        foreach (string id in (string[])["a", "b", "c"])
            game.Receive("TaskList:NewTask", new
            {
                TaskListId = "today", TaskListType = "daily", AvailableFrom = TestGame.Start, AvailableTo = TestGame.Start.AddDays(1),
                Task = new TaskSessionData { Id = id, Type = "collect_job", RequiredProgress = 3, Reward = TenGold }
            });
        game.Refuse(new CollectTaskInput("today", "a"));
        game.Receive("Task:Update", new { Progress = new { TaskListId = "today", Id = "a", Progress = 3 } });
        Assert.Equal(1, lists.Get("today")!.CountDoneTasks(TestGame.Start));

        game.Do(new CollectTaskInput("today", "a"));
        game.Refuse(new CollectTaskInput("today", "a"), TaskListErrors.TaskDoesNotExist);
        Assert.Equal(10, StockOf(game, Articles.Gold));

        game.Do(new ReplaceTaskInput("today", "b"));
        Assert.False(lists.CanReplaceTask("today", TestGame.Start));
        game.Refuse(new ReplaceTaskInstantlyInput("today", "c", Articles.Gems));
        game.Model.Get<WarehouseModel>().Add(new Article(Articles.Gems, 2));
        game.Refuse(new ReplaceTaskInstantlyInput("today", "b", Articles.Gems));
        game.Refuse(new ReplaceTaskInstantlyInput("yesterday", "c", Articles.Gems));
        game.Do(new ReplaceTaskInstantlyInput("today", "c", Articles.Gems));
        Assert.Empty(lists.Get("today")!.Tasks);
    }

    [Fact]
    public void A_list_pays_for_what_is_handed_in()
    {
        var game = NewGame();
        game.Receive("TaskList:NewReward", new
        {
            TaskListId = "today", TaskListType = "daily", TaskListReward = new TaskListReward
            {
                RequiredItem = new Article(Articles.Keys, 3), Reward = TenGold,
            }
        });
        game.Refuse(new ClaimTaskListRewardInput("today"), WarehouseErrors.NotEnoughMaterials);
        game.Model.Get<WarehouseModel>().Add(new Article(Articles.Keys, 3));
        game.Do(new ClaimTaskListRewardInput("today"));
        game.Refuse(new ClaimTaskListRewardInput("today"), TaskListErrors.RewardDoesNotExist);
        Assert.Equal((0, 10), (StockOf(game, Articles.Keys), StockOf(game, Articles.Gold)));
    }

    [Fact]
    public void An_achievement_pays_each_level_that_is_reached()
    {
        var game = NewGame();
        game.Refuse(new CollectAchievementRewardInput("collect_job"));
        game.Receive("Achievement:Change", new { Achievement = new { AchievementId = "collect_job", Level = 0, Progress = 60 } });
        Assert.Equal(1, game.Model.Get<AchievementModel>().GetCollectableAchievementsCount(playerLevel: 5));

        game.Do(new CollectAchievementRewardInput("collect_job"));
        game.Do(new CollectAchievementRewardWithVideoInput("collect_job"));
        game.Refuse(new CollectAchievementRewardInput("collect_job"));
        Assert.Equal(3 + 2 * 5, StockOf(game, Articles.Gems));
    }

    [Fact]
    public void Achievements_are_sorted_by_what_is_nearest()
    {
        var rows = TestGame.Definitions.Get<AchievementDefinition>()!;
        AchievementData Make(int row, int level, int progress)
        {
            var data = new AchievementData(rows[row]);
            data.Update(new AchievementSessionData { Level = level, Progress = progress });
            return data;
        }
        var (far, near, done) = (Make(0, 0, 2), Make(0, 0, 8), Make(1, 99, 0));
        Assert.Equal([near, far, done], ((AchievementData[])[done, far, near]).Order());
    }

    [Fact]
    public void The_daily_reward_is_that_of_its_day_and_comes_once()
    {
        var data = new DailyRewardSessionData
        {
            AvailableFrom = TestGame.Start.AddHours(-4), ExpireAt = TestGame.Start.AddHours(20), PoolId = 1,
            Day = 1, Rewards = [Reward.Empty, TenGold]
        };
        var game = NewGame(("daily_reward", data));
        Assert.True(game.Model.Get<DailyRewardModel>().GetData()!.IsValid(TestGame.Start));
        game.Do(new ClaimDailyRewardInput());
        game.Refuse(new ClaimDailyRewardInput());
        game.Refuse(new ClaimDailyRewardWithVideoInput(TestGame.Start));
        Assert.Equal(10, StockOf(game, Articles.Gold));

        var late = NewGame(("daily_reward", data));
        late.Pass(TimeSpan.FromHours(21));
        late.Refuse(new ClaimDailyRewardInput());
        late.Do(new ClaimDailyRewardWithVideoInput(TestGame.Start.AddHours(20)));
        Assert.Equal(20, StockOf(late, Articles.Gold));
    }

    [Fact]
    public void A_drawn_pool_is_granted_at_once_and_kept_until_it_was_shown()
    {
        var game = NewGame();
        var pools = game.Model.Get<RewardPoolModel>();
        game.Receive("RewardPool:Content", new { Pools = new[] { new RewardInstance(9, 1, TenGold), new RewardInstance(9, 2, TenGold) } });
        Assert.Equal(20, StockOf(game, Articles.Gold));
        Assert.Equal([1, 2], pools.GetRewards().Select(pool => pool.InstanceId));

        game.Model.CommandProcessor.Process(new RemovePoolInput(1));
        Assert.Equal(2, pools.GetRewards().Single().DefinitionId);
        game.Model.CommandProcessor.Process(new RemoveAllContainerPoolsInput());
        Assert.Empty(pools.GetRewards());
    }

    [Fact]
    public void A_message_is_read_and_its_reward_claimed_once()
    {
        var game = NewGame();
        var board = game.Model.Get<MessageBoardModel>();
        game.Receive("Message:Update", new
        {
            MessageData = new BoardMessage
            {
                Id = "m", AvailableFrom = TestGame.Start.AddSeconds(1), AvailableTo = TestGame.Start.AddDays(1), Reward = TenGold,
            }
        });
        Assert.Equal(0, board.CountUnreadMessages);
        game.Pass(TimeSpan.FromSeconds(2));
        Assert.Equal(1, board.CountUnreadMessages);
        game.Do(new MarkMessageAsReadInput("m"));
        Assert.Equal(1, board.CountUnreadMessages);                      // the gift of the message has not been claimed yet
        game.Do(new ClaimMessageRewardInput("m"));
        Assert.Equal(0, board.CountUnreadMessages);
        game.Refuse(new ClaimMessageRewardInput("m"));
        game.Refuse(new MarkMessageAsReadInput("unknown"));
        Assert.Equal(10, StockOf(game, Articles.Gold));
    }

    [Fact]
    public void A_message_with_a_questionnaire_counts_until_the_player_has_answered()
    {
        const int vote = 7;
        var game = NewGame();
        var board = game.Model.Get<MessageBoardModel>();
        game.Receive("Message:Update", new
        {
            MessageData = new BoardMessage
            {
                Id = "m", QuestionnaireId = vote, AvailableFrom = TestGame.Start.AddSeconds(-1), AvailableTo = TestGame.Start.AddDays(1),
            }
        });
        game.Do(new MarkMessageAsReadInput("m"));
        Assert.Equal(1, board.CountUnreadMessages);
        game.Model.Get<QuestionnaireModel>().Answer(vote);
        Assert.Equal(0, board.CountUnreadMessages);
    }

    [Fact]
    public void The_offer_wall_pays_once()
    {
        var game = NewGame();
        foreach (int _ in (int[])[1, 2]) game.Receive("OfferWall:Claim", new { Id = "film", Reward = TenGold });
        game.Do(new ClaimOfferWallRewardInput("film"));
        game.Refuse(new ClaimOfferWallRewardInput("film"));
        Assert.Equal(10, StockOf(game, Articles.Gold));
    }

    [Theory]
    [InlineData(19, 0, false, false)]
    [InlineData(20, -1, true, false)]
    [InlineData(20, 0, true, true)]
    [InlineData(20, 24, true, false)]
    public void Who_looks_at_a_running_prestige_takes_part(int level, int hour, bool isShown, bool isJoined)
    {
        var game = NewGame(
            ("player", new PlayerSessionData { PlayerLevel = level }),
            ("prestige", new PrestigesSessionData
            {
                Prestiges =
                [
                    new()
                    {
                        DefinitionId = 1, ActivationDate = TestGame.Start.AddDays(-1), StartsAt = TestGame.Start,
                        EndsAt = TestGame.Start.AddDays(1), ExpirationDate = TestGame.Start.AddDays(2)
                    }
                ]
            }));
        game.Pass(TimeSpan.FromHours(hour));

        var prestige = game.Model.Get<PrestigeModel>().Get(PrestigeCategory.LAST_LEVEL);

        Assert.Equal(isShown, prestige is not null);
        Assert.Equal(isJoined, game.Environment.Issued.Count == 1 && game.Run(game.Environment.Issued[0]) && prestige!.HasJoined);
        if (isShown) Assert.Equal(new MilestonePasses(PremiumId: 702, FreeId: 701), prestige!.RewardPasses);
    }

    [Fact]
    public void A_feature_is_on_from_its_level()
    {
        var game = NewGame(("game_features", new GameFeaturesSessionData { Features = [new("city_loop", 3, 5)] }));
        var features = game.Model.Get<GameFeatureModel>();
        Assert.Equal((false, true, false), (features.Has("city_loop", 4), features.Has("city_loop", 5), features.Has("guilds", 60)));
        game.Refuse(new ToggleFeatureData("guilds"));
        game.Environment.IsDevelopment = true;
        game.Do(new ToggleFeatureData("guilds"));
        Assert.True(features.Has("guilds", 1));
        game.Do(new ToggleFeatureData("city_loop"));
        Assert.False(features.Has("city_loop", 60));
    }

    static int StockOf(TestGame game, int articleId) => game.Model.Get<WarehouseModel>().GetAmount(articleId);
    static TestGame NewGame(params (string, object)[] records) => new([("warehouse", new WarehouseSessionData { Level = 1 }), .. records]);
}
