using Definitions;
using Hollowmere.Models.Player;

namespace Hollowmere.GameTests;

public sealed class RewardTests
{
    const int Forest = 132;

    [Fact]
    public void A_reward_lands_in_the_hud_before_the_level_comes_that_it_has_earned()
    {
        using var game = new RunningGame();
        game.Start();
        game.Prepare(RunningGame.Owning(new Article(101, 10)));
        var context = game.Context;
        var job = context.GetModel<IJobModel>().GetActiveJobs().First();
        context.ProcessCommand(new DispatchTrainToJobInput(job.UniqueId, 1, job.JobLocationId, job.RequiredArticle));
        game.Advance(TimeSpan.FromMinutes(1));
        context.Popups.Open(new TrainDispatchParameters(job));
        game.Play("tap Done/Button", "until RewardReceivedPopup", "gone RewardReceivedPopup", "until FlyingImage");

        game.Until(() => context.Popups.IsVisible<LevelUpPopup>());
        Assert.False(RunningGame.Find<AnimatedItemView>() is { Object.ActiveInTree: true });
        game.Play("key Escape", "gone LevelUpPopup");
        Assert.Equal(2, context.GetModel<IPlayerModel>().Level);
    }

    [Fact]
    public void From_the_job_list_it_lands_in_the_header_and_the_closing_popup_takes_no_click()
    {
        using var game = new RunningGame();
        game.Start();
        game.Prepare(RunningGame.Owning(new Article(101, 20)));
        var context = game.Context;
        var job = context.GetModel<IJobModel>().GetActiveJobs().First(static one => !one.JobType.HasLine);
        for (int train = 1; train <= 2; train++)
            context.ProcessCommand(new DispatchTrainToJobInput(job.UniqueId, train, job.JobLocationId, new(101, 10)));
        game.Advance(TimeSpan.FromMinutes(1));
        game.Play("tap \"Jobs\"", "tap \"Collect\"");
        RewardReceivedPopup? popup = null;
        game.Until(() => (popup = context.Popups.Get<RewardReceivedPopup>()) != null);

        popup!.CloseSelf();                                              // at once, since the popup also closes by itself
        Assert.False(popup.Get<CanvasGroup>()!.BlocksPointer);
        int gold = job.Reward.Single(static item => item.Value == Articles.Gold).Amount;
        var panels = new List<ArticlePanel>();
        context.Popups.Get<JobListPopup>()!.GetAllInChildren(panels);
        var counter = panels.Single(static one => one.ArticleId == Articles.Gold).GetInChildren<Text>()!;
        game.Play("until FlyingImage", "wait 0.1");
        Assert.Equal("0", counter.Value);
        game.Until(() => counter.Value == $"{gold}");
    }

    [Fact]
    public void A_new_player_can_read_the_pay_as_soon_as_the_job_list_opens()
    {
        using var game = new RunningGame();
        game.Start();
        game.Play("tap \"Jobs\"", "until JobCard");
        Assert.All(
            RunningGame.FindAll<JobCard>().Where(static card => card.Object.ActiveInTree).SelectMany(static card => card.GetInChildren<RewardView>()!.Elements),
            static item => Assert.True(HudArea.BoundsOf(item.Object.Rect!).Size.Y > 20));
    }

    [Fact]
    public void Whoever_collects_one_job_after_the_other_finds_the_next_where_the_last_one_stood()
    {
        using var game = new RunningGame(player: "carpenter");
        game.Start();
        game.Prepare(("jobs", static json =>
        {
            foreach (var job in json["Jobs"]!.AsArray().Take(3)) job!["CurrentArticleAmount"] = (int)job["RequiredArticle"]!["Amount"]!;
        }));
        game.Play("tap \"Jobs\"", "until \"Collect\"", "wait 0.5");
        var place = FirstCard();
        game.Play("tap \"Collect\"", "until RewardReceivedPopup", "gone RewardReceivedPopup", "wait 0.5");
        Assert.Equal(place, FirstCard());

        static Rect FirstCard() => RunningGame.FindAll<JobCard>().Where(static card => card.Object.ActiveInTree)
            .Select(static card => HudArea.BoundsOf(card.Object.Rect!)).OrderBy(static card => (-card.Max.Y, card.Min.X)).First();
    }

    [Fact]
    public void What_flies_while_its_window_closes_lands_in_the_hud_that_comes_back_and_is_counted_there()
    {
        using var game = new RunningGame();
        game.Start();
        for (int train = 1; train <= 2; train++) game.Context.ProcessCommand(new DispatchTrainToDestinationInput(train, Forest));
        game.Advance(TimeSpan.FromMinutes(10));
        AnimationTarget? target = null;
        game.Context.EventAggregator.Register<ItemAnimationEvents.OnFinished>(e => target = e.Data.Target);
        game.Play("tap \"Trains\"", "tap \"Unload trains\"");
        game.Until(() => target != null);
        Assert.Equal("Storage", target!.Object.Name);
        Assert.Equal(target.Transform.Position.X, RunningGame.Find<ArticleAnimatorPanel>()!.Transform.Position.X, 0.1f);
    }

    [Fact]
    public void A_click_on_a_card_goes_on_unless_the_card_has_something_to_tell()
    {
        using var game = new RunningGame();
        game.Start();
        int train = game.Context.GetModel<ITrainModel>().GetById(1)!.DefinitionId;
        (Item Item, bool Tells)[] cases =
        [
            (new Article(Articles.Gold, 7), true),
            (new Article(Articles.EventPoint, 7), false),
            (new(ItemCategory.Train, train, 1, 0), false),
        ];
        foreach (var (item, tells) in cases)
        {
            game.Context.Popups.Open(new RewardReceivedParameters("Done", new Reward(item)));
            game.Play("until RewardReceivedPopup", "wait 0.5", "tap Rewards", "wait 0.5");
            Assert.Equal(tells, game.Context.Popups.Peek() is { State: PopupState.Open });
            if (tells) game.Play("tap CollectButton");
            game.Play("gone RewardReceivedPopup");
        }
    }
}
