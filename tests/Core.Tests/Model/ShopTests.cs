namespace Hollowmere.CoreTests.Model;

public sealed class ShopTests
{
    const int Offer = 71;
    const int First = 711, Second = 712, FromStore = 713, OfAnotherOffer = 1;

    static readonly DateTime Start = TestGame.Start;

    [Fact]
    public void Stages_are_bought_in_their_order_after_their_wait_and_only_so_often()
    {
        var game = Game(gems: 100);
        game.Refuse(Buy(Second), ShopErrors.RequiredPackWasNotPurchased);

        game.Do(Buy(First));
        Assert.Contains(new ShopEvents.OnSpecialOfferPurchased(Offer, First), game.Dispatch());
        Assert.Equal((70, 5), (Stock(game, Articles.Gems), Stock(game, Articles.Keys)));
        game.Refuse(Buy(First), ShopErrors.OfferUnavailable);
        game.Refuse(Buy(Second), ShopErrors.SpecialOfferPackNoAvailableYet);

        game.Pass(TimeSpan.FromMinutes(10));
        game.Do(Buy(Second));
        Assert.Equal((70, 12), (Stock(game, Articles.Gems), Stock(game, Articles.Keys)));
    }

    [Fact]
    public void A_pack_is_not_had_without_its_offer_its_time_or_its_price()
    {
        var game = Game(gems: 29);
        game.Refuse(Buy(First), WarehouseErrors.NotEnoughMaterials);
        game.Refuse(Buy(FromStore), ShopErrors.OfferUnavailable);
        game.Refuse(Buy(OfAnotherOffer), ShopErrors.SpecialOfferDoesNotExist);
        game.Refuse(new BuySpecialOfferCommandInput(OfAnotherOffer, OfAnotherOffer), ShopErrors.SpecialOfferDoesNotExist);

        game.Pass(TimeSpan.FromHours(1));
        game.Refuse(Buy(First), ShopErrors.SpecialOfferExpired);
    }

    [Fact]
    public void An_offer_that_comes_again_can_be_bought_again()
    {
        var game = Game(gems: 100);
        game.Do(Buy(First));
        game.Pass(TimeSpan.FromDays(1));

        game.Receive("Shop:OfferSpecial", new { SpecialOffer = Round(Start.AddDays(1)) });
        game.Do(Buy(First));
        Assert.Single(game.Model.Get<ShopModel>().Export().SpecialOffers!);
    }

    [Fact]
    public void A_payment_is_granted_once_however_often_it_is_reported()
    {
        var game = Game(gems: 0);
        var shop = game.Model.Get<ShopModel>();
        var report = new { TransactionId = "t", ReferenceId = $"{shop.GetSpecialOfferById(Offer)!.GetPack(FromStore)!.ReferenceId}" };
        game.Refuse(new ClaimPaymentInput("t"), ShopErrors.VerifiedTransactionDoesNotExist);

        game.Receive("VerifiedPayment:Claim", report);
        game.Receive("VerifiedPayment:Claim", report);
        game.Do(new ClaimPaymentInput("t"));
        game.Receive("VerifiedPayment:Claim", report);

        game.Refuse(new ClaimPaymentInput("t"), ShopErrors.VerifiedTransactionDoesNotExist);
        Assert.Equal(500, Stock(game, Articles.Gems));
        Assert.True(shop.IsSpecialOfferPurchased(Offer, FromStore));
    }

    static BuySpecialOfferCommandInput Buy(int pack) => new(Offer, pack);

    static SpecialOfferSessionData Round(DateTime from) => new()
    {
        DefinitionId = Offer,
        AvailableFrom = from.AddSeconds(-1),
        ExpiresAt = from.AddHours(1),
        SpecialOfferPacks = [new(First, 0), new(Second, 0), new(FromStore, 0)],
    };

    static TestGame Game(int gems) =>
        new(Given.Stock((Articles.Gems, gems)), ("shop", new ShopSessionData { SpecialOffers = [Round(Start)] }));

    static int Stock(TestGame game, int articleId) => game.Model.Get<WarehouseModel>().GetAmount(articleId);
}
