/*
 * Checks when gifts can be claimed and how they are merged after a long absence. Games are built
 * by GameWith from a last login and a list of gifts, whose times Gift gives in hours from the
 * start of the game. Each gift is worth 10 gold and the warehouse starts without articles, so the
 * gold at the end tells how many gifts were paid.
 */
using Hollowmere.Models.Gifts;
using Hollowmere.Models.Session;

namespace Hollowmere.CoreTests.Model;

public sealed class GiftTests
{
    const int Plain = 1;
    const int Groupable = 2;

    [Fact]
    public void A_gift_is_claimed_once_and_in_its_time()
    {
        var game = GameWith(lastLogin: TestGame.Start);
        game.Receive("Gift:Add", new { Gift = Gift("a", Plain, from: 0, to: 2) });
        game.Receive("Gift:Add", new { Gift = Gift("b", Plain, from: 1, to: 2) });
        // The id is already there, so this one is ignored: the first "a" can still be claimed now,
        // and none is left afterwards.
        game.Receive("Gift:Add", new { Gift = Gift("a", Plain, from: 5, to: 6) });

        game.Do(new ClaimGiftInput("a"));
        game.Refuse(new ClaimGiftInput("a"), GiftErrors.DoesNotExist);
        game.Refuse(new ClaimGiftInput("b"), GiftErrors.NotAvailable);
        // Brings the clock exactly to the start of "b", which already counts as available.
        game.Pass(TimeSpan.FromHours(1));
        game.Do(new ClaimGiftInput("b"));
        Assert.Equal(20, game.Model.Get<WarehouseModel>().GetAmount(Articles.Gold));
    }

    [Fact]
    public void After_a_long_absence_gifts_of_a_kind_are_one()
    {
        var claimed = Gift("d", Groupable, from: -3, to: 9);
        claimed.ClaimedAt = TestGame.Start.AddHours(-1);
        GiftSessionData[] gifts =
            [
                Gift("a", Groupable, from: -3, to: 5), Gift("b", Groupable, from: -2, to: 6),
                Gift("c", Plain, -2, 6), claimed, Gift("e", Groupable, 1, 2),
            ];
        // After 23 hours nothing is grouped. Visible are a, b and c; d is claimed already and e
        // opens an hour later.
        Assert.Equal(3, Visible(GameWith(TestGame.Start.AddHours(-23), gifts)).Count);

        // 24 hours are enough for grouping. Now a and b form one gift, and c stays alone because
        // of its type.
        var game = GameWith(TestGame.Start.AddHours(-24), gifts);
        var visible = Visible(game);
        var group = visible.Single(gift => gift.IsGroup);

        Assert.Equal(["a", "b"], group.Subgifts);
        // The group is open only while each of its parts is: from the later start, -2, to the
        // earlier end, 5. The rewards are added up to one item, 10 + 10 = 20.
        Assert.Equal((TestGame.Start.AddHours(-2), TestGame.Start.AddHours(5)), (group.AvailableFrom, group.AvailableTo));
        Assert.Equal(new Item(Definitions.ItemCategory.Article, Articles.Gold, 20, 0), group.Reward.Single());
        Assert.Equal(2, visible.Count);

        game.Refuse(new ClaimGiftInput(group.Id), GiftErrors.IsGrouped);
        game.Refuse(new ClaimGroupedGiftInput("c"), GiftErrors.NotGrouped);
        foreach (string id in group.Subgifts) game.Do(new ClaimGiftInput(id));
        // The parts are already claimed one by one, so claiming the group now must not add to the
        // 20 gold.
        game.Model.CommandProcessor.Process(new ClaimGroupedGiftInput(group.Id));
        Assert.Equal("c", Visible(game).Single().Id);
        Assert.Equal(20, game.Model.Get<WarehouseModel>().GetAmount(Articles.Gold));
    }

    static List<GiftData> Visible(TestGame game)
    {
        var gifts = new List<GiftData>();
        game.Model.Get<GiftModel>().GetGifts(gifts, null, includeUnavailable: false);
        return gifts;
    }

    static GiftSessionData Gift(string id, int type, int from, int to) => new()
    {
        Id = id,
        Type = type,
        Reward = new Reward([new Article(Articles.Gold, 10)]),
        AvailableFrom = TestGame.Start.AddHours(from),
        AvailableTo = TestGame.Start.AddHours(to)
    };

    static TestGame GameWith(DateTime lastLogin, params GiftSessionData[] gifts) => new(
        ("warehouse", new WarehouseSessionData { Level = 1 }),
        ("game", new GameSessionData { LastLoginAt = lastLogin }),
        ("gifts", new GiftsSessionData { Gifts = [.. gifts] }));
}
