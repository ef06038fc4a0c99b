using Hollowmere.Models.Boosts;
using Hollowmere.Models.Contracts;
using Hollowmere.Models.Markets;
using Hollowmere.Models.Tasks;

namespace Hollowmere.GameTests;

public sealed class QuestionTests : IDisposable
{
    const int Timber = 101;

    readonly RunningGame _game = new(player: "trader");

    PresentationContext Context => _game.Context;

    public QuestionTests() => _game.Start();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_was_shown_is_bought_though_its_button_sells_something_else_by_now()
    {
        var bought = new List<string>();
        var button = Context.Pool.Retrieve(Assets.Load<BuyButtonBehaviour>("BuyButton"), RunningGame.Find<FeatureHudButton>()!.Transform)!;
        Sell("first");
        button.Get<Button>()!.Click();
        _game.Play("until ConfirmationPopup");
        Sell("second");
        _game.Play("tap ConfirmationGemButton", "gone ConfirmationPopup");
        Assert.Equal(["first"], bought);

        void Sell(string name) =>
            button.Init(new BuyWithArticlesStrategy(new(Context, new Article(Articles.Gems, 5))), () => bought.Add(name));
    }

    [Fact]
    public void A_task_that_is_done_while_the_player_is_asked_keeps_its_reward()
    {
        var tasks = _game.Models.Get<TaskListModel>();
        var lists = new List<TaskListData>();
        tasks.GetAll(lists);
        var (list, task) = lists.Where(static list => list.Definition.IsCancelable)
            .SelectMany(static list => list.Tasks, static (list, task) => (list, task)).First(static one => one.task.IsReplaceable);
        Context.Popups.Open(new ReplacementParameters(new TaskListReplacementStrategy(list, task)));
        _game.Play("until ReplacementPopup", "wait 1");
        tasks.UpdateTask(new(list.Id, task.Id, task.RequiredProgress, task.RequiredProgress, task.Type));
        RunningGame.FindAll<Button>().Single(static button => button.Object.Name == "ReplaceButton" && button.Object.ActiveInTree).Click();
        Assert.Same(task, list.GetTask(task.Id));
    }

    [Fact]
    public void The_pay_of_a_job_to_be_replaced_falls_when_the_boost_ends()
    {
        const int GoodTips = 4;
        var models = _game.Models;
        var job = models.Get<JobModel>().GetActiveJobs()
            .First(static job => job.IsReplaceable() && job.JobType.Cancelable && job.Reward.GetGold() > 0);
        models.Get<BoostModel>().Add(GoodTips, 60);
        int more = job.Reward.Boost(Context.GameModel).GetGold();
        Context.Popups.Open(new ReplacementParameters(new JobReplacementStrategy(job)));
        _game.Play("until ReplacementPopup", $"see {more:N0}");
        _game.Advance(TimeSpan.FromMinutes(2));
        _game.Play($"gone \"{more:N0}\"", $"see {job.Reward.GetGold():N0}");
    }

    /// <summary>The button that takes gems is still there for a moment.</summary>
    [Fact]
    public void Who_is_never_asked_about_gems_pays_none_for_what_has_just_become_free()
    {
        Context.Settings.SetPaymentGemConfirmationOn(false);
        var (jobs, gems) = (Context.GetModel<IJobModel>(), Context.GetModel<IWarehouseModel>().GetAmount(Articles.Gems));
        var places = jobs.GetActiveJobs().Where(static job => job.IsReplaceable() && job.JobType.Cancelable).Take(3).ToList();
        Context.ProcessCommand(new ReplaceJobInstantlyInput(places[0].JobLocationId, Articles.VideoReward));
        Context.ProcessCommand(new ReplaceJobInput(places[1].JobLocationId));
        Context.Popups.Open(new ReplacementParameters(new JobReplacementStrategy(places[2])));
        _game.Play("until ReplacementPopup/SpeedUpButton");
        var button = RunningGame.Find<ReplacementPopup>()!.GetInChildren<BuyButtonBehaviour>()!.Get<Button>()!;
        _game.Advance(jobs.RemainingTimeToNextJobReplacement(Context.ServerTime));
        button.Object.Active = true;                                     // a refresh may already have hidden it
        button.Click();
        _game.Play("see This has just changed", "tap ReplaceButton", "gone ReplacementPopup");
        Assert.Equal(gems, Context.GetModel<IWarehouseModel>().GetAmount(Articles.Gems));
        Assert.DoesNotContain(places[2], jobs.GetActiveJobs());
    }

    /// <summary>
    /// A task can be replaced for free after a long time, or for a video after a shorter one. Videos are skipped here, so the shorter time
    /// counts.
    /// </summary>
    [Fact]
    public void Another_task_is_free_again_when_it_says_so()
    {
        var tasks = Context.GetModel<ITaskListModel>();
        var lists = new List<TaskListData>();
        tasks.GetAll(lists);
        var list = lists.First(static list => list.Definition.IsCancelable && list.Tasks.Count(static task => task.IsReplaceable) > 2);
        var replaceable = list.Tasks.Where(static task => task.IsReplaceable).ToList();
        Context.ProcessCommand(new ReplaceTaskInput(list.Id, replaceable[0].Id));
        Context.ProcessCommand(new ReplaceTaskInstantlyInput(list.Id, replaceable[1].Id, Articles.VideoReward));
        Context.Popups.Open(new ReplacementParameters(new TaskListReplacementStrategy(list, replaceable[2])));
        _game.Play(
            "until ReplacementPopup/SpeedUpButton", "see 29m", "tap SpeedUpButton", "until ConfirmationPopup", "see This one will be gone");
        _game.Advance(tasks.GetNextVideoReplaceAt(list.Id) - Context.ServerTime);
        _game.Play("see This has just changed", "gone ConfirmationPopup", "until ReplacementPopup/VideoButton", "gone SpeedUpButton");
    }

    /// <summary>The test replaces each job, order and offer by an equal one, which is a different one for the model.</summary>
    [Fact]
    public void A_question_closes_when_what_it_is_about_has_gone()
    {
        var models = _game.Models;
        var (jobs, contracts, markets) = (models.Get<JobModel>(), models.Get<ContractModel>(), models.Get<MarketModel>());
        var job = jobs.GetActiveJobs().First(static job => job.IsReplaceable());
        var order = contracts.GetAll().First(order => contracts.IsOffered(order, Context.ServerTime));
        var warehouse = models.Get<WarehouseModel>();

        Check("ReplacementPopup", new ReplacementParameters(new JobReplacementStrategy(job)), () =>
        {
            jobs.RemoveJob(job);
            jobs.AddJob(job.Export());
        });
        Check("ReplacementPopup", new ReplacementParameters(new ContractReplacementStrategy(order, new("Order", null))), () =>
            contracts.Add(order.Export()));

        Context.PaymentConfirmationManager.PayForArticles(
            warehouse.GetMissingPurchasableArticles(new Article(Timber, warehouse.GetAmount(Timber) + 20)), Fail);
        _game.Play("until ArticlePurchasePopup", "tap GemsButton", "until ConfirmationPopup");
        int before = Context.Popups.Get<ArticlePurchasePopup>()!.Parameters.Price.Amount;
        warehouse.Add(new Article(Timber, 15));                          // what is still missing costs less
        SeeItClose("ConfirmationPopup");
        Assert.InRange(Context.Popups.Get<ArticlePurchasePopup>()!.Parameters.Price.Amount, 1, before - 1);
        warehouse.Add(new Article(Timber, 5));
        SeeItClose("ArticlePurchasePopup");

        _game.Play("tap HudPanel/Shop", "tap \"Gold\"", "tap MarketCategoryView/BuyButton", "until ConfirmationPopup");
        string gold = Context.Shop.GetMarket(ShopCategory.Gold)!.Id;
        markets.Update(markets.Export().Markets!.First(market => market.Id == gold));
        SeeItClose("ConfirmationPopup");

        bool isOffered = true;
        Context.Popups.Open(
            new DemographicQuestionnaireParameters(900, new Reward(new Article(Articles.Gems, 10)), Fail) { Holds = () => isOffered });
        _game.Play("until DemographicQuestionnairePopup");
        isOffered = false;
        SeeItClose("DemographicQuestionnairePopup");

        var (offer, isOver) = (Context.Shop.GetSpecialOffers(static offer => offer.Packs.Count > 0)[0], false);
        Context.Popups.Open(new SpecialOfferParameters(offer, offer.Packs[0]));
        Context.Popups.Open(new DemographicQuestionnaireParameters(900, default, Fail) { Holds = () => !isOver });
        _game.Play("until DemographicQuestionnairePopup", "wait 1");
        isOver = true;
        _game.Play("gone DemographicQuestionnairePopup", "wait 0.5");
        Context.Popups.Close<SpecialOfferPopup>();                       // as the popup does by itself within a second
        _game.Play("gone SpecialOfferPopup", "wait 0.5", "see This has just changed");

        void Check(string popup, ReplacementParameters question, Action change)
        {
            Context.Popups.Open(question);
            _game.Play($"until {popup}");
            change();
            SeeItClose(popup);
        }

        void SeeItClose(string popup) => _game.Play("see This has just changed", $"gone {popup}", "wait 2.5");
        static void Fail() => Assert.Fail("Nobody has agreed.");
    }
}
