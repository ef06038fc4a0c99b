using Corvane.Common.Localization;
using Definitions;
using Hollowmere.Models;
using Hollowmere.Models.Containers;
using Hollowmere.Models.Trains;
using Hollowmere.Ui;

namespace Hollowmere.Presentation;

/// <summary>Shows the player what was in the boxes that he has won: first the trains, the rarest before all others.</summary>
public sealed class TurntablePresenter : ManagerBase
{
    public override void Init() => Listen<ContainerEvents.OnContainerReceived>(_ => Context.EnqueueAction(Show));

    void Show()
    {
        var boxes = Context.GetModel<IContainerModel>().ReceivedContainers;
        if (boxes.Count == 0) return;
        var trains = boxes.Where(static box => box.Train != null)
            .Select(box => Context.Definitions.Get<TrainDefinition>(box.Train!.DefinitionId))
            .OrderByDescending(static train => train.RarityId)
            .Select(static train => new Item(ItemCategory.Train, train.Id, 1, 0));
        boxes.Select(static box => box.Reward).DeepMerge(out var others);
        Context.Popups.Open(new RewardReceivedParameters(TitleOf(boxes), new Reward(trains.Concat(others))));
        Context.ProcessCommand(new RemoveAllContainersInput());
    }

    string TitleOf(IReadOnlyList<ContainerContents> boxes) => boxes.Count == 1
        ? Context.Definitions.Get<ContainerDefinition>(boxes[0].ContainerId).ContainerType.NameLocaKey.Translate()
        : "GUI1533".Translate();
}
