using Definitions;
using Hollowmere.Models.City;
using Hollowmere.Models.Consumable;
using Hollowmere.Models.Dispatchers;
using Hollowmere.Models.Features;
using Hollowmere.Models.Markets;
using Hollowmere.Models.Milestones;
using Hollowmere.Models.OfferWall;
using Hollowmere.Models.Session;
using Hollowmere.Models.Shop;
using System.Text.Json.Nodes;

namespace Hollowmere.GameTests;

public sealed class ShopTests
{
    [Theory]
    [InlineData("4.99", "-50%", "10.00")]
    [InlineData("4.99", "+20% more", "6.00")]
    [InlineData("4.99", "-100%", null)]
    [InlineData("4.99", "New", null)]
    public void A_badge_tells_the_full_price(string price, string badge, string? full) =>
        Assert.Equal(full is null ? null : Parse(full), SpecialOfferFullPriceModule.GetFullPrice(Parse(price), badge));

    [Fact]
    public void Points_that_a_helper_has_added_are_shown_by_themselves()
    {
        using var game = new RunningGame();
        game.Start();
        var reward = new Reward(new Article(Articles.EventPoint, 123));
        reward.SetMetadata(RewardMetadata.DoubleEventPoints, new Item(ItemCategory.Consumable, Consumables.DoubleEventPoint, 47, 0));

        game.Context.Popups.Open(new RewardReceivedParameters("Done", reward));
        game.Play("see 76", "see Double Points", "see 47");
    }

    /// <summary>The lesson would wait for another click, and hold the purchase back meanwhile.</summary>
    [Fact]
    public void The_lesson_on_the_first_box_takes_a_click_while_the_box_still_appears()
    {
        using var game = new RunningGame(tutorial: true, player: "pupil");
        game.Start();
        var lesson = Scenes.FindAll<TutorialSequenceBehaviour>(inactive: true).Find(static one => one.SequenceId == "firstBox")!;
        lesson.SkipToStep(2);
        game.Play("tap \"Shop\"", "until \"This one is free\"", "tap MaskedAreaButton");
        game.Until(() => lesson.StepIndex == lesson.Transform.Count);
        var popup = RunningGame.Find<TrainRoulettePopup>()!;
        var at = HudArea.BoundsOf(popup.GetInChildren<BuyButtonBehaviour>()!.Object.Rect!).Center;
        foreach (bool down in (ReadOnlySpan<bool>)[false, true, false])
        {
            Assert.Equal(PopupState.Opening, popup.State);
            game.Device.Hands = input => (input.Pointer, input.Left) = (at, down);
            game.Run(1 / 60f);
        }
        game.Run(0.5f);
        Assert.True(lesson.IsCompleted());
    }

    /// <summary>
    /// The player earned the last points just before opening the offer, and the server reports them only while it is open.
    /// </summary>
    [Fact]
    public void Nobody_pays_for_points_that_a_full_track_does_not_need()
    {
        const int HarvestPoints = 25015, Sunflowers = 25010;
        using var game = new RunningGame(player: "veteran");
        game.Start();
        var models = game.Models;
        game.Until(() => models.Get<ShopModel>().GetSpecialOfferById(HarvestPoints) != null);
        var (offer, track) = (models.Get<ShopModel>().GetSpecialOfferById(HarvestPoints)!, models.Get<MilestoneModel>().ById(Sunflowers)!);
        models.Get<MilestoneModel>().UpdateMilestoneProgress(Sunflowers, track.Definition.MaxProgress - 600);
        game.Context.Popups.Open(new EPOfferParameters(track, offer.Packs[0], offer));
        game.Play("until EPOfferPopup", "see 4,620", "gone \"4,240\"");                // only the marks that lie ahead
        models.Get<MilestoneModel>().UpdateMilestoneProgress(Sunflowers, track.Definition.MaxProgress - 40);
        game.Play("gone EPOfferPopup/Others", "tap EPOfferPopup/BuyButton", "until ConfirmationPopup");
        models.Get<MilestoneModel>().UpdateMilestoneProgress(Sunflowers, track.Definition.MaxProgress);
        game.Play("gone ConfirmationPopup", "gone EPOfferPopup");
        Assert.Equal(0, offer.PurchaseCount);
    }

    [Fact]
    public void Who_buys_goods_without_room_for_them_is_asked_first_also_when_it_was_filled_just_now()
    {
        const int Timber = 101;
        using var game = new RunningGame(player: "trader");
        game.Start();
        var warehouse = game.Models.Get<WarehouseModel>();
        warehouse.Add(new Article(Articles.Gold, 100_000));
        game.Play("tap HudPanel/Shop", "tap \"Market\"", "wait 0.5");
        var cards = RunningGame.FindAll<ShopOfferView>()
            .Where(card => card.Offer is { AvailableCount: > 0, Prices: [{ Article.Id: Articles.Gold }, ..] } offer
                && offer.Reward.All(item => warehouse.GetRemainingCapacity(item.Value) < int.MaxValue)).Take(2).ToList();
        Buy(cards[0]);
        game.Until(() => cards[0].Offer!.AvailableCount == 0);
        Assert.False(game.Context.Popups.IsVisible<ConfirmationPopup>());

        warehouse.Add(new Article(Timber, warehouse.Capacity));
        game.Play("wait 0.5");
        Buy(cards[1]);
        game.Play("see has no room for it", "tap \"Confirm\"");
        game.Until(() => cards[1].Offer!.AvailableCount == 0);

        static void Buy(ShopOfferView card) => card.GetInChildren<BuyButtonBehaviour>()!.Get<Button>()!.Click();
    }

    [Fact]
    public void The_shop_of_a_guild_says_what_is_new_as_soon_as_the_player_has_joined()
    {
        using var game = new RunningGame(player: "veteran");
        game.Start();
        game.Play("tap HudPanel/Guild", "tap \"Join\"");
        int News(int tab) =>
            game.Context.GameNotifications[ShopNotification.EncodeShopNotificationId(new(tab, ContentCategory.Guild, null))];
        game.Until(() => News(ShopCategory.GuildDaily) > 0);
    }

    [Fact]
    public void Dispatchers_whose_colleague_has_gone_home_are_not_offered_for_longer()
    {
        const int FinnForADay = 2, TwinsForAWeek = 4;
        using var game = new RunningGame(player: "veteran");
        game.Start();
        game.Context.ProcessCommand(new TemporaryDispatcherHireInput(FinnForADay));
        game.Context.ProcessCommand(new TemporaryDispatcherHireInput(TwinsForAWeek));
        game.Context.ScreenNavigator.ToShop(ContentCategory.Regular, ShopCategory.Dispatcher, null);
        game.Play("until ShopPopup", "wait 1", "scroll ShopCategoryList 40", "see Stay 7 days longer");
        game.Advance(TimeSpan.FromHours(25));
        game.Play("scroll ShopCategoryList 40", "see Longer only with Finn", "gone \"Stay 7 days longer\"");
    }

    [Fact]
    public void Offers_are_new_until_their_tab_was_shown_and_gifts_until_they_were_taken()
    {
        using var game = new RunningGame(player: "trader");
        game.Start();
        int News() => game.Context.GameNotifications[Notification.SpecialOffer];
        game.Until(() => News() > 1);
        int all = News();
        game.Context.ScreenNavigator.ToShop(ContentCategory.Regular, ShopCategory.Dispatcher, null);
        game.Play("until ShopPopup", "wait 1", "tap \"Today\"", "wait 1");
        Assert.Equal(all, News());
        game.Play("tap \"Offers\"");
        game.Until(() => News() == 2);                                              // a gift, and one for three answers
        game.Play("tap \"Free\"", "until PackReceivedPopup");
        game.Until(() => News() == 1);
    }

    [Fact]
    public void Nobody_who_has_no_train_for_her_loses_the_free_dispatcher_by_a_click()
    {
        using var game = new RunningGame();
        game.Start();
        game.Prepare(("player", json => json["PlayerLevel"] = 12));
        var dispatchers = game.Context.GetModel<IDispatcherModel>();
        int before = dispatchers.GetSlots(ContentCategory.Regular, game.Context.ServerTime);
        game.Context.ScreenNavigator.ToShop(ContentCategory.Regular, ShopCategory.Dispatcher, null);
        game.Play(
            "until ShopPopup", "wait 1", "tap \"Free\"", "see Hire one all the same?",
            "key Escape", "gone ConfirmationPopup");
        Assert.Equal(before, dispatchers.GetSlots(ContentCategory.Regular, game.Context.ServerTime));
        game.Play("tap \"Free\"", "tap ConfirmationButton", "see Hired");
        Assert.Equal(before + 1, dispatchers.GetSlots(ContentCategory.Regular, game.Context.ServerTime));
    }

    [Fact]
    public void Today_s_offers_stay_while_a_video_pays_for_one_of_them()
    {
        using var game = new RunningGame(player: "veteran");
        game.Start();
        var models = game.Models;
        MarketData Today() => models.Get<MarketModel>().GetById(models.Get<ShopModel>().Daily)!;
        int video = Today().Definition.VideoRewardId;
        game.Context.EventAggregator.Trigger(new VideoButtonEvents.OnShowVideo(video, game.Context.ServerTime));
        game.Advance(TimeSpan.FromDays(1));
        game.Run(2.5f);
        Assert.True(Today().HasExpired(game.Context.ServerTime));
        game.Context.EventAggregator.Trigger(new VideoButtonEvents.OnVideoClosed(video, Success: true));
        game.Until(() => !Today().HasExpired(game.Context.ServerTime));
    }

    [Fact]
    public void An_engine_that_the_player_has_is_not_sold_to_them_again()
    {
        const int CornDolly = 25011;
        using var game = new RunningGame(player: "veteran");
        game.Start();
        game.Play("tap EventHubHudButton", "tap \"Harvest Rush\"", "tap \"Market\"", "see Corn Dolly", "see 160");
        var trains = game.Models.Get<TrainModel>();
        trains.Add(new() { InstanceId = 900, DefinitionId = CornDolly, Level = 1, Region = 1 }, markAsNew: false);
        game.Play("wait 3", "see 160");                                  // the player's engine is in another region
        trains.Add(new() { InstanceId = 901, DefinitionId = CornDolly, Level = 1, Region = 3 }, markAsNew: false);
        game.Play("see Yours already", "gone \"160\"");
    }

    [Fact]
    public void The_parcel_for_the_house_of_an_account_is_only_sold_to_players_with_an_account()
    {
        using var game = new RunningGame(player: "young", setting: "orvel_id/parcel_id=4");
        game.Start();
        var forSale = game.Models.Get<CityLoopModel>().ParcelsForSale;
        Assert.Equal([5, 6, 7, 8], forSale.Select(static parcel => parcel.Id));
        game.Models.Get<GameModel>().RegisterOrvelId();
        game.Until(() => forSale.Count > 4);
        Assert.Equal([4, 5, 6, 7, 8], forSale.Select(static parcel => parcel.Id));
    }

    [Fact]
    public void The_chances_of_a_surprise_also_tell_of_what_grows_with_the_region()
    {
        const int FineSurprise = 2;
        using var game = new RunningGame(player: "veteran");
        game.Start();
        game.Context.Popups.Open(new ContainerDropsParameters([new Item(ItemCategory.RewardPool, FineSurprise, 1, 0)]));
        game.Play("see 35%", "see Rare parts", "see 30%", "see 27%", "see 8%");
    }

    [Fact]
    public void The_cards_of_a_container_are_turned_over_before_they_show_what_can_be_won()
    {
        using var game = new RunningGame(player: "veteran");
        game.Start();
        game.Play("tap HudPanel/Shop", "tap \"Containers\"", "tap ContainerCategoryView/BuyButton[2]", "until ContainerInfoPanel");
        foreach (var card in RunningGame.FindAll<ColoredArticleButton>())
        {
            card.Hide(0.1f);
            card.Init(new Item(ItemCategory.Article, Articles.Gold, 5, 0), static () => { });          // as if the server answered at once
        }
        game.Play("until ColoredArticleButton/Back", "gone ColoredArticleButton/Back");
    }

    [Theory]
    [InlineData(0, "OfferWallPopup/ShowButton")]
    [InlineData(1, "OfferWallNewPopup/RedirectButton")]
    public void A_reminder_of_the_partners_offers_comes_by_train(int isNewer, string way)
    {
        using var game = new RunningGame(setting: $"offer_wall/improvements_enabled={isNewer}");
        var partners = new Partners();
        PlatformServices.Current.OfferWall = partners;
        game.Start();
        AwaitReminder(game);
        game.Play("tap OfferWallMarker", $"tap {way}", "gone OfferWallMarker");
        Assert.Equal(1, partners.ShownCount);
        game.Play("key Escape", "until ShopPopup");
    }

    [Fact]
    public void A_build_can_show_surveys_in_place_of_the_offers()
    {
        using var game = new RunningGame();
        RuntimeData.GetRuntimeDataObject<QorinRuntimeData>()!.Configs.Add(new TapResearchConfiguration { PlacementId = "evening" });
        var partners = new Partners();
        PlatformServices.Current.Surveys = partners;
        game.Start();
        AwaitReminder(game);
        game.Play("tap OfferWallMarker", "see Answer surveys and earn gems", "tap \"Show surveys\"", "gone OfferWallMarker");
        Assert.Equal(1, partners.ShownCount);
    }

    [Fact]
    public void A_sign_on_the_map_leads_to_the_partners_offers_while_they_pay_more()
    {
        using var game = new RunningGame();
        PlatformServices.Current.OfferWall = new Partners();
        game.Start();
        string end = $"{game.Context.ServerTime.AddDays(1):O}";
        game.Prepare(("offer_wall", json => json["Promotion"] = JsonNode.Parse(
            $$"""{"AvailableFrom":"2026-01-01T00:00:00Z","AvailableTo":"{{end}}","Multiplier":2}""")));
        game.Models.Get<GameFeatureModel>().Add(Feature.OfferWall);
        game.Models.Get<OfferWallModel>().AddReminder(game.Context.ServerTime.AddHours(1));
        game.Play("tap SmallVisualHolder", "until OfferWallPopup", "see earn 2 times the gems");
        game.Advance(TimeSpan.FromDays(2));
        game.Play("see trying out their offers");
    }

    [Fact]
    public void What_the_partners_pay_is_handed_out()
    {
        using var game = new RunningGame();
        game.Start();
        var shop = game.Models.Get<ShopModel>();
        shop.UpdateOfferWall(new("survey", new Reward([new Item(ItemCategory.Article, Articles.Gems, 40, 0)])));
        game.Until(static () => RunningGame.Find<GiftPopup>() != null);
        game.Play("see Gems for you", "see 40");
    }

    static void AwaitReminder(RunningGame game)
    {
        game.Models.Get<GameFeatureModel>().Add(Feature.OfferWall);
        game.Models.Get<OfferWallModel>().AddReminder(game.Context.ServerTime);
        game.Until(static () => RunningGame.Find<OfferWallMarker>() != null);
    }

    static decimal Parse(string number) => decimal.Parse(number, CultureInfo.InvariantCulture);

    sealed class Partners : IOfferWallService, ISurveyService
    {
        public int ShownCount { get; private set; }

        public Task<bool> Connect(string playerId, bool hasConsent) => Task.FromResult(true);
        public Task<bool> Request(string placement) => Task.FromResult(true);
        public Task<bool> Configure(string apiToken, string playerId) => Task.FromResult(true);
        public bool CanShow(string placement) => placement == "evening";

        public Task Show(string placement)
        {
            ShownCount++;
            return Task.CompletedTask;
        }
    }
}
