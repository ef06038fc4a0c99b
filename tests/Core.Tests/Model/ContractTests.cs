/*
 * Follows contracts from their arrival by server message to their reward, including reservations,
 * replacements, waiting times and lists that expire. The test runner creates a new instance for
 * each test, so _game starts afresh with 30 planks, and the amounts asked for are chosen around
 * that number. A contract normally has to be activated before it can be accepted. Accepting takes
 * the planks and pays 500 gold, except on the reserved list, where the planks go at once and the
 * gold comes an hour later.
 */
using Hollowmere.Models.Contracts;
using Hollowmere.Models.Ships;

namespace Hollowmere.CoreTests.Model;

public sealed class ContractTests
{
    const int Ships = 1;
    const int Town = 2;
    const int ReservedList = 71;
    const int Planks = 201;

    readonly TestGame _game = new(
        ("player", new PlayerSessionData { PlayerLevel = 15 }),
        ("warehouse", new WarehouseSessionData { Level = 1, Articles = [new(Planks, 30)] }));

    WarehouseModel Warehouse => _game.Model.Get<WarehouseModel>();
    /// <summary>
    /// Read anew on each use, because Pass moves the server time. A contract built after a Pass is
    /// therefore usable from the later moment.
    /// </summary>
    DateTime Now => _game.Environment.ServerTime;

    /// <summary>
    /// There is no current ship until the server has sent both the ship and its contract. Accepting
    /// takes 20 of the 30 planks and sends the ship away, after which the same slot can be neither
    /// activated nor accepted.
    /// </summary>
    [Fact]
    public void A_ship_calls_with_a_contract_and_leaves_when_it_is_loaded()
    {
        var ships = _game.Model.Get<ShipModel>();
        Assert.Null(ships.Current());
        _game.Receive("ShipLoop:Change", new { DefinitionId = 2 });
        _game.Receive("Contract:New", new { Contract = Contract(Ships, slot: 2, planks: 20) });

        _game.Do(new ActivateContractInput(Ships, 2));
        _game.Pass(TimeSpan.FromSeconds(1));
        Assert.Equal(ContractState.Acceptable, ships.Current()!.GetCurrentState(_game.Model));
        _game.Do(new AcceptContractInput(Ships, 2));

        Assert.Equal((10, 500), (Warehouse.GetAmount(Planks), Warehouse.GetAmount(Articles.Gold)));
        Assert.True(ships.Current()!.IsAway());
        _game.Refuse(new ActivateContractInput(Ships, 2));
        _game.Refuse(new AcceptContractInput(Ships, 2));
    }

    /// <summary>
    /// The contract asks for 31 planks where 30 are in stock. Before activation it is refused
    /// outright; afterwards the missing plank still blocks the plain and the video variant, and the
    /// gem variant fails until there is a gem. One gem then stands in for one plank.
    /// </summary>
    [Fact]
    public void A_contract_counts_once_it_is_activated_and_the_articles_are_there()
    {
        _game.Receive("Contract:New", new { Contract = Contract(Town, slot: 1, planks: 31) });
        _game.Refuse(new AcceptContractImmediatelyInput(Town, 1));
        _game.Do(new ActivateContractInput(Town, 1));
        _game.Refuse(new AcceptContractImmediatelyInput(Town, 1));
        _game.Refuse(new AcceptContractWithVideoRewardInput(Town, 1, Now));
        _game.Refuse(new AcceptContractForGemsInput(Town, 1));

        Warehouse.Add(new Article(Articles.Gems, 1));
        _game.Do(new AcceptContractForGemsInput(Town, 1));
        Assert.Equal((0, 0, 500), (Warehouse.GetAmount(Planks), Warehouse.GetAmount(Articles.Gems), Warehouse.GetAmount(Articles.Gold)));
    }

    [Fact]
    public void A_video_doubles_the_reward()
    {
        _game.Receive("Contract:New", new { Contract = Contract(Town, slot: 1, planks: 30) });
        _game.Run(new ActivateContractInput(Town, 1));
        _game.Do(new AcceptContractWithVideoRewardInput(Town, 1, Now));
        Assert.Equal(1000, Warehouse.GetAmount(Articles.Gold));
    }

    /// <summary>
    /// The 20 planks are taken when the contract is reserved, so the stock stays at 10 when it pays
    /// out. Reserving needs an activated contract and works once.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_reserved_contract_takes_its_articles_once_and_pays_when_the_time_is_over(bool isSpedUp)
    {
        _game.Receive("Contract:New", new { Contract = Contract(ReservedList, slot: 1, planks: 20) });
        _game.Refuse(new ReserveContractInput(ReservedList, Now, 1));
        _game.Run(new ActivateContractInput(ReservedList, 1));
        _game.Do(new ReserveContractInput(ReservedList, Now, 1));
        _game.Refuse(new ReserveContractImmediatelyInput(ReservedList, Now, 1));
        Assert.Equal(10, Warehouse.GetAmount(Planks));

        // One second before the hour is over none of the ways to accept works. No gems were ever
        // in stock, yet speeding up this last second is accepted, so it costs nothing. Without it,
        // the contract pays at exactly one hour.
        _game.Pass(TimeSpan.FromHours(1) - TimeSpan.FromSeconds(1));
        _game.Refuse(new AcceptContractInput(ReservedList, 1));
        _game.Refuse(new AcceptContractForGemsInput(ReservedList, 1));
        _game.Refuse(new AcceptContractWithVideoRewardInput(ReservedList, 1, Now));
        if (isSpedUp) _game.Do(new SpeedUpContractReservationInput(ReservedList, 1));
        else _game.Pass(TimeSpan.FromSeconds(1));

        _game.Do(new AcceptContractInput(ReservedList, 1));
        Assert.Equal((10, 500), (Warehouse.GetAmount(Planks), Warehouse.GetAmount(Articles.Gold)));
    }

    /// <summary>
    /// On the reserved list the gem variant pays for the missing plank and takes the goods, but
    /// starts the reservation instead of paying: gold is still 0 and comes after the hour.
    /// </summary>
    [Fact]
    public void Gems_buy_what_a_reserved_contract_lacks_but_not_its_time()
    {
        _game.Receive("Contract:New", new { Contract = Contract(ReservedList, slot: 1, planks: 31) });
        _game.Run(new ActivateContractInput(ReservedList, 1));
        Warehouse.Add(new Article(Articles.Gems, 1));
        _game.Do(new AcceptContractForGemsInput(ReservedList, 1));
        Assert.Equal((0, 0, 0), (Warehouse.GetAmount(Planks), Warehouse.GetAmount(Articles.Gems), Warehouse.GetAmount(Articles.Gold)));
        _game.Refuse(new AcceptContractInput(ReservedList, 1));
        _game.Pass(TimeSpan.FromHours(1));
        _game.Do(new AcceptContractInput(ReservedList, 1));
        Assert.Equal(500, Warehouse.GetAmount(Articles.Gold));
    }

    [Fact]
    public void A_contract_that_is_not_wanted_is_replaced_and_then_the_list_waits()
    {
        foreach (int slot in (int[])[1, 2, 3]) _game.Receive("Contract:New", new { Contract = Contract(Town, slot, planks: 5) });
        // No contract of the ship list was received, so for the model that list does not exist.
        _game.Refuse(new ReplaceContractInput(Ships, 1), ContractErrors.ListDoesNotExist);
        _game.Do(new ReplaceContractInput(Town, 1));
        // The free replacement has to recover for 30 minutes. Meanwhile gems or a video can
        // replace at once; gems fail here because there are none, and the video is spent after one
        // use.
        _game.Refuse(new ReplaceContractInput(Town, 2), ContractErrors.CannotReplace);
        _game.Refuse(new ReplaceContractInstantlyInput(Town, 2, Articles.Gems), WarehouseErrors.NotEnoughGems);
        _game.Do(new ReplaceContractInstantlyInput(Town, 2, Articles.VideoReward));
        _game.Refuse(new ReplaceContractInstantlyInput(Town, 3, Articles.VideoReward), ContractErrors.CannotVideoReplace);

        _game.Pass(TimeSpan.FromMinutes(30));
        _game.Do(new ReplaceContractInput(Town, 3));
        // A replaced contract counts as away until the server sends its successor.
        Assert.True(_game.Model.Get<ContractModel>().GetContracts(Town).TrueForAll(contract => contract.IsAway()));
    }

    [Fact]
    public void Gems_shorten_the_wait_for_a_contract()
    {
        var contract = Contract(Town, slot: 1, planks: 5);
        contract.UsableFrom = Now.AddHours(1);
        _game.Receive("Contract:New", new { Contract = contract });
        _game.Refuse(new SpeedUpContractInput(Town, 1));

        // An hour and 60 to the power of 0.6, rounded up.
        Warehouse.Add(new Article(Articles.Gems, 13));
        // The speed-up uses all 13 gems and makes the contract acceptable straight away, with no
        // activation in between.
        _game.Do(new SpeedUpContractInput(Town, 1));
        Assert.Equal(0, Warehouse.GetAmount(Articles.Gems));
        _game.Do(new AcceptContractInput(Town, 1));
    }

    [Fact]
    public void A_list_is_refreshed_when_its_time_is_over_or_for_gems()
    {
        _game.Receive("ContractList:Update", new { ContractList = new { ContractListId = Town, ExpiresAt = Now.AddHours(1) } });
        // The list still has an hour to run, so it cannot be refreshed, and without gems it cannot
        // be hurried either.
        _game.Refuse(new RefreshContractListInput(Town));
        _game.Refuse(new SpeedUpContractListInput(Town));
        Warehouse.Add(new Article(Articles.Gems, 13));
        _game.Do(new SpeedUpContractListInput(Town));

        // Asked once: the server would have the new list already when the second question comes.
        _game.Pass(TimeSpan.FromHours(1));
        _game.Refuse(new RefreshContractListInput(Town));
        // A new update from the server allows the question again. Its expiry is the current
        // moment, which already counts as over, but asking twice is refused as before.
        _game.Receive("ContractList:Update", new { ContractList = new { ContractListId = Town, ExpiresAt = Now } });
        _game.Do(new RefreshContractListInput(Town));
        _game.Refuse(new RefreshContractListInput(Town));
    }

    /// <summary>
    /// The game was started without events, so the purchase fails for that reason, whatever it
    /// would cost.
    /// </summary>
    [Fact]
    public void A_slot_is_sold_only_while_its_event_runs() =>
        _game.Refuse(new PurchaseContractInput(Town, 4), ContractErrors.NoValidEventFound);

    ContractSlotSessionData Contract(int list, int slot, int planks) => new()
    {
        ContractListId = list,
        Slot = slot,
        Conditions = [new(Planks, planks)],
        Reward = new Reward([new Article(Articles.Gold, 500)]),
        UsableFrom = Now
    };
}
