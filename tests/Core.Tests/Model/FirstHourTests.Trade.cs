/*
 * Holds the trading steps of the simulated hour: buying boxes, scrapping spare trains and serving
 * two contract slots. The hour's loop calls Buy, Dismantle and ServeContracts in each round, and
 * what a server would answer is fed in with Receive. The commands go through Send, so a refusal
 * would fail the test; each step therefore asks the model first.
 */
using Hollowmere.Models.Containers;
using Hollowmere.Models.Contracts;

namespace Hollowmere.CoreTests.Model;

/// <summary>Boxes, spare trains and contracts.</summary>
public sealed partial class FirstHourTests
{
    const int FreeBox = 1;
    const int Logs = 101;

    /// <summary>The town takes its goods at once, the other list by reservation.</summary>
    static readonly ContractId[] Slots = [new(2, 1), new(71, 1)];

    ContractModel Contracts => _game.Model.Get<ContractModel>();

    /// <summary>Buys a box and plays the server's part: the box holds a second train like the first one.</summary>
    void Buy()
    {
        // Asked beforehand, because a box that isn't to be had yet is normal here and must not
        // land in the list of refusals.
        if (_game.Model.CommandProcessor.Validate(new BuyContainerInput(FreeBox, 1)).IsFail) return;
        Send(new BuyContainerInput(FreeBox, 1));
        // The highest id plus one can't clash with a train in the fleet. This needs at least one
        // train.
        var sister = new TrainSessionData(Fleet().Max(train => train.InstanceId) + 1, Fleet()[0].DefinitionId);
        _game.Receive("Container:ShowContent", new { Containers = new[] { new ContainerContents(FreeBox, sister, []) } });
        Refuse(new BuyContainerInput(FreeBox, 1));
    }

    void Dismantle()
    {
        var spare = new List<TrainData>();
        Trains.GetMassDismantle(spare);
        foreach (var train in spare) Send(new DismantleTrainInput(train.InstanceId));
    }

    void ServeContracts()
    {
        foreach (var id in Slots)
        {
            // At most one thing happens per slot and round. A slot that is empty or whose contract
            // is away is filled first; the later stages follow in later rounds.
            if (!Contracts.TryGet(id, out var contract) || contract.IsAway()) ReceiveContract(id);
            else if (contract.CanActivate(Now)) Send(new ActivateContractInput(id.ListId, id.SlotId));
            else if (Contracts.IsReservable(id)) Send(new ReserveContractInput(id.ListId, Now, id.SlotId));
            else if (Contracts.IsAcceptable(id)) Send(new AcceptContractInput(id.ListId, id.SlotId));
        }
    }

    void ReceiveContract(ContractId id) => _game.Receive("Contract:New", new
    {
        Contract = new ContractSlotSessionData
        {
            ContractListId = id.ListId,
            Slot = id.SlotId,
            Conditions = [new(Logs, 5)],
            Reward = new Reward([new Article(Articles.Gold, 50)]),
            UsableFrom = Now.AddMinutes(10),
        },
    });

    List<TrainData> Fleet()
    {
        // A new list for each call, so callers can loop over it while their commands change the
        // fleet.
        var trains = new List<TrainData>();
        Trains.GetTrains(trains);
        return trains;
    }
}
