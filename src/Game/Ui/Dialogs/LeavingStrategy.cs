namespace Hollowmere.Ui;

/// <summary>Asks whoever leaves the game, and leads him to the departure board while trains could still be sent.</summary>
public sealed class LeavingStrategy() : ConfirmationStrategy("GUI327".Translate())
{
    (int Ready, int Away) _shown;

    public override void Init(PresentationContext context, ConfirmationReferences references)
    {
        base.Init(context, references);
        references.HeaderText.Value = "GUI326".Translate();
        var (ready, away) = _shown = Count(context);
        InitConfirmButton("leaving.leave".Translate());
        references.ShowFigure(ready > 0 ? "leaving.ready" : "GUI191", "steam-mixed", $"{(ready > 0 ? ready : away):N0}", context);
        if (ready == 0) return;
        references.DescriptionText.Value = "leaving.trains".Translate(ready);
        references.ShowOther("leaving.send".Translate(), () => context.Popups.Open(new ArrivalsDeparturesParameters()));
    }

    /// <summary>Trains come home while he thinks.</summary>
    public override void Update()
    {
        if (Count(Context) != _shown) Init(Context, References);
    }

    static (int Ready, int Away) Count(PresentationContext context) => (
        context.Dispatchers.CountReady(ContentCategory.Regular),
        context.GetModel<ITrainModel>().CountEnRoute(ContentCategory.Regular));
}
