using Hollowmere.Models;
using Hollowmere.Models.Factories;
using Hollowmere.Models.Warehouse;

namespace Hollowmere.GameTests;

[Collection("game")]
public sealed class FactoryPopupTests : IDisposable
{
    const int Sawmill = 1, Brickworks = 3, Timber = 101, Gems = 50;

    readonly RunningGame _game = new();

    IWarehouseModel Warehouse => _game.Context.GetModel<IWarehouseModel>();
    FactoryData Factory => _game.Context.GetModel<IFactoryModel>().GetFactory(Sawmill)!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Orders_wait_move_up_and_can_be_taken_back_until_they_begin()
    {
        Open(timber: 48);
        _game.Play("tap MakeButton", "see Making", "tap MakeButton", "tap MakeButton", "see 2 of 2", "tap MakeButton");
        Assert.Equal((3, 12), (Factory.ProductOrders.Count, Warehouse.GetAmount(Timber)));

        _game.Play("tap OrderElement[2]", "tap ConfirmationButton", "see 1 of 2", "gone OrderElement[2]");
        Assert.Equal(24, Warehouse.GetAmount(Timber));

        _game.Play("tap OrderElement", "until ConfirmationPopup");
        _game.Advance(TimeSpan.FromSeconds(121));
        _game.Play("gone ConfirmationPopup", "see 0 of 2", "tap ProductElement", "see You own 6", "gone ProductElement");
        Assert.Single(Factory.ProductOrders);
    }

    [Fact]
    public void What_is_missing_is_named_and_can_be_bought()
    {
        Open(timber: 5);
        _game.Play(
            "tap MakeButton", "see Something is missing", "see \"7\"", "see Forest Siding", "key Escape", "gone ArticlePurchasePopup");
        Assert.Empty(Factory.ProductOrders);

        _game.Play("tap MakeButton", "tap GemsButton", "tap ConfirmationGemButton", "see Making");
        Assert.Equal(0, Warehouse.GetAmount(Timber));
        Assert.InRange(Warehouse.GetAmount(Articles.Gems), 0, Gems - 1);
    }

    [Theory]
    [InlineData(3, "From level 12")]
    [InlineData(12, "Open your Sawmill first")]
    public void The_way_to_a_factory_that_the_player_cannot_have_yet_says_why(int level, string reason)
    {
        _game.Start();
        _game.Prepare(("player", json => json["PlayerLevel"] = level));
        _game.Context.ScreenNavigator.ToFactory(Brickworks, productId: 0);
        _game.Play($"see {reason}", "gone FactoryPopup");
    }

    void Open(int timber)
    {
        _game.Start();
        _game.Prepare(
            ("player", static json => json["PlayerLevel"] = 3), RunningGame.Owning(new(Timber, timber), new(Articles.Gems, Gems)));
        _game.Context.ScreenNavigator.ToFactory(Sawmill, productId: 0);
    }
}
