using Hollowmere.Models.Wheel;
using Hollowmere.Models.Markets;

namespace Hollowmere.CoreTests.Model;

public sealed class LuckyWheelTests
{
    const int Id = 1, Level = 8, DailySpins = 3, FullChest = 10;

    static readonly LuckyWheelSpinData Spin = new(Id);

    [Fact]
    public void A_spin_pays_the_slot_that_the_server_names_and_the_next_one_has_to_wait()
    {
        var game = Game(new());
        game.Do(Spin);
        Stop(game, slot: 7);
        Assert.True(Wheel(game).IsSpinning);                             // the market has no slot 7
        game.Refuse(Spin);

        Stop(game, slot: 1);
        Assert.Equal(300, game.Model.Get<WarehouseModel>().GetAmount(Articles.Gold));
        Assert.Equal((1, 1, false), (Wheel(game).SpinCount, Wheel(game).ChestProgress, Wheel(game).IsSpinning));
        game.Pass(TimeSpan.FromMinutes(1));
        game.Refuse(Spin);
        game.Pass(TimeSpan.FromSeconds(1));
        game.Do(Spin);
    }

    [Theory]
    [InlineData(true, DailySpins, 3600, false)]
    [InlineData(true, DailySpins, 3601, true)]
    [InlineData(true, DailySpins, 18_000, false)]
    [InlineData(true, DailySpins + 1, 3601, false)]
    [InlineData(false, DailySpins, 3601, false)]
    public void The_bonus_spin_is_open_once_and_only_within_its_hours(bool granted, int spins, int seconds, bool isOpen)
    {
        var game = Game(new() { BonusSpin = granted, SpinCount = spins, LastSpinAt = TestGame.Start });
        game.Pass(TimeSpan.FromSeconds(seconds));
        Assert.Equal(isOpen, game.Run(Spin));
    }

    [Theory]
    [InlineData(-6, -1)]
    [InlineData(-3, 0)]
    public void The_bonus_spin_is_promised_no_longer_than_its_day_lasts(int lastSpin, int end)
    {
        var midnight = TestGame.Start.AddDays(1);
        var game = Game(new() { BonusSpin = true, SpinCount = DailySpins, LastSpinAt = midnight.AddHours(lastSpin) });
        Assert.Equal(midnight.AddHours(end), Wheel(game).BonusSpinEnd(game.Model.Get<MarketModel>().GetById("wheel")));
    }

    [Fact]
    public void A_wheel_whose_day_is_over_can_only_be_refreshed_and_that_once()
    {
        var game = Game(new());
        game.Refuse(new LuckyWheelRefreshData(Id));
        game.Pass(TimeSpan.FromDays(1));
        game.Refuse(Spin);
        game.Refuse(new RefreshMarketData("wheel"));                     // this would renew the prizes without a new day for the wheel
        game.Do(new LuckyWheelRefreshData(Id));
        game.Refuse(new LuckyWheelRefreshData(Id));
    }

    [Fact]
    public void Only_a_full_chest_opens_and_nothing_works_below_the_wheels_level()
    {
        var game = Game(new() { ChestProgress = FullChest + 1 });
        game.Do(new LuckyWheelClaimRewardData(Id));
        Assert.Equal(0, Wheel(game).ChestProgress);
        game.Refuse(new LuckyWheelClaimRewardData(Id));
        Game(new(), Level - 1).Refuse(Spin);
    }

    static LuckyWheelData Wheel(TestGame game) => game.Model.Get<LuckyWheelModel>().Get(Id)!;

    static void Stop(TestGame game, int slot) => game.Receive("LuckyWheel:SpinRewardSlot",
        new LuckyWheelSpinRewardSlotData { MarketId = "wheel", Slot = slot, NextSpinAvailableAt = TestGame.Start.AddMinutes(1) });

    static TestGame Game(LuckyWheelSessionData wheel, int level = Level)
    {
        var gold = new MarketOfferSessionData { Slot = 1, Reward = new([new Article(Articles.Gold, 300)]) };
        var market = new MarketSessionData { Id = "wheel", DefinitionId = 4, ExpiresAt = TestGame.Start.AddDays(1), Offers = [gold] };
        return new(Given.Level(level), Given.Stock(), ("markets", new MarketsSessionData { Markets = [market] }), ("lucky_wheels",
            new LuckyWheelsSessionData { Luckywheels = [wheel with { DefinitionId = Id, SetupDefinitionId = 1, MarketId = "wheel" }] }));
    }
}
