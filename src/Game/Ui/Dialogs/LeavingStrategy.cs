namespace Hollowmere.Ui;

/// <summary>Asks whoever leaves the game, and leads him to the departure board while trains could still be sent.</summary>
public sealed class LeavingStrategy() : ConfirmationStrategy("GUI327".Translate())
{
    public override void Init(PresentationContext context, ConfirmationReferences references)
    {
        base.Init(context, references);
        references.HeaderText.Value = "GUI326".Translate();
        int ready = context.GetManager<DispatcherPresenter>()!.CountReady(ContentCategory.Regular);
        int away = context.GetModel<ITrainModel>().CountEnRoute(ContentCategory.Regular);
        InitConfirmButton("leaving.leave".Translate());
        references.ShowFigure(ready > 0 ? "leaving.ready" : "GUI191", "steam-mixed", $"{(ready > 0 ? ready : away):N0}", context);
        if (ready == 0) return;
        references.DescriptionText.Value = "leaving.trains".Translate(ready);
        references.ShowOther("leaving.send".Translate(), () => context.Popups.Open(new ArrivalsDeparturesParameters()));
    }
}
