using Definitions;
using Hollowmere.Models.Containers;

namespace Hollowmere.GameTests;

public sealed class EngineJobTests
{
    [Fact]
    public void An_engine_that_a_job_pays_is_shown_and_leads_to_the_job()
    {
        using var game = new RunningGame();
        game.Start();
        var context = game.Context;
        var job = context.GetModel<IJobModel>().GetActiveJobs().First();
        var box = context.Definitions.Get<ContainerDefinition>()!.First(static one => one.HasUniqueTrain);
        job.Reward = new(new Item(ItemCategory.Container, box.Id, Amount: 1, Weight: 0));
        var card = EngineObject.Clone(Assets.Load<TrainJobShortcut>(nameof(TrainJobShortcut)), RunningGame.Find<PopupsParent>()!.Transform);
        card.Init(job, onTurntableClosed: null);

        game.Play($"see {context.Definitions.Get<TrainDefinition>(box.SpecificTrains[0]).NameLocaKey.Translate()}");
        game.Play("tap TrainJobShortcut/Preview", "until TrainPreviewPopup", "key Escape", "gone TrainPreviewPopup");
        game.Play("tap TrainJobShortcut/ShortcutButton", "until DialoguePopup");
    }
}
